namespace Nookery.Engine;

/// <summary>Which cameras see an object and which queries find it. An object is on one layer; cameras and queries name several.</summary>
[Flags]
public enum Layer
{
    None = 0,
    Default = 1,
    UI = 2,
    Item = 4,
    Placement = 8,
    Ending = 16,
    Floor = 32,
    Pest = 64,
    Tool = 128,
    Room = Default | Item | Placement | Floor | Pest | Tool,
    All = Room | UI | Ending,
}

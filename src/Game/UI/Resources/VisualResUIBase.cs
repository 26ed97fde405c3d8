namespace Nookery.Game;

/// <summary>The picture of a resource row: an icon on a background.</summary>
public abstract class VisualResUIBase : Component
{
    public abstract Image? BG { get; set; }

    public abstract Image? Icon { get; set; }

    public abstract void Init(DataResource? type, Sprite? bgDf, Sprite? iconDf, bool star);
}

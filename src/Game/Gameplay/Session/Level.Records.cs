namespace Nookery.Game;

// What became of each item, for whoever looks into a level. Play reads none of it back.
public partial class Level
{
    /// <summary>What an item reports to <see cref="SetStatusItem"/> when it comes out, and once a slot has taken it.</summary>
    public const int StatusReleased = 1, StatusPlaced = 2;

    const int KeysPerPhase = 1000;

    /// <summary>The items' keys: 2005 is the item "5" of the second unpack phase. One whose name is no number has none.</summary>
    public List<string> idItemMaps { get; private set; } = [];

    /// <summary>For each key, how often its item was picked up.</summary>
    public int[] countMoveItems { get; private set; } = [];

    /// <summary>For each key, the status that its item reported last.</summary>
    public int[] statusItems { get; private set; } = [];

    /// <summary>The steps that are done, each as level, phase and name, with commas between them.</summary>
    public string levelStep { get; private set; } = "";

    /// <summary>The running unpack phase, counted from 1.</summary>
    int curIdxHome => phases.Take(currentIndex + 1).Count(static phase => phase is HomeDecorBase);

    public void SetStatusItem(string name, int status)
    {
        if (status >= StatusPlaced)
            SavePlacement(name);

        if (RecordOf(name) is >= 0 and var index)
            statusItems[index] = status;
    }

    public void AddCountMoveItem(string name)
    {
        if (RecordOf(name) is >= 0 and var index)
            countMoveItems[index]++;
    }

    public void AddPassStep(string nameStep) =>
        levelStep += $"{(levelStep.Length > 0 ? "," : "")}{levelController.GetIdCurLevel(): 000}_{currentIndex + 1}_{nameStep}";

    static string? KeyOf(string name, int phase) => int.TryParse(name, out var number) ? $"{KeysPerPhase * phase + number}" : null;

    int RecordOf(string name) => KeyOf(name, curIdxHome) is { } key ? idItemMaps.IndexOf(key) : -1;

    void GetAllItemMap()
    {
        var keys = UnpackPhases.SelectMany(static (phase, index) => phase.items.Select(item => KeyOf(item.Name, index + 1)));
        idItemMaps = [.. keys.OfType<string>()];
        (countMoveItems, statusItems) = (new int[idItemMaps.Count], new int[idItemMaps.Count]);
    }
}

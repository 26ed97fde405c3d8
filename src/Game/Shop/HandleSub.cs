namespace Nookery.Game;

/// <summary>Knows which subscriptions run. None can be bought yet.</summary>
public static class HandleSub
{
    /// <summary>By their identifiers in the store.</summary>
    public static HashSet<string> Running { get; } = [];

    public static bool hasSub(string sku) => Running.Contains(sku);
}

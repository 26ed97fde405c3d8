namespace Nookery.Game;

/// <summary>Knows which subscriptions run. None can be bought yet.</summary>
public static class HandleSub
{
    public static bool hasSub(string sku) => false;
}

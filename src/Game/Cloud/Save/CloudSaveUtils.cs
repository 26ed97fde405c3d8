namespace Nookery.Game;

/// <summary>Syncs with the cloud when the player asks. There is no server yet, so it is not offered and would fail at once.</summary>
public static class CloudSaveUtils
{
    public static bool IsAvailable => false;

    /// <summary>True while the player is choosing between the local save and the server's.</summary>
    public static bool IsAskingWhichSave => false;

    public static Task<bool> QuickSync() => Task.FromResult(false);
}

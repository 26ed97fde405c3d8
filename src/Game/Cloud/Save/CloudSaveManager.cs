namespace Nookery.Game;

/// <summary>Keeps a copy of the player's record on a server. There is no server yet, so nothing is sent.</summary>
public sealed class CloudSaveManager : Singleton<CloudSaveManager>
{
    public void AutoSyncData() { }
}

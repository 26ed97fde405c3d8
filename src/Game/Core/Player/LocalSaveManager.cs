using static Nookery.Game.PrefsOf<Nookery.Game.LocalSaveManager>;

namespace Nookery.Game;

/// <summary>Decides when the player record is read and written, and is the cloud's door to it.</summary>
public sealed class LocalSaveManager : Singleton<LocalSaveManager>
{
    const float SecondsBetweenSaves = 60;

    double timeAutoSave;

    /// <summary>Whether the record may have changed since the timer, a pause or the end of the game last saved it.</summary>
    public bool isDirty { get; private set; }

    [Pref("FirstSave", true)] static bool isFirstSave { get => Flag(); set => Store(value); }

    protected override void OnStarted()
    {
        timeAutoSave = Time.Now + SecondsBetweenSaves;
        if (!isFirstSave && !Prefs.HasLostEntries)
        {
            LoadData();
            return;
        }

        DataManager.Instance.LoadDataIntoNewPrefs();
        isFirstSave = Prefs.HasLostEntries = false;
        SaveData();
    }

    protected override void OnFrame()
    {
        if (Time.Now < timeAutoSave)
            return;

        timeAutoSave = Time.Now + SecondsBetweenSaves;
        SaveIfDirty();
    }

    protected override void OnPaused() => SaveIfDirty();

    protected override void OnQuit()
    {
        SaveIfDirty();

        // A sync takes two requests. Other answers arrive in that time too, and what they give must reach the disk.
        if (CloudSaveUtils.IsBusy)
            GameHost.LingerWhile(() => CloudSaveUtils.IsBusy, then: () => DataManager.Instance.SaveData());
    }

    public void MarkDirty() => isDirty = true;

    public void LoadData() => DataManager.Instance.LoadData();

    /// <summary>Saves now and lets the cloud follow. The record stays dirty, so the timer saves it once more.</summary>
    public bool SaveData()
    {
        var isSaved = DataManager.Instance.SaveData();
        MarkDirty();
        CloudSaveManager.Current?.AutoSyncData();
        return isSaved;
    }

    public void ForceSave() => isDirty = !SaveData();

    public PlayerData GetPlayerData() => DataManager.Instance.data;

    /// <summary>The player as of now. Asking is no change, and so does not make the timer save.</summary>
    public string GetLocalDataString()
    {
        var wasDirty = isDirty;
        var text = DataManager.Instance.TakeSnapshot();
        isDirty = wasDirty;
        return text;
    }

    public bool IsValidDataString(string? data) => ProtobufUtils.IsValid(data);

    /// <summary>Throws for a text that is no record. Every player has a level, so "{}" is none.</summary>
    public PlayerData DeserializeDataString(string data) => ProtobufUtils.Deserialize<PlayerData>(data) is { level: >= 1 } record
        ? record
        : throw new InvalidDataException("The server copy holds no player.");

    public void ReplaceLocalDataWithServer(string? serverProtoData)
    {
        if (string.IsNullOrEmpty(serverProtoData))
        {
            Log.Warning("[LocalSaveManager] ReplaceLocalDataWithServer: data is null or empty.");
            return;
        }

        DataManager.Instance.SyncData(serverProtoData);
        isDirty = false;
    }

    void SaveIfDirty()
    {
        if (isDirty)
            ForceSave();
    }
}

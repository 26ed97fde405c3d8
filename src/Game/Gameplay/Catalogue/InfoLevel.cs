namespace Nookery.Game;

public enum LevelType { Normal, Vip, SVip, Event }

/// <summary>One entry of the catalogue: which level it is, where its content lies and how it is timed.</summary>
public class InfoLevel
{
    public int id;
    public LevelType levelType;
    public float timeLevel;

    /// <summary>How far from its slot an item may be dropped: units in a flat room, screen pixels in a solid one.</summary>
    public float maxSpace = 1.5f;

    public string levelName = "";

    /// <summary>The place in the play list, from 1. The home list writes it, like the three fields that follow.</summary>
    public int index;

    public int indexDisplay;
    public bool finishLevel;

    /// <summary>0 is <see cref="downloadInfo"/>; from 1 on it counts through <see cref="otherBundles"/>.</summary>
    public int bundleID;

    public ContentDownloadInfo downloadInfo = new();
    public ContentDownloadInfo[] otherBundles = [];

    public bool isUnlock => DataManager.Level >= index;

    public bool IsVIP => levelType is LevelType.Vip or LevelType.SVip;

    public ContentDownloadInfo ChosenBundle => bundleID > 0 && bundleID <= otherBundles.Length ? otherBundles[bundleID - 1] : downloadInfo;

    /// <summary>The key of the room's picture, furnished or empty.</summary>
    public string PictureKey(bool isDone) => ChosenBundle.key[..(ChosenBundle.key.LastIndexOf('/') + 1)] + (isDone ? "after" : "before");

    /// <summary>A copy that stays as it is when the home list is ordered anew.</summary>
    public InfoLevel Copy() => (InfoLevel)MemberwiseClone();
}

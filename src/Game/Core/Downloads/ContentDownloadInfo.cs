namespace Nookery.Game;

/// <summary>Names an asset, and the label whose bundles must be fetched first where it is not shipped.</summary>
public sealed class ContentDownloadInfo
{
    public string key = "";
    public string label = "";
    public TypeContent typeContent;
    public bool isCloudContent;

    public enum TypeContent { KEY }
}

/// <summary>A label that is fetched in the background from a reached level on.</summary>
public sealed class AutoDownloadInfo
{
    public string label = "";
    public int levelRequire;
}

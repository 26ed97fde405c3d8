namespace Nookery.Game;

/// <summary>The plugin of one network. It is called on the main thread.</summary>
public interface IAdPlugin
{
    /// <summary>The country that the network places the player in.</summary>
    string Country { get; }

    /// <summary>Where its banner stands, in pixels of the screen.</summary>
    Rect BannerArea { get; }

    /// <summary>Answers with <see cref="AdEventKind.Initialized"/>.</summary>
    void Initialize();

    /// <summary>Passes on one of the plugin's own settings, by the plugin's name for it.</summary>
    void Set(string setting, params object[] values);

    /// <summary>Answers with <see cref="AdEventKind.Loaded"/> or <see cref="AdEventKind.LoadFail"/>.</summary>
    void Load(AdCall call);

    /// <summary>True when the ad shows. A banner that is not loaded yet goes up by itself when it is.</summary>
    bool Show(AdCall call);

    /// <summary>Gives a banner another place.</summary>
    void Move(AdCall call);

    void Hide(AdCall call);

    /// <summary>Lets a loaded ad go; a banner leaves the screen with it.</summary>
    void Drop(AdCall call);
}

/// <summary>A request to a plugin. A plugin that keeps its ads by id, or has one of each format, gets no placement.</summary>
public readonly record struct AdCall(AdFormat Format, string Placement = "", string Id = "", int Index = 0, int Page = 1)
{
    public AdShow How { get; init; }
    public bool IsTablet { get; init; }
}

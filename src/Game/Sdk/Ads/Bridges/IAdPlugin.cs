namespace Nookery.Game;

/// <summary>
/// The plugin of one network. It is called on the main thread. The game waits for its reports: each load, and each accepted show of a
/// full-screen ad, must end in exactly one. While such an ad covers the game, the plugin keeps <see cref="Time.IsHeld"/> set.
/// </summary>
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

    /// <summary>
    /// Ends in one <see cref="AdEventKind.Loaded"/> or <see cref="AdEventKind.LoadFail"/>. Without an answer it fails after a minute.
    /// </summary>
    void Load(AdCall call);

    /// <summary>
    /// True when the ad shows. A full-screen one then ends in one <see cref="AdEventKind.Dismissed"/>, after any
    /// <see cref="AdEventKind.Reward"/>, or in one <see cref="AdEventKind.FailedToShow"/>; when neither has come after three seconds of
    /// game time, the game goes on without it. False says that the ad has expired, and the game forgets it. The answers of MAX,
    /// myTarget and Yandex are not read: beside the false, they report a <see cref="AdEventKind.FailedToShow"/>.
    /// A banner that is not loaded yet goes up by itself when it is.
    /// </summary>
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

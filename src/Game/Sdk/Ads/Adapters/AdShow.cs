namespace Nookery.Game;

/// <summary>How an ad is to be shown. Each format reads what concerns it.</summary>
public readonly record struct AdShow
{
    /// <summary>The seconds before a full-screen ad.</summary>
    public float Delay { get; init; }

    /// <summary>The ad belongs to the second track.</summary>
    public bool IsSecond { get; init; }

    /// <summary>An app-open ad gives the waiting overlay a moment first.</summary>
    public bool IsDeferred { get; init; }

    /// <summary>The milliseconds that the plugin itself waits before a native full-screen ad.</summary>
    public int PluginDelay { get; init; }

    public int CloseSeconds { get; init; }
    public int Layout { get; init; }
    public bool ClosesByItself { get; init; }

    public AD_BANNER_POS Position { get; init; }
    public App_Open_ad_Orien Orientation { get; init; }

    /// <summary>In points of 1/160 inch. Up to 0 it is the width of the screen.</summary>
    public float Width { get; init; }

    public float Height { get; init; }
    public int MaxHeight { get; init; }

    /// <summary>From where <see cref="Position"/> puts the ad, in the same points.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>A banner's load ends with the high-priority head of its waterfall.</summary>
    public bool IsHighPriority { get; init; }

    public int RefreshSeconds { get; init; }
    public bool HidesClose { get; init; }
    public bool ClosesOnClick { get; init; }

    /// <summary>The place of an ad beside the game.</summary>
    public static AdShow At(int position, float width, int maxHeight, float dx, float dy = 0) =>
        new() { Position = (AD_BANNER_POS)position, Width = width, MaxHeight = maxHeight, Offset = new(dx, dy) };
}

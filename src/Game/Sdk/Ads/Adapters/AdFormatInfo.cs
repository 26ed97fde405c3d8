using static Nookery.Game.AdFormat;
using static Nookery.Game.AdsBase;

namespace Nookery.Game;

/// <summary>How much of the screen an ad takes.</summary>
public enum AdShape { Strip, Card, FullScreen }

/// <summary>What holds for a format in every network: its name in reports, its shape, and how its placements are found.</summary>
public sealed record AdFormatInfo(string Name, AdShape Shape, string DefaultPlacement)
{
    static readonly Dictionary<AdFormat, AdFormatInfo> table = new()
    {
        [Banner] = new("banner", AdShape.Strip, PLBnDefault),
        [CollapseBanner] = new("banner_collapse", AdShape.Strip, PLClDefault),
        [RectBanner] = new("banner_rect", AdShape.Card, PLRectDefault),
        [BnNt] = new("native_banner", AdShape.Strip, PLBnDefault) { IsNative = true },
        [NtCl] = new("native_collapse", AdShape.Card, PLClDefault) { IsNative = true },
        [RectNt] = new("native_custome", AdShape.Card, PLRectNtDefault) { IsNative = true },
        [Native] = new("native", AdShape.Card, PLNtDefault) { IsNative = true },
        [OpenAd] = new("openad", AdShape.FullScreen, PLOpenDefault) { Prefix = "openad_" },
        [Full] = new("interstitial", AdShape.FullScreen, PLFullDefault) { IsPooled = true },
        [NativeFull] = new("native_full", AdShape.FullScreen, PLFullDefault) { IsPooled = true, Prefix = "full_" },
        [NativeIcFull] = new("native_full", AdShape.FullScreen, PLFullDefault) { IsPooled = true, Prefix = "full_" },
        [NtPgFull] = new("native_full", AdShape.FullScreen, PLFullDefault) { Pages = 2 },
        [FullRwInter] = new("rewarded_interstitial", AdShape.FullScreen, PLFullDefault) { IsPooled = true, IsRewarded = true },
        [FullRwRw] = new("rewarded", AdShape.FullScreen, PLFullDefault) { IsPooled = true, IsRewarded = true },
        [Gift] = new("rewarded", AdShape.FullScreen, PLGiftDefault) { IsRewarded = true },
        [NtGift] = new("native_full", AdShape.FullScreen, PLGiftDefault) { Pages = 2, IsRewarded = true },
        [GiftFull] = new("interstitial", AdShape.FullScreen, PLGiftDefault),
    };

    /// <summary>Put before a placement's name that lacks it.</summary>
    public string Prefix { get; init; } = "";

    /// <summary>The second track has a default of its own, and a show may take the loaded ad of any placement.</summary>
    public bool IsPooled { get; init; }

    public bool IsNative { get; init; }
    public bool IsRewarded { get; init; }

    /// <summary>Each page is an ad of its own, from a waterfall of its own.</summary>
    public int Pages { get; init; } = 1;

    public static AdFormatInfo Of(AdFormat format) => table[format];
}

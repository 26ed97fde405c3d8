namespace Nookery.Game;

/// <summary>The kinds of ad, by the codes that the plugins know them by. "Full" is an interstitial and "gift" a rewarded ad.</summary>
public enum AdFormat
{
    Banner = 0,
    CollapseBanner = 1,
    RectBanner = 2,
    NativeFull = 3,
    Full = 4,
    Gift = 5,

    /// <summary>A native ad in the banner's place that the player can close.</summary>
    NtCl = 6,

    OpenAd = 7,

    /// <summary>A native banner.</summary>
    BnNt = 10,

    /// <summary>The rewarded interstitial has two independent slots: this one and <see cref="FullRwRw"/>.</summary>
    FullRwInter = 11,

    FullRwRw = 12,
    RectNt = 13,

    /// <summary>A native rewarded ad of two pages.</summary>
    NtGift = 14,

    /// <summary>A native full-screen ad of two pages.</summary>
    NtPgFull = 15,

    /// <summary>A native full-screen ad in the style of an icon.</summary>
    NativeIcFull = 30,

    /// <summary>A native ad inside one of the game's views. No plugin serves it.</summary>
    Native = 100,

    /// <summary>An interstitial in the place of a rewarded ad. No plugin serves it.</summary>
    GiftFull = 101,
}

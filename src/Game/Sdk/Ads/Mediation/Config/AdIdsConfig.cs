/*
 * Supplies the fallback ad units and placement texts as compile-time constants. The rows of
 * ObjectAdsCf hand the placement and floor texts to AdField.Text as built-in values, so such a
 * text comes into use when its pref holds nothing, and AdsHelper starts with AdmobOpenId as its
 * app-open unit. AdsId is a separate plain record that carries one network's ids for Android and
 * iOS side by side.
 */
namespace Nookery.Game;

/// <summary>The built-in ad units. They are invented, in each network's form; a release gets its own from the configuration.</summary>
public static class AdIdsConfig
{
    /// <summary>
    /// Ends after eight digits of the unit number, so each use must append exactly two more: Unit +
    /// "01" ends in the ten digits 0000000001.
    /// </summary>
    const string Unit = "ca-app-pub-0000000000000000/00000000";

    public const string AdmobOpenId = Unit + "01";
    public const string AdmobPlOpenAd = $"openad_default,-1,{Unit}02";
    public const string AdmobPlBanner = $"bn_default,-1,{Unit}03";
    public const string AdmobPlCl = $"cl_default,-1,{Unit}04";
    /// <summary>
    /// A '#' separates whole entries, each with its own name, number and unit; here rect_splash and
    /// rect_default get different units.
    /// </summary>
    public const string AdmobPlRect = $"rect_splash,-1,{Unit}05#rect_default,-1,{Unit}06";
    public const string AdmobPlBnNt = $"bn_default,-1,{Unit}07";
    public const string AdmobPlBnNativeCl = $"cl_default,-1,{Unit}08";
    public const string AdmobPlNative = $"nt_default,-1,{Unit}09";
    public const string AdmobPlRectNt = $"rectnt_default,-1,{Unit}10";
    public const string AdmobPlNtFull = $"full_default,-1,{Unit}11";
    public const string AdmobPlNtIcFull = $"full_default,-1,{Unit}12";
    /// <summary>
    /// Within an entry, ';' and '|' divide the units further: 13 stands alone before the ';' and
    /// again beside 14 after it.
    /// </summary>
    public const string AdmobPlNtPgFull = $"full_default,-1,{Unit}13;{Unit}13|{Unit}14";
    public const string AdmobPlFullImg = $"full_default,-1,{Unit}15#full_splash,-1,{Unit}16";
    public const string AdmobPlFullAll = $"full_default,-1,{Unit}17#full_splash,-1,{Unit}18";
    public const string AdmobPlFullRwInter = $"full_default,-1,{Unit}19;{Unit}20";
    public const string AdmobPlFullRwRw = $"full_default,-1,{Unit}21;{Unit}22";
    public const string AdmobPlGift = $"gift_default,-1,{Unit}23";
    public const string AdmobPlNtGift = $"gift_default,-1,{Unit}24;{Unit}24|{Unit}25";
    public const string AdmobPlGiftFull = "";
    public const string AdmobPlSBS = "";
    public const string AdmobImmirsive = Unit + "26";

    public const string TargetBnFloor = "0000001";
    public const string TargetFullFloor = "0000002";
    public const string TargetGiftFloor = "0000003";
    public const string YandexBnFloor = "R-M-0000000-1";
    public const string YandexFullFloor = "R-M-0000000-2";
    public const string YandexGiftFloor = "R-M-0000000-3";

    public const string MaxPlNtFull = "full_default,-1,00000000000000a1";
    public const string MaxPlFull = "full_default,-1,00000000000000a2";
    public const string MaxPlGift = "gift_default,-1,00000000000000a3";
    public const string FbPlNtFull = "full_default,-1,000000000000000_000000000000001";
}

/// <summary>The ids of one network's app and of its three main units, for each system.</summary>
public sealed record AdsId(string andAppId, string andBannerId, string andFullId, string andRewardId, string iosAppId, string iosBannerId,
    string iosFullId, string iosRewardId);

/*
 * Maps between language and country codes with two fixed tables, each read in one direction only.
 * The two are not inverses, so a code sent there and back may come out different.
 */
namespace Nookery.Game;

/// <summary>Guesses a country from a language, and a language from a country.</summary>
public static class CountryCodeUtil
{
    // One language for each country: the first in the alphabet of those that are spoken there.
    static readonly string[] cultures =
    [
        "af-ZA", "ar-AE", "ar-BH", "ar-DZ", "ar-EG", "ar-IQ", "ar-JO", "ar-KW", "ar-LB", "ar-LY", "ar-MA", "ar-OM", "ar-QA", "ar-SA",
        "ar-SY", "ar-TN", "ar-YE", "az-AZ", "be-BY", "bg-BG", "bs-BA", "ca-ES", "cs-CZ", "cy-GB", "da-DK", "de-AT", "de-CH", "de-DE",
        "de-LI", "de-LU", "dv-MV", "el-GR", "en-AU", "en-BZ", "en-CA", "en-CB", "en-IE", "en-JM", "en-NZ", "en-PH", "en-TT", "en-US",
        "en-ZW", "es-AR", "es-BO", "es-CL", "es-CO", "es-CR", "es-DO", "es-EC", "es-GT", "es-HN", "es-MX", "es-NI", "es-PA", "es-PE",
        "es-PR", "es-PY", "es-SV", "es-UY", "es-VE", "et-EE", "fa-IR", "fi-FI", "fo-FO", "fr-BE", "fr-FR", "fr-MC", "gu-IN", "he-IL",
        "hr-HR", "hu-HU", "hy-AM", "id-ID", "is-IS", "it-IT", "ja-JP", "ka-GE", "kk-KZ", "ko-KR", "ky-KG", "lt-LT", "lv-LV", "mk-MK",
        "mn-MN", "ms-BN", "ms-MY", "mt-MT", "nb-NO", "nl-NL", "pl-PL", "pt-BR", "pt-PT", "ro-RO", "ru-RU", "se-SE", "sk-SK", "sl-SI",
        "sq-AL", "sr-SP", "sw-KE", "th-TH", "tr-TR", "uk-UA", "ur-PK", "uz-UZ", "vi-VN", "zh-CN", "zh-HK", "zh-MO", "zh-SG", "zh-TW",
    ];

    /// <summary>
    /// A code without a case comes back in small letters, so a language passes for a country of the
    /// same letters: "FR" gives "fr", while "VI" gives "vn".
    /// </summary>
    public static string convertToCountryCode(string code) => code.ToLowerInvariant() switch
    {
        "sq" => "al",
        "ps" or "fa" => "af",
        "hy" => "am",
        "vi" => "vn",
        "ar" => "ae",
        "ca" => "ad",
        "zh-hans" => "cn",
        var other => other,
    };

    public static string getLanguageCodeFromCountryCode(string? countryCode)
    {
        // The hyphen ties the match to the whole country part. "ch" becomes "-ch", finds "de-CH"
        // whatever the case, and yields "de". Null or an empty string leaves only "-", which ends
        // no entry, so the default language is returned.
        var ending = "-" + countryCode;
        return Array.Find(cultures, culture => culture.EndsWith(ending, StringComparison.OrdinalIgnoreCase))?.Split('-')[0]
            ?? MutilLanguage.langDefault;
    }
}

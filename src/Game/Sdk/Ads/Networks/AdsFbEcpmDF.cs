/*
 * Looks up an assumed price for a thousand ads by country code, from a fixed table with one
 * fallback for codes that are not in it.
 */
namespace Nookery.Game;

/// <summary>What a thousand of the audience network's ads are taken to earn in each country, until better is known.</summary>
public static class AdsFbEcpmDF
{
    /// <summary>
    /// Used for a null code as well as for one that the table lacks.
    /// </summary>
    const float Elsewhere = 0.8f;

    /// <summary>
    /// The codes must be in lower case, since getDefault lowers its argument and then compares
    /// exactly. An upper-case entry would never be found. If a code stood here twice, the first
    /// would win. A price of 0 is an entry like the others and is returned as 0, not replaced by
    /// the fallback.
    /// </summary>
    static readonly (string Country, float Ecpm)[] floors =
    [
        ("ae", 8.52f), ("af", 0.65f), ("al", 8.87f), ("am", 9.21f), ("ar", 3.73f), ("at", 28.03f), ("au", 35.52f), ("az", 3.22f),
        ("ba", 5.62f), ("bd", 0.63f), ("be", 39.29f), ("bf", 0.75f), ("bg", 13.83f), ("bh", 9.45f), ("bo", 1.34f), ("br", 4.53f),
        ("by", 4.51f), ("bz", 2.6f), ("ca", 31.94f), ("ch", 52.45f), ("ci", 0.95f), ("cl", 5.97f), ("cn", 0.81f), ("co", 2.71f),
        ("cr", 5.17f), ("cy", 27.26f), ("cz", 28.72f), ("de", 45.24f), ("dk", 54.08f), ("do", 2.11f), ("dz", 0.75f), ("ec", 2.12f),
        ("eg", 0.76f), ("es", 12.92f), ("et", 0.93f), ("fi", 54.34f), ("fr", 18.72f), ("ga", 1.18f), ("gb", 32.96f), ("ge", 7.27f),
        ("gf", 0.81f), ("gr", 18.1f), ("gt", 2.07f), ("hk", 21.39f), ("hn", 1.77f), ("hr", 23.42f), ("hu", 19.63f), ("id", 1.28f),
        ("ie", 28.88f), ("il", 11.87f), ("in", 0.81f), ("iq", 0.82f), ("ir", 0f), ("it", 11.92f), ("jm", 4.26f), ("jo", 1.59f),
        ("jp", 9.7f), ("ke", 1.3f), ("kg", 3.1f), ("kh", 1.29f), ("kr", 24.32f), ("kw", 6.74f), ("kz", 4.12f), ("la", 0.71f),
        ("lb", 1.35f), ("lk", 1.41f), ("lt", 23.81f), ("lv", 32.32f), ("ly", 0.71f), ("ma", 0.88f), ("md", 6.77f), ("me", 8.05f),
        ("mk", 5.81f), ("mm", 2.27f), ("mn", 1.07f), ("mu", 5.01f), ("mx", 5.04f), ("my", 4.11f), ("ng", 2.16f), ("ni", 1.49f),
        ("nl", 28.75f), ("no", 61.94f), ("nz", 24.27f), ("om", 6.35f), ("pa", 5.08f), ("pe", 3.14f), ("pf", 6.93f), ("ph", 2.19f),
        ("pk", 0.83f), ("pl", 11.65f), ("pr", 13.03f), ("ps", 3.19f), ("pt", 14.79f), ("py", 2.44f), ("qa", 5.42f), ("re", 8.43f),
        ("ro", 15.81f), ("rs", 5.32f), ("ru", 0f), ("sa", 5.48f), ("se", 35.73f), ("sg", 16.22f), ("si", 30.39f), ("sk", 24.41f),
        ("sr", 2.56f), ("sv", 2.49f), ("sy", 0f), ("th", 4.21f), ("tn", 1f), ("tr", 3.81f), ("tt", 4.37f), ("tw", 11.22f),
        ("ua", 4.2f), ("us", 29.91f), ("uy", 5.66f), ("uz", 2.55f), ("ve", 1.06f), ("vn", 2.26f), ("xk", 4.79f), ("za", 6.01f),
    ];

    /// <summary>
    /// The table is searched from the start until a code matches. "DE" becomes "de" and gives
    /// 45.24, "ru" gives 0, and "zz" matches nothing and gives 0.8. The fallback is a whole tuple
    /// because the search returns entries, and the price is read from whichever comes back.
    /// </summary>
    public static float getDefault(string? countryCode) =>
        floors.FirstOrDefault(floor => floor.Country == countryCode?.ToLowerInvariant(), (Country: "", Ecpm: Elsewhere)).Ecpm;
}

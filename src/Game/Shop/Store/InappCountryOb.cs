namespace Nookery.Game;

/// <summary>The products of one country, by the game's name and by the store's.</summary>
public sealed class InappCountryOb(string countryCode)
{
    public string countryCode { get; } = countryCode;
    public Dictionary<string, PkgObject> listWithId { get; } = [];
    public Dictionary<string, PkgObject> listWithSku { get; } = [];
}

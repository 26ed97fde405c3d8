using System.Text.Json.Serialization;

namespace Nookery.Game;

/// <summary>Another game of the makers, as configuration describes it.</summary>
public sealed class PromoGameOb
{
    public string name = "";
    public string pkg = "";
    public string appid = "";

    /// <summary>The addresses of its pictures, with commas between them.</summary>
    [JsonPropertyName("icon")]
    public string icons = "";

    public string link = "";

    [JsonPropertyName("ad_h")]
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public string? imgH;

    [JsonPropertyName("ad_v")]
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public string? imgV;

    public string des = "";

    /// <summary>The games that a pref holds; none where it is empty or damaged.</summary>
    public static List<PromoGameOb> ReadList(string key) =>
        Json.ReadOrWarn<Stored>(Prefs.GetString(key), key)?.games?.FindAll(game => game is not null) ?? [];

    public static void WriteList(string key, List<PromoGameOb> games) => Prefs.SetString(key, Json.Write(new Stored { games = games }));

    public string getImg(int index) => icons.Split(',').ElementAtOrDefault(index) ?? "";

    /// <summary>Leads to the game's own page, or to its page in the store.</summary>
    public void Open()
    {
        if (link.Length > 10)
            GameHelper.Instance.gotoLink(link);
        else
            GameHelper.Instance.gotoStore(pkg);
    }

    sealed class Stored
    {
        public List<PromoGameOb>? games;
    }
}

using System.Text.Json;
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

    [JsonIgnore]
    public string[] listImgs => icons.Split(',');

    /// <summary>Throws where one of the six texts that every game has is missing.</summary>
    public static PromoGameOb newFromData(JsonElement game)
    {
        return new()
        {
            name = Text("name"),
            pkg = Text("pkg"),
            appid = Text("appid"),
            icons = Text("icon"),
            link = Text("link"),
            imgH = Picture("ad_h"),
            imgV = Picture("ad_v"),
            des = Text("des"),
        };

        string Text(string name) => game.Required(name).AsText();

        string? Picture(string name) => game.Member(name)?.AsText() is { Length: > 3 } address ? address : null;
    }

    /// <summary>The games that a pref holds; none where it is empty or damaged.</summary>
    public static List<PromoGameOb> ReadList(string key) =>
        Json.ReadOrWarn<Stored>(Prefs.GetString(key), key)?.games?.FindAll(game => game is not null) ?? [];

    public static void WriteList(string key, List<PromoGameOb> games) => Prefs.SetString(key, Json.Write(new Stored { games = games }));

    public string getImg(int index) => listImgs.ElementAtOrDefault(index) ?? "";

    /// <summary>The address of its picture for a native slot of this shape, if it has one.</summary>
    public string? PictureFor(MyAdNativeOrient orient) => orient == MyAdNativeOrient.Vertical ? imgV : imgH;

    public string toJsonData() => Json.Write(this);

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

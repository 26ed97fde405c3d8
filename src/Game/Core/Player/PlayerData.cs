using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Nookery.Game;

/// <summary>The saved player. Save files and the cloud know its fields by these names and in this order.</summary>
public sealed class PlayerData
{
    /// <summary>The JSON text of the values from prefs that travel with the player.</summary>
    public string prefData = "";

    public string? userID;
    public string? userName;
    public int avatarId;
    public int frameId;
    public int level;
    [JsonConverter(typeof(ForgivingDate))] public DateTime timeSaveAt;
    public int streakWin;
    public int countStreak;
    public int pointsWeekly;
    public int pointsTotal;
    public int idxRewardStarStreak;
    public int countRollerOld;
    public long dateStarStreak;
    public long datePauseStarStreak;
    public long timeWeeklyEnd;
    public List<DataMapVip> levelVips = [];
    public List<DataMap> levelData = [];
    public List<ItemData> listItem = [];
    public List<DataMapMiniGame> miniGameData = [];

    // A date that cannot be read is no reason to give up a player's record.
    sealed class ForgivingDate : JsonConverter<DateTime>
    {
        public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonElement.ParseValue(ref reader) is { ValueKind: JsonValueKind.String } text && text.TryGetDateTime(out var date)
                ? date : default;

        public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) => writer.WriteStringValue(value);
    }
}

/// <summary>Whether a level has been finished.</summary>
public sealed class DataMap(int id)
{
    public int id = id;
    public bool isFinished;
}

/// <summary>What the player has bought and done in one VIP room.</summary>
public sealed class DataMapVip(int id)
{
    public int id = id;
    public bool finish;
    public bool isOwned;
    public int homePhaseDone;
    public List<string> itemDones = [];
    [JsonConverter(typeof(WithFraction))] public float timePlay;
    public int rateStar;
    public List<DataItemVip> itemsVip = [];

    sealed class WithFraction : JsonConverter<float>
    {
        public override float Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Finite(JsonSerializer.Deserialize<float>(ref reader, options));

        public override void Write(Utf8JsonWriter writer, float value, JsonSerializerOptions options)
        {
            var digits = Finite(value).ToString(CultureInfo.InvariantCulture);
            writer.WriteRawValue(digits.ContainsAny('.', 'E') ? digits : digits + ".0");
        }

        static float Finite(float value) => float.IsFinite(value) ? value : 0;
    }
}

/// <summary>The bought variants of one item of a VIP room.</summary>
public sealed class DataItemVip
{
    public string itemName = "";
    public List<int> idsBuy = [];
}

/// <summary>The kinds of owned item. Saves know them by their numbers.</summary>
public enum ItemType { Booster, Avatar, AvatarFrame, Resource }

/// <summary>An owned item. For a resource, the id is its <see cref="RES_type"/> and the quantity its counter.</summary>
public struct ItemData(int id, ItemType itemType, int quantity)
{
    public int id = id;
    public ItemType itemType = itemType;
    public int quantity = quantity;
}

/// <summary>The status of a mini-game level: 0 locked, 1 open, 2 finished.</summary>
public sealed class DataMapMiniGame(string miniGameName, int id, int status)
{
    public string miniGameName = miniGameName;
    public int id = id;
    public int status = status;
}

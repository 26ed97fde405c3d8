using System.Text.Json.Serialization;

namespace Nookery.Game;

/// <summary>A kind of resource, with an id where a table holds several things of one kind.</summary>
public sealed class DataTypeResource
{
    public RES_type type;
    public int id;

    public DataTypeResource() { }

    public DataTypeResource(RES_type type, int id = 0) => (this.type, this.id) = (type, id);

    public static string ToKeyName(RES_type type, int id) => $"{type}_{id}".ToLowerInvariant();

    public string ToName() => $"{type}";

    public string ToKey() => $"{type}_{id}";
}

/// <summary>An amount of a resource, as prices, rewards and packs carry it.</summary>
public class DataResource
{
    public string? description;
    public DataTypeResource dataTypeResource = new();
    public int amount;
    [JsonIgnore] public Sprite? icon;
    [JsonIgnore] public Sprite? bg;
    public short _idIcon;
    public short _idBg;

    public DataResource() { }

    public DataResource(DataTypeResource kind, int amount) => (dataTypeResource, this.amount) = (kind, amount);

    public DataResource(RES_type type, int amount) : this(new DataTypeResource(type), amount) { }

    /// <summary>Reads the short form of content: "GOLD:800".</summary>
    public static DataResource Parse(string text) => text.Split(':') is [var kind, var amount]
        ? new(Values.Parse<RES_type>(kind), Values.Parse<int>(amount))
        : throw new FormatException($"expected a kind and an amount, as in GOLD:800, not \"{text}\"");

    public virtual int GetAmount() => amount;

    public short GetIdIcon() => _idIcon;

    public short GetIdBg() => _idBg;

    public void CopyData(DataResource from)
    {
        (description, icon, bg, amount) = (from.description, from.icon, from.bg, from.amount);
        dataTypeResource = new(from.dataTypeResource.type, from.dataTypeResource.id);
    }
}

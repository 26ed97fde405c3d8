using System.Globalization;

namespace Nookery.Game;

/// <summary>The numbers of one piece of equipment that a product names.</summary>
public sealed class InappRcvItemsObject
{
    public List<int> listValue = [];
}

/// <summary>What the catalogue says a product gives. Only the removal of ads is granted from here; packs list their own goods.</summary>
public sealed class InappRcvObject
{
    /// <summary>The flag of an ad removal that ends with its subscription.</summary>
    public const int WhileSubscribed = 4;

    public int vipPoint;
    public int removeads;

    /// <summary>Lists such as "gold:100,gem:5"; equipment has several numbers: "sword:1#3".</summary>
    public string money = "", items = "", equipments = "";

    Dictionary<string, int>? moneyByName;
    Dictionary<string, int>? itemsByName;
    Dictionary<string, InappRcvItemsObject>? equipmentByName;

    public Dictionary<string, int> getMoneys() => moneyByName ??= Entries(money).ToDictionary(each => each[0], each => Number(each[1]));

    public Dictionary<string, int> getItems()
    {
        if (itemsByName is not null)
            return itemsByName;

        itemsByName = [];
        try
        {
            foreach (var entry in Entries(items))
                itemsByName[entry[0]] = Number(entry[1]);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            Log.Info("tesskit: ex=" + error.Message);
        }

        return itemsByName;
    }

    public Dictionary<string, InappRcvItemsObject> getEquipments() => equipmentByName ??= Entries(equipments)
        .ToDictionary(each => each[0], each => new InappRcvItemsObject { listValue = [.. each[1].Split('#').Select(Number)] });

    public int getMoney(string name) => name == "" ? 0 : getMoneys().GetValueOrDefault(name);

    public int getItem(string name) => name == "" ? 0 : getItems().GetValueOrDefault(name);

    public InappRcvItemsObject? getEquipment(string name) => name == "" ? null : getEquipments().GetValueOrDefault(name);

    public int countAllItemRcv() => new[] { money, items }.Where(list => list.Length >= 3).Sum(list => list.Split(',').Length);

    static IEnumerable<string[]> Entries(string list) => list.Split(',').Select(entry => entry.Split(':')).Where(each => each.Length == 2);

    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}

namespace Nookery.Game;

/// <summary>What the cards and popups of VIP rooms have in common: names, art and the purchase.</summary>
public static class VipRooms
{
    const int FirstId = 5000;

    public static event Action? Bought;

    /// <summary>The key of a room's <see cref="VipLevelInfoSO"/>.</summary>
    public static string ArtKey(int id) => $"records/VipLevelInfo{id}";

    public static bool CanPlay(int id) => DataManager.Instance.CheckIsBuy(id) || GameManager.Instance.HasAnySubActivated();

    /// <summary>The first room whose promo the player has not seen, once the road has come to it.</summary>
    public static InfoLevel? NextToPresent()
    {
        var levels = DataManager.Instance.listLevelsGame;
        var place = levels.FindIndex(level => level.id >= FirstId && Prefs.GetInt(PresentedKey(level.id)) == 0);
        return place > 0 && place < DataManager.Level ? levels[place] : null;
    }

    public static void MarkPresented(int id) => Prefs.SetInt(PresentedKey(id), 1);

    /// <summary>A room that the language tables do not know shows the name that it has in the catalogue.</summary>
    public static void ShowName(Text label, int id, string name)
    {
        var key = $"vip_room_{id}";
        if (Languages.Has(key))
            label.SetKey(key);
        else
            label.text = name;
    }

    public static void Buy(int id, int price, string description)
    {
        // In this order the room's save takes the payment along.
        DataManager.AddCoin(-price, description);
        DataManager.Instance.AddBuyLevel(id);
        LogTracker.LogResSink("purchase", "buy_level_vip", [new DataResource(RES_type.GOLD, price)]);
        Log.Guard(Bought);
    }

    static string PresentedKey(int id) => $"is_open_vip_{id}";
}

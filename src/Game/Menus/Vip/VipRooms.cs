namespace Nookery.Game;

/// <summary>What the cards and popups of VIP rooms have in common: names, art and the purchase.</summary>
public static class VipRooms
{
    /// <summary>The key of a room's <see cref="VipLevelInfoSO"/>.</summary>
    public static string ArtKey(int id) => $"records/VipLevelInfo{id}";

    public static bool CanPlay(int id) => DataManager.Instance.CheckIsBuy(id) || GameManager.Instance.HasAnySubActivated();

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
        var data = DataManager.Instance;
        data.AddBuyLevel(id);
        DataManager.AddCoin(-price, description);
        LogTracker.LogResSink("purchase", "buy_level_vip", [new DataResource(RES_type.GOLD, price)]);

        // The coins are gone for good at once, so the room must not wait for the next autosave.
        data.SaveData();
    }
}

namespace Nookery.Game;

// VIP rooms: what is bought, and how far each has been furnished.
public sealed partial class DataManager
{
    static int RoomInPlay => GameManager.Instance.levelController.infoLevel.id;

    /// <summary>Whether the level list holds any VIP room.</summary>
    public bool CheckMapVip() => vipLevelConfigs.VipMapsConfig.Any(room => GetInfoLevelById(room.id) is not null);

    public VipConfig? GetVipConfigById(int id) => vipLevelConfigs.VipMapsConfig.FirstOrDefault(room => room.id == id);

    public bool CheckIsBuy(int id) => data.levelVips.Exists(room => room.id == id && room.isOwned);

    /// <summary>Saves in the same frame as the price is paid, so that neither is kept without the other.</summary>
    public void AddBuyLevel(int id)
    {
        Changing(id).isOwned = true;
        LocalSaveManager.Instance.SaveData();
    }

    /// <summary>Whether a variant of an item of the room in play has been bought.</summary>
    public bool CheckIsBuyItemVip(int id, string itemName) =>
        data.levelVips.Find(room => room.id == RoomInPlay)?.itemsVip.Find(item => item.itemName == itemName)?.idsBuy.Contains(id) == true;

    /// <summary>Saves like <see cref="AddBuyLevel"/>.</summary>
    public void AddBuyItemVip(int id, string itemName)
    {
        var items = Changing(RoomInPlay).itemsVip;
        if (items.Find(item => item.itemName == itemName) is not { } bought)
            items.Add(bought = new() { itemName = itemName });
        if (!bought.idsBuy.Contains(id))
            bought.idsBuy.Add(id);

        LocalSaveManager.Instance.SaveData();
    }

    /// <summary>The live entry of a room. Asking about a room makes its entry, which is not owned.</summary>
    public DataMapVip GetDataMapVipById(int id)
    {
        if (data.levelVips.Find(room => room.id == id) is { } known)
            return known;

        data.levelVips.Add(new(id));
        MarkDirty();
        return data.levelVips[^1];
    }

    public bool CheckDoneMapVip(int id) => GetDataMapVipById(id).finish;

    public List<string> GetItemDoneMapVip(int id) => GetDataMapVipById(id).itemDones;

    public int GetCurProcessMapVip(int id) => GetItemDoneMapVip(id).Count;

    public int GetIdxPhaseVip(int id) => GetDataMapVipById(id).homePhaseDone;

    public float GetTimePlayMapVip(int id) => GetDataMapVipById(id).timePlay;

    public int GetRateStarMapVip(int id) => GetDataMapVipById(id).rateStar;

    /// <summary>Never goes back: a restored room passes its finished phases again.</summary>
    public void SetHomePhaseVipDone(int id, int idx) => Changing(id).homePhaseDone = Math.Max(idx, GetIdxPhaseVip(id));

    public void SetRateStarMapVip(int id, int rate) => Changing(id).rateStar = rate;

    public void SetMapVIpDone(int id)
    {
        var room = Changing(id);
        room.finish = room.isOwned = true;
    }

    public void AddItemDoneMapVip(int id, string itemId)
    {
        if (!GetItemDoneMapVip(id).Contains(itemId))
            Changing(id).itemDones.Add(itemId);
    }

    /// <summary>The record keeps the given list itself.</summary>
    public void SaveLevel(int id, List<string>? itemDones, float timePlay)
    {
        var room = Changing(id);
        (room.itemDones, room.timePlay) = (itemDones is [_, ..] ? itemDones : [], timePlay);
    }

    /// <summary>Empties the room. What was bought, and the rating, stay.</summary>
    public void ClearDataMapVip(int id)
    {
        var room = Changing(id);
        room.itemDones.Clear();
        (room.finish, room.timePlay, room.homePhaseDone) = (false, 0, 0);
    }

    DataMapVip Changing(int id)
    {
        MarkDirty();
        return GetDataMapVipById(id);
    }
}

namespace Nookery.Game;

/// <summary>The row in which the player tries on, buys and chooses the looks of a placed VIP item.</summary>
public class UIItemVipController : Component
{
    const string PricesKey = "cf_items_vip_cost";

    /// <summary>One slot for each variant, in their order.</summary>
    public List<UIItemChange> uiItem = [];

    List<int> cost = [0, 15, 25];
    Item? lastItem;

    public void Init(Item item, List<ItemVip> itemVips)
    {
        lastItem = item;
        ReadPrices();

        for (var i = 0; i < uiItem.Count; i++)
        {
            uiItem[i].Object.SetActive(i < itemVips.Count);
            if (i < itemVips.Count)
                uiItem[i].Init(item, i, this, cost[Math.Min(i, cost.Count - 1)]);
        }
    }

    /// <summary>For the automatic player: chooses any of the variants on show.</summary>
    public void ChooseItem()
    {
        if (Object.IsActiveInScene && uiItem.FindAll(static slot => slot.Object.IsActive) is [_, ..] shown)
            Dice.Pick(shown).OnClick();
    }

    public void ReturnPreview() => lastItem.OrNull()?.OnChooseSprite(lastItem!.currentChoose, true, true);

    // The list comes from afar: whatever is not a list of prices leaves the last good one in place.
    void ReadPrices()
    {
        var text = Prefs.GetString(PricesKey, "[0, 45, 55]");
        if (text.Length > 0 && Json.ReadOrWarn<List<int>>(text, PricesKey) is [_, ..] prices && prices.Min() >= 0)
            cost = prices;
    }
}

namespace Nookery.Game;

/// <summary>One variant in the chooser: its picture, which tries it on, and a button to buy it, to choose it or to keep it.</summary>
public class UIItemChange : Component
{
    public ClipPlayer anim;
    public Button chooseBtn;
    public Button tickBtn;
    public Button previewBtn;
    public Button buyBtn;
    public Image bg;
    public Image icon;

    /// <summary>The background of any other variant, and of the one that the item wears.</summary>
    public Sprite[] sprites = [];

    public Text coinText;

    UIItemVipController itemVipController;
    Item currentItem;
    int id;
    int cost;

    protected override void OnCreated()
    {
        buyBtn.onClick.Add(OnBuyBtnClicked);
        chooseBtn.onClick.Add(OnClick);
        tickBtn.onClick.Add(OnClick);
        previewBtn.onClick.Add(Preview);
    }

    public void Init(Item item, int id, UIItemVipController controller, int cost)
    {
        (currentItem, this.id, itemVipController, this.cost) = (item, id, controller, cost);
        var isOwned = cost == 0 || DataManager.Instance.CheckIsBuyItemVip(id, item.Name);
        var isWorn = id == item.currentChoose;

        PriceTag.Write(coinText, cost);
        icon.sprite = item.itemVips[id].spriteRenderer.sprite;
        bg.sprite = sprites[isWorn ? 1 : 0];
        buyBtn.Object.SetActive(!isOwned);
        chooseBtn.Object.SetActive(isOwned && !isWorn);
        tickBtn.Object.SetActive(isOwned && isWorn);
    }

    /// <summary>Shows the variant in the room without keeping it; it need not be owned.</summary>
    public void Preview()
    {
        anim.Play();
        currentItem.OnChooseSprite(id, true, true);
        Refresh();
    }

    /// <summary>Keeps the variant and closes the chooser.</summary>
    public void OnClick()
    {
        currentItem.OnChooseSprite(id, false, true);
        Object.GetInParents<UIIngameScreenIOS>()!.OpenChooseVip(null, isReturn: false);
    }

    public void OnBuyBtnClicked()
    {
        if (DataManager.Gold < cost)
        {
            MenuRoutes.OpenShop(IAP_ShowPosition.ingame_popup);
            return;
        }

        var data = DataManager.Instance;
        var room = data.vipLevelConfigs.GetMapVipInfo(GameManager.Instance.levelController.infoLevel.id);
        LogEventVelmora.LogPurchaseItemVip(room?.name ?? "", $"{currentItem.Name}_{id}", cost);
        DataManager.AddCoin(-cost, "");
        LogTracker.LogResSink("purchase", "buy_item_vip", [new DataResource(RES_type.GOLD, cost)]);
        data.AddBuyItemVip(id, currentItem.Name);
        Refresh();
    }

    void Refresh() => itemVipController.Init(currentItem, currentItem.itemVips);
}

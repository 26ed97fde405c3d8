/*
 * Shows one VIP room in a list and carries it from sale to play. A subclass hands over its list
 * and calls Fill, which binds the card to the room. OnBuy books the purchase at once and starts
 * the subclass's coin flight, which calls back PlayFX for each landing and ShowPopupMap at the
 * end. In between, isBeingPaid keeps the buy button in its paid state, until UpdateUnlock clears
 * the flag and swaps the buttons.
 */
namespace Nookery.Game;

/// <summary>A VIP room in a list: locked below its level, then for sale, then ready to be played.</summary>
public abstract class VipRoomCard : Component
{
    public Image iconMap;
    public Image coverImage;
    public SceneObject cover;
    public Text unlockCondition;
    public Text nameTxt;
    public Button btnPrice;
    public Text priceTxt;
    public Button btnPlay;
    public ClipPlayer anim;
    public ParticleEmitter vfxBtn;

    InfoLevel infoLevel;
    int price;
    bool isBeingPaid;

    /// <summary>What follows when the promo of a room that has just been bought is closed.</summary>
    protected virtual Action? AfterPromo => null;

    protected override void OnCreated()
    {
        btnPrice.onClick.Add(OnBuy);
        btnPlay.onClick.Add(OnPlay);
    }

    protected override void OnEnabled()
    {
        // The list was left while the coins were on their way.
        if (isBeingPaid)
            UpdateUnlock();
    }

    public void OnBuy()
    {
        // The room is already owned while the coins fly, so a second tap would otherwise reach
        // UpdateUnlock and swap the buttons too early.
        if (isBeingPaid)
            return;

        TapSound.Play();
        // The room may have become playable since the card was drawn, through the promo popup or a
        // subscription. The tap then only brings the buttons up to date and costs nothing.
        if (VipRooms.CanPlay(infoLevel.id))
        {
            UpdateUnlock();
        }
        else if (DataManager.Gold < price)
        {
            MenuRoutes.OpenShop(IAP_ShowPosition.vip_room_shop, OpenPopupType.CoinShop);
        }
        else
        {
            isBeingPaid = true;
            btnPrice.Get<PriceTag>()!.MarkPaid();
            // Payment and ownership are settled before the first coin flies. The falling number
            // and the flight are only for show, so leaving the list midway loses nothing.
            VipRooms.Buy(infoLevel.id, price, "buy_level_vip");
            Tween.Number(price, 0, 0.5f, left => priceTxt.SetNumber((long)left)).After(0.2f).EndsWith(Object);
            FlyCoins();
        }
    }

    public void OnPlay()
    {
        // The button may have been shown on the strength of a subscription, so the right to play
        // is checked again at the tap.
        if (!VipRooms.CanPlay(infoLevel.id))
            return;

        TapSound.Play();
        MenuRoutes.Enter(infoLevel, place: "vip_room_shop", playType: "vip_room_shop");
        OnEntered();
    }

    public void ShowPopupMap()
    {
        UIManager.Instance.ShowPopup<UIVipPromoPopup>(AfterPromo)
            .SetUp(infoLevel, isPlay: true, IAP_ShowPosition.vip_room_shop);
        UpdateUnlock();
    }

    /// <summary>A coin has arrived.</summary>
    public void PlayFX()
    {
        anim.Play("Paid");
        vfxBtn.Play();
    }

    protected void Fill(VipConfig room)
    {
        // A room without an entry in the level list hides its card, and infoLevel stays unset.
        var entry = DataManager.Instance.GetInfoLevelById(room.id);
        Object.SetActive(entry is not null);
        if (entry is null)
            return;

        (infoLevel, price) = (entry, room.priceCoin);
        VipRooms.ShowName(nameTxt, room.id, room.name);
        iconMap.sprite = coverImage.sprite = room.iconMapVip;
        PriceTag.Write(priceTxt, price);
        UpdateUnlock();

        // The lock comes after UpdateUnlock because it hides both buttons, one of which that call
        // has just shown. A room of order 12 is locked at level 11 and open at level 12.
        var isLocked = DataManager.Level < room.order;
        cover.SetActive(isLocked);
        if (!isLocked)
            return;

        iconMap.color = new(0.5f, 0.5f, 0.5f);
        unlockCondition.SetKey("unlock_at_level", room.order);
        btnPrice.Object.SetActive(false);
        btnPlay.Object.SetActive(false);
    }

    protected abstract void FlyCoins();

    protected virtual void OnEntered() { }

    void UpdateUnlock()
    {
        isBeingPaid = false;
        var canPlay = VipRooms.CanPlay(infoLevel.id);
        btnPlay.Object.SetActive(canPlay);
        btnPrice.Object.SetActive(!canPlay);
    }
}

/// <summary>A room's card on the VIP tab.</summary>
public class UIVipLevelInfo : VipRoomCard
{
    UILevelVipPanel levelVipPanel;

    public void Initialize(UILevelVipPanel levelVipPanel, VipConfig infoMapVip)
    {
        this.levelVipPanel = levelVipPanel;
        Fill(infoMapVip);
    }

    protected override void FlyCoins() => levelVipPanel.BuySucess(this);
}

/// <summary>A room's card in the room shop, which steps aside for the promo and comes back after it.</summary>
public class UIPreviewMapVip : VipRoomCard
{
    UIVipRoomShop uiVipRoomShop;

    /// <summary>
    /// The shop was hidden before the promo opened, so closing the promo has to show it again.
    /// </summary>
    protected override Action AfterPromo => static () => UIManager.Instance.ShowPopup<UIVipRoomShop>();

    public void Initialize(UIVipRoomShop uiVipRoomShop, VipConfig infoMapVip)
    {
        this.uiVipRoomShop = uiVipRoomShop;
        Fill(infoMapVip);
    }

    protected override void FlyCoins() => uiVipRoomShop.BuySucess(this);

    protected override void OnEntered() => uiVipRoomShop.Hide();
}

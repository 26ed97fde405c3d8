/*
 * Offers a single VIP room for coins or for play, and loads the room's art while the popup is
 * already on screen. Initialize wires the buttons and the pack offer, and SetUp must follow, since
 * the button handlers read the room and price that it stores. Buying runs on into playing, so both
 * buttons end in OnBtnPlay. The handle of the latest art request is kept in handleCache, and is
 * released when another request replaces it or when the popup is destroyed.
 */
using R3;

namespace Nookery.Game;

/// <summary>Presents one VIP room with its own art, to be bought with coins or played.</summary>
public class UIVipPromoPopup : PopupUI
{
    const string Place = "vip_promo_popup";

    public Skeleton promoSkeleton;
    public Image promoImage;
    public Image bgImg;
    public Image bgText;
    public Text title;
    public Text priceText;
    public SceneObject holder;
    public ParticleEmitter? fx_open;
    public Button btnClose;
    public Button btnBuy;
    public Button btnPlay;
    public IAPPackHolder IAPPackHolder;

    InfoLevel infoLevel;
    int price;
    bool isPlay;
    IAP_ShowPosition position;
    ContentHandle<VipLevelInfoSO>? handleCache;
    IDisposable? subOnBuySuccessPack;

    protected override void OnDestroyed()
    {
        subOnBuySuccessPack?.Dispose();
        // The pattern fails for null as well as for a handle that is no longer valid, so Release
        // is reached only with a live one.
        if (handleCache is not { IsValid: true })
            return;

        handleCache.Release();
        DebugSystem.Log("[UIVipPromoPopup] Released VipLevelInfoSO");
    }

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(btnClose, Dismiss);
        Bind(btnBuy, OnBtnBuyClicked);
        Bind(btnPlay, OnBtnPlay);
        IAPPackHolder.Initialize(IAP_ShowPosition.vip_promo_popup, IAP_ShowAction.click_button);

        // The card makes way for the packs below it.
        holder.LocalScale = new(IAPPackHolder.isActive ? 0.82f : SdkUtil.isiPad() ? 0.85f : 1);
        holder.Rect!.position = new(0, IAPPackHolder.isActive ? 250 : 0);
        // A pack bought while the popup is open may bring a subscription, which turns the buy
        // button into the play button. The subscription to the event is kept so that OnDestroyed
        // can end it.
        subOnBuySuccessPack = Observer.GetObservable(ObserverName.purchase_success).Subscribe(_ => RefreshButton());
        DebugSystem.Log("[UIVipPromoPopup] Initialize()");
    }

    /// <summary>With <paramref name="isPlay"/> the room is offered to be played rather than bought.</summary>
    public void SetUp(InfoLevel infoLevel, bool isPlay, IAP_ShowPosition position)
    {
        (this.infoLevel, this.isPlay, this.position) = (infoLevel, isPlay, position);
        // From here on VipRooms.NextToPresent passes over this room.
        VipRooms.MarkPresented(infoLevel.id);

        // The price is read once, so the sum on the button is also the sum that a purchase takes.
        price = DataManager.Instance.vipLevelConfigs.GetPriceLevel(infoLevel.id);
        PriceTag.Write(priceText, price);
        VipRooms.ShowName(title, infoLevel.id, infoLevel.levelName);
        fx_open?.Play();
        RefreshButton();
        LogTracker.LogShowVip(position, infoLevel.levelName);
        LoadArt(VipRooms.ArtKey(infoLevel.id));
    }

    /// <summary>A purchase hides the popup, whose buttons then take no more taps.</summary>
    void OnBtnBuyClicked()
    {
        TapSound.Play();
        LogTracker.LogClickVip(position, infoLevel.levelName);
        // A room that is already owned skips the payment and is entered directly. Otherwise gold
        // equal to the price is enough, and with less the shop opens while this popup stays.
        if (!DataManager.Instance.CheckIsBuy(infoLevel.id))
        {
            if (DataManager.Gold < price)
            {
                MenuRoutes.OpenShop(IAP_ShowPosition.vip_promo_popup);
                return;
            }

            LogTracker.LogPurchaseVip(position, infoLevel.levelName, price);
            VipRooms.Buy(infoLevel.id, price, "");
        }

        OnBtnPlay();
    }

    void OnBtnPlay()
    {
        // The curtain takes over: neither the opener's next step nor the level may go on beneath it.
        (onClose, resume) = (null, false);
        MenuRoutes.Enter(infoLevel, place: "main", playType: Place);
        Hide();
    }

    void RefreshButton()
    {
        // An active subscription offers play even where the opener asked for a sale.
        var offersPlay = isPlay || GameManager.Instance.HasAnySubActivated();
        btnPlay.Object.SetActive(offersPlay);
        btnBuy.Object.SetActive(!offersPlay);
    }

    void LoadArt(string key)
    {
        promoSkeleton.Object.SetActive(false);
        promoImage.Object.SetActive(false);
        bgImg.Enabled = bgText.Enabled = false;

        DebugSystem.Log("[UIVipPromoPopup] Load VipLevelInfoSO: " + key);
        // The field takes the new handle before the callback is attached and the earlier handle is
        // released. A late completion of the earlier request therefore fails the comparison in
        // OnVipInfoLoaded and can't put another room's art here.
        var earlier = handleCache;
        handleCache = Content.LoadAsync<VipLevelInfoSO>(key);
        handleCache.Completed += OnVipInfoLoaded;
        earlier?.Release();
    }

    void OnVipInfoLoaded(ContentHandle<VipLevelInfoSO> handle)
    {
        if (!this.Exists() || handle != handleCache)
            return;

        // Art that arrives after the popup was hidden is not applied, but its handle stays in
        // handleCache for the next LoadArt or OnDestroyed to release.
        if (!isShowing)
            DebugSystem.Log("[UIVipPromoPopup] Loaded but popup isHide => skip apply");
        else if (handle.Result is { } art)
            ShowArt(art);
        else
            Log.Error("[UIVipPromoPopup] Load failed VipLevelInfoSO");
    }

    void ShowArt(VipLevelInfoSO art)
    {
        (bgImg.sprite, bgImg.Enabled) = (art.bgImg, art.bgImg is not null);
        (bgText.sprite, bgText.Enabled) = (art.bgText, art.bgText is not null);

        // An animated figure takes precedence, and the still picture shows only when the art has
        // none.
        var useSkeleton = art.promoAnim is not null;
        promoImage.sprite = art.promoImage;
        promoImage.Object.SetActive(!useSkeleton);
        promoSkeleton.Object.SetActive(useSkeleton);
        if (useSkeleton)
            PlayPromo(art.promoAnim!);

        DebugSystem.Log($"[UIVipPromoPopup] Apply Vip Info success. useSkeleton={useSkeleton}");
    }

    void PlayPromo(Figure promo)
    {
        promoSkeleton.SetFigure(promo);
        // A single clip loops whatever its name. With two or more, "action" plays once and "idle"
        // loops after it, so such a figure needs clips of those names. Without clips nothing is
        // played.
        if (promoSkeleton.Clips is [var only])
        {
            promoSkeleton.Play(only.Name, loop: true);
        }
        else if (promoSkeleton.Clips.Count > 1)
        {
            promoSkeleton.Play("action");
            promoSkeleton.Queue("idle", loop: true);
        }
    }
}

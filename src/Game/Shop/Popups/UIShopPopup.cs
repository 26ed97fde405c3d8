/*
 * Builds the shop page from the packs that are active and sells the removal of ads directly.
 * Initialize binds the buttons and the scroll handler, Show resets the view reports, and SetUp
 * then spawns the cards and notes where the player came from. From then on OnFrame redraws the
 * ad-removal entries when the shop files change, and scrolling drives the reports of cards that
 * came into view. Hide may lead on to an offer for a player short of coins.
 */
namespace Nookery.Game;

/// <summary>The shop: the removal of ads, bundles and coins on one scrolling page. It is set up once, and therefore never cached.</summary>
public class UIShopPopup : PopupUI
{
    public const string RemoveAdsProduct = "removeads";
    public const int RemoveAdsGold = 800;
    public const float RemoveAdsDollars = 5.99f;

    // With fewer coins than this, the player is shown an offer on leaving.
    const int PoorBelow = 800;

    public Button closeBtn;

    /// <summary>The player's coins, for when the shop covers the home screen's own.</summary>
    public SceneObject purse;

    public SceneObject bundlePackHolder;
    public Template bundlePackTemplate;
    public BundlePackInfo[] bundlePacks = [];
    public SceneObject goldPackHolder;
    public Template goldPackTemplate;
    public PackType[] goldPacks = [];
    public SceneObject removeadsPack;
    public Button removeAdsButton;
    public Button removeAdsBundleButton;
    public Text priceText;
    public Text bonusText;
    public ScrollView scrollRect;

    /// <summary>
    /// Gold cards come first, then bundles, in the order SetUp spawned them.
    /// </summary>
    readonly List<BasePack> listRectPack = [];
    /// <summary>
    /// Cards already reported since the last Show, which empties the set.
    /// </summary>
    readonly HashSet<BasePack> packLogged = [];
    int seenRevision;

    /// <summary>From where the player came.</summary>
    public IAP_ShowPosition location { get; private set; }

    public IReadOnlyList<BasePack> Cards => listRectPack;

    static IAPManager Packs => IAPManager.Instance;

    protected override void OnFrame()
    {
        // Redraws just the ad-removal entries; the cards spawned by SetUp are left alone.
        if (seenRevision != ShopFiles.Revision)
            RefreshRemoveAds();
    }

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(closeBtn, Dismiss);
        Bind(removeAdsButton, RemoveAds);
        Bind(removeAdsBundleButton, ShowRemoveAdsBundle);
        scrollRect.onScrolled.Add(_ => OnScrollChange());
        bonusText.SetKey("bonus_value", RemoveAdsGold);
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        SetActiveCloseButton(true);
        packLogged.Clear();
        RefreshRemoveAds();
    }

    public override void Hide()
    {
        // Stops a running scroll, so that it does not go on moving a page that is closing.
        Tween.Kill(scrollRect);
        // With 799 coins the offer comes, with 800 it does not. Players who came from the home
        // shop are left out.
        if (isShowing && location != IAP_ShowPosition.home_shop && DataManager.Gold < PoorBelow)
            ShowPopupController.Instance.AutoShowPack(PlacementShowPack.CloseShop);
        base.Hide();
    }

    /// <summary>
    /// Appends without clearing, so a second call would list each card twice. The cards report the
    /// shop popup as their place, whereas the direct ad-removal sale reports this location.
    /// </summary>
    public void SetUp(IAP_ShowPosition where)
    {
        location = where;
        foreach (var type in goldPacks.Where(Packs.IsActive))
        {
            listRectPack.Add(goldPackTemplate.Spawn<UIGoldPack>(goldPackHolder));
            listRectPack[^1].Initialize(Packs, type, IAP_ShowPosition.shop_popup, IAP_ShowType.shop);
        }

        foreach (var entry in bundlePacks.Where(entry => Packs.IsActive(entry.packType)))
            listRectPack.Add(entry.MakeCard(bundlePackTemplate, bundlePackHolder, IAP_ShowPosition.shop_popup, IAP_ShowType.shop));
    }

    public void SetActiveCloseButton(bool isActive)
    {
        closeBtn.Object.SetActive(isActive);
        purse.SetActive(isActive);
    }

    public void ScrollToItem(OpenPopupType type, float duration)
    {
        if (!scrollRect.Object.IsActiveInScene)
            return;

        // The positions and sizes read below are right only after layout, and cards may have been
        // spawned just before.
        Layout.Now(Object);
        var depth = Math.Abs((type == OpenPopupType.CoinShop ? goldPackHolder : bundlePackHolder).Rect!.position.Y);
        // At least 1, so that a page shorter than its viewport does not lead to a division by zero
        // or a negative range.
        var range = Math.Max(1, scrollRect.content.Extent.Y - scrollRect.Viewport.Extent.Y);
        Tween.Kill(scrollRect);
        // The scroll value runs from 1 at the top to 0 at the bottom. With content 2000 high, a
        // viewport of 800 and a holder 600 down, the range is 1200 and the target 0.5; a holder
        // deeper than 1200 is clamped to the bottom.
        scrollRect.ScrollYTo(Math.Clamp(1 - depth / range, 0, 1), duration).Eased(Ease.OutCubic);
    }

    void RefreshRemoveAds()
    {
        // Marks this revision as handled; without it OnFrame would refresh in every frame.
        seenRevision = ShopFiles.Revision;
        StorePrice.Show(priceText, RemoveAdsProduct);
        removeadsPack.SetActive(Packs.IsOnOffer(PackType.RemoveAds));
        removeAdsBundleButton.Object.SetActive(Packs.IsOnOffer(PackType.RemoveAdsBundle));
    }

    void RemoveAds()
    {
        TapSound.Play();
        LogTracker.IAPClick(IAP_ShowType.shop, location, RemoveAdsProduct);
        InappHelper.Instance.BuyPackage(RemoveAdsProduct, "shop", outcome =>
        {
            // Booked after the store's success, so a failed or cancelled order changes nothing
            // here.
            if (outcome.Succeeded)
                Packs.PurchasePromo(Packs.GetPromoData(PackType.RemoveAds)!, 0, RemoveAdsProduct, IAP_ShowType.shop, location, "shop");
        });
    }

    void ShowRemoveAdsBundle()
    {
        TapSound.Play();
        Packs.TryShowPromo(PackType.RemoveAdsBundle, IAP_ShowPosition.shop_popup, IAP_ShowAction.click_button);
    }

    /// <summary>Reports each card once, when half of it has come into view.</summary>
    void OnScrollChange()
    {
        var view = scrollRect.Viewport.WorldArea;
        foreach (var card in listRectPack)
        {
            var area = card.Object.Rect!.WorldArea;
            // Negative when the card lies wholly outside the view. A card from 0 to 100 in a view
            // that starts at 60 overlaps by 40 and is not reported; once the view starts at 50,
            // the overlap of 50 is enough.
            var overlap = Math.Min(area.Max.Y, view.Max.Y) - Math.Max(area.Min.Y, view.Min.Y);
            // Add must stay last: it marks the card as reported, and the earlier tests keep it
            // from marking one that is hidden or barely in view.
            if (overlap >= area.Size.Y / 2 && card.Object.IsActive && packLogged.Add(card))
                card.LogShow(IAP_ShowAction.click_button);
        }
    }

    /// <summary>A pack that the shop or a carousel lists, and the look of its card.</summary>
    public sealed class BundlePackInfo
    {
        public PackType packType;
        public EPackName packName;
        public Sprite? backGround;
        public Color colorText;
        public bool isNoBigRes;
        public Sprite? btnBackGround, itemHolderBackground, itemloopHolder;

        /// <summary>
        /// The look is set before Initialize, so that it is in place when the card is filled.
        /// </summary>
        public UIBundlePack MakeCard(Template template, SceneObject holder, IAP_ShowPosition where, IAP_ShowType showType)
        {
            var card = template.Spawn<UIBundlePack>(holder);
            card.isNoBigRes = isNoBigRes;
            card.SetBackground(backGround, colorText);
            card.Initialize(Packs, packType, where, showType);
            return card;
        }
    }
}

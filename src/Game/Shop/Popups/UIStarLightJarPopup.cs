/*
 * Shows how far the player's stars have filled the jar and offers either to buy its coins or to
 * play on. Show reads the stars and the configuration once, picks the picture and buttons from
 * them and animates the count. Buy books the purchase after the store's success, and OnFrame
 * closes the popup when it sees that the purchase count differs from the one Show noted.
 */
namespace Nookery.Game;

/// <summary>The jar that fills with the player's stars; once it is full, its coins can be bought.</summary>
public sealed class UIStarLightJarPopup : PopupUI
{
    public const string Product = "star_light_pack";

    public Button continueButton;
    public Button closeButton;
    public Button buyButton;
    public Text priceText;
    public Text progressText;
    public Image progressBar;
    public Image iconImage;

    /// <summary>From empty to full.</summary>
    public Sprite[] progressSprites = [];

    public Text txtCountReward;
    public Text hintText;

    int seenRevision;
    int seenPurchases;

    static int Purchases => IAPManager.Instance.GetNumOfPurchase(PackType.StarlightJar);

    // By the count, so that a late order closes the jar as well.
    protected override void OnFrame()
    {
        // The count is looked up only after the shop files have changed, not in every frame.
        if (isShowing && seenRevision != ShopFiles.Revision && Purchases != seenPurchases)
            Hide();
        seenRevision = ShopFiles.Revision;
    }

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(continueButton, OnContinue);
        Bind(closeButton, Dismiss);
        Bind(buyButton, Buy);
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        var jar = ConfigManager.Instance.GetStarlightJarConfig();
        // A requirement below 1 is raised to 1, because it is a divisor below.
        var (stars, require, last) = (DataManager.Star, Math.Max(1, jar.require), progressSprites.Length - 1);
        seenPurchases = Purchases;
        txtCountReward.text = $"x{jar.rewards.FirstOrDefault()?.amount ?? 0}";
        // With five pictures and 100 stars required, 0 stars give picture 0, 1 star is raised to
        // picture 1, 50 give 2, 99 give 3, and 100 or more give 4. The product is a long, so that
        // large star counts do not overflow.
        iconImage.sprite = progressSprites[(int)Math.Clamp((long)stars * last / require, Math.Min(stars, 1), last)];

        // The tween starts after 0.3 seconds; until then this shows an empty jar.
        Count(0);
        Tween.Number(0, stars, 1, Count).Eased(Ease.OutCubic).After(0.3f).EndsWhenHidden(Object);

        var claimable = stars >= require;
        buyButton.Object.SetActive(claimable);
        continueButton.Object.SetActive(!claimable);
        hintText.SetKey(claimable ? "jar_full" : "jar_pitch");
        StorePrice.Show(priceText, Product);

        void Count(float shown)
        {
            progressText.text = $"{(int)MathF.Round(shown)}/{require}";
            // The text may pass the requirement, as in 120/100, but the bar stops at full.
            progressBar.fill = Math.Clamp(shown / require, 0, 1);
        }
    }

    public void OnContinue()
    {
        if (MenuRoutes.Play())
            Hide();
    }

    static void Buy()
    {
        TapSound.Play();
        LogTracker.IAPClick(IAP_ShowType.pack, IAP_ShowPosition.home_popup, Product);
        InappHelper.Instance.BuyPackage(Product, "popup", outcome =>
        {
            if (outcome.Succeeded && IAPManager.Instance.GetPromoData(PackType.StarlightJar) is { } jar)
                IAPManager.Instance.PurchasePromo(jar, 0, Product, IAP_ShowType.pack, IAP_ShowPosition.home_popup);
        });
    }
}

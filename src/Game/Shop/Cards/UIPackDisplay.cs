/*
 * Binds one bundle of a package to a card and sells it. Initialize must come first: it picks the
 * bundle by tier, hides or fills the card and wires the button to BuyPack. The owner sets Showing,
 * which both the showing and the purchase report through.
 */
namespace Nookery.Game;

/// <summary>The card that shows and sells one bundle of a package.</summary>
public class UIPackDisplay : Component
{
    public Button buyButton;
    public Text priceText;
    public Text? packNameText;
    public Text? promoteText;
    public SceneObject? promoteObject;
    public UIListItemDisplay listItemDisplay;

    public IAPPackageInfo packageInfo { get; private set; } = new();

    public IAPBundleInfo bundleInfo { get; private set; } = new();

    public Showing Showing { get; set; }

    public EPackName PackType => packageInfo.packType;

    /// <summary>
    /// Asked anew at each reading, so a card that was filled can turn inactive later, which is how
    /// a carousel learns to drop it.
    /// </summary>
    public bool IsActive =>
        packageInfo.offerType == EOfferType.Repeatable ? packageInfo.IsAvailable : IAPManager.Instance.IsOnOffer(PackType);

    /// <summary>Takes the bundle of a spend tier. The card of a package that is not on sale stays hidden.</summary>
    public virtual void Initialize(IAPPackageInfo packageInfo, int tier)
    {
        (this.packageInfo, bundleInfo) = (packageInfo, packageInfo.GetBundleInfo(tier));
        Object.SetActive(IsActive);
        if (!IsActive)
            return;

        buyButton.onClick.Set(BuyPack);
        packNameText?.SetKey(packageInfo.packName);
        promoteText?.SetKey(packageInfo.promoteText);
        promoteObject?.SetActive(packageInfo.promoteText != "");
        listItemDisplay.Setup(bundleInfo.rewards);
        StorePrice.Show(priceText, bundleInfo.id);
    }

    public void LogShow() => Showing.LogShow(packageInfo);

    public void BuyPack()
    {
        // Only a popup that is not showing blocks the tap; a card outside any popup goes on to
        // buy.
        if (Object.GetInParents<PopupUI>() is { isShowing: false })
            return;

        TapSound.Play();
        Showing.LogClick(packageInfo);
        Showing.Buy(packageInfo, bundleInfo, bundleInfo.packTier);
    }
}

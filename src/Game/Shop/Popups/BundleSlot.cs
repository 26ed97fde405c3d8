/*
 * Fills a slot with one bundle in Initialize, which must run before OnBuy or State, since both
 * reach the package through the popup stored there.
 */
namespace Nookery.Game;

/// <summary>One bundle in a popup that has several: its rewards, and the button with its price.</summary>
public abstract class BundleSlot : Component
{
    public Button buyButton;
    public Text priceText;
    public UIListItemDisplay listItemDisplay;

    public IAPBundleInfo bundleInfo { get; private set; } = new();

    public int bundleIndex { get; private set; }

    protected UIPackPopup popup { get; private set; }

    /// <summary>
    /// Looked up anew at each read, by the type of the popup's package.
    /// </summary>
    protected PackageData State => IAPManager.Instance.GetPackageData(popup.packageInfo.packType);

    public virtual void Initialize(IAPBundleInfo bundleInfo, UIPackPopup popup, int bundleIndex)
    {
        (this.bundleInfo, this.popup, this.bundleIndex) = (bundleInfo, popup, bundleIndex);
        Object.SetActive(true);
        listItemDisplay.Setup(bundleInfo.rewards);
        // OnBuy is virtual, so a click runs the subclass's override where there is one.
        buyButton.onClick.Set(OnBuy);
        if (bundleInfo.IsFree)
            priceText.SetKey("free");
        else
            StorePrice.Show(priceText, bundleInfo.id);
    }

    public virtual void OnBuy() => popup.Take(bundleIndex);
}

/*
 * Shows a package's bundles in slots, with one more button that sells the last bundle as the sum
 * of them all. Setup and each purchase go through RefreshUI, which refills the slots and closes
 * the popup once this package has been bought. A press on that button goes through Take, which
 * asks GoodsOf what the order contains.
 */
namespace Nookery.Game;

/// <summary>Sells one of a package's bundles, or all at the price of the last. It stays open past the package's end.</summary>
public sealed class UIMidiPack : UIPackPopup
{
    public UIMidiPackItem[] packItems = [];
    public Button buyAllButton;
    public Text buyAllPriceText;

    public override int? Slots => packItems.Length;

    protected override CountdownStyle TimeStyle => CountdownStyle.Days;

    bool IsBought => State.countPurchase > 0;

    public override void Setup(IAPPackageInfo packageInfo, int tier)
    {
        base.Setup(packageInfo, tier);
        buyAllButton.onClick.Set(OnBuyAll);
        RefreshUI();
    }

    /// <summary>
    /// With three bundles, index 2 keeps its own id but carries the rewards of bundles 0, 1 and 2;
    /// the copy leaves the package's own list as it was.
    /// </summary>
    public override IAPBundleInfo GoodsOf(IAPPackageInfo info, int index) => index == info.bundles.Length - 1
        ? info.bundles[index] with { rewards = [.. info.bundles.SelectMany(bundle => bundle.rewards)] }
        : info.bundles[index];

    public override bool CanClaim(IAPPackageInfo info, int index) => index < info.bundles.Length - 1;

    public void OnBuyAll()
    {
        // The pattern also fails on an empty package, so the index below cannot become -1.
        if (!IsBought && packageInfo.bundles is [.., { IsFree: false }])
            Take(packageInfo.bundles.Length - 1);
    }

    protected override void OnBuyPack(IAPPackageInfo info, IAPBundleInfo bundle) => RefreshUI();

    protected override void OnTimeUp() { }

    void RefreshUI()
    {
        Fill(packItems);
        buyAllButton.Object.SetActive(!IsBought);
        StorePrice.Show(buyAllPriceText, packageInfo.bundles.LastOrDefault()?.id ?? "");
        // A purchase of some other package also leads here, and then the popup stays open.
        if (IsBought)
            Hide();
    }
}

/// <summary>One bundle of a <see cref="UIMidiPack"/>.</summary>
public sealed class UIMidiPackItem : BundleSlot
{
    public override void Initialize(IAPBundleInfo bundleInfo, UIPackPopup popup, int bundleIndex)
    {
        base.Initialize(bundleInfo, popup, bundleIndex);
        buyButton.interactable = State.countPurchase == 0;
        if (State.countPurchase > 0 && State.bundleIndexPurchased is [.., var bought] && bought == bundleIndex)
            priceText.SetKey("shop_owned");
    }
}

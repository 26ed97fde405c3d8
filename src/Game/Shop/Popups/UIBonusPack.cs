namespace Nookery.Game;

/// <summary>Sells one bundle that unlocks the free ones beside it. It steps aside for each reward, and comes back for the next.</summary>
public sealed class UIBonusPack : UIPackPopup
{
    public UIBonusBundlePack paidPack;
    public UIBonusBundlePack[] freePacks = [];
    public Text descrubeText;

    public override int? Slots => 1 + freePacks.Length;

    protected override CountdownStyle TimeStyle => CountdownStyle.Popup;

    bool IsAllClaimed => packageInfo.bundles.Index().All(bundle => State.IsBundlePurchased(bundle.Index));

    /// <summary>How many free bundles a package's name promises.</summary>
    public static int FreeCountOf(EPackName name) => name switch
    {
        EPackName.BonusPack1Plus1 => 1,
        EPackName.BonusPack1Plus2 => 2,
        EPackName.BonusPack1Plus3 => 3,
        EPackName.BonusPack1Plus5 => 5,
        EPackName.BonusPack1Plus8 => 8,
        EPackName.BonusPack1Plus9 => 9,
        _ => 0,
    };

    public override void Setup(IAPPackageInfo packageInfo, int tier)
    {
        base.Setup(packageInfo, tier);
        titleText?.SetKey("tile_1_get_n", FreeCountOf(packageInfo.packType));
        descrubeText.SetKey("describe_1_get_n", FreeCountOf(packageInfo.packType));
        Fill([paidPack, .. freePacks]);
        Showing.LogShow(packageInfo);
        if (State.activeTime != 0)
            return;

        State.activeTime = ShopTime.Stamp;
        Packs.ModifyPackData(State);
    }

    public override int StockOf(IAPPackageInfo info) => info.bundles.Length;

    public override bool CanClaim(IAPPackageInfo info, int index) => index > 0;

    /// <summary>Once a reward has been seen: opens the package again, or ends it when nothing is left.</summary>
    public void ComeBack()
    {
        // One whose time has run out meanwhile gives the rest by itself.
        if (Packs.GetPackStatus(packageInfo.packType) == EPackStatus.Expired || IsAllClaimed)
            Packs.ResetPackageData(packageInfo.packType);
        else
            ShowPopupController.Instance.ShowPack(packageInfo.packType, Showing.Action, Showing.Position, Showing.Type);
    }

    protected override void OnBuyPack(IAPPackageInfo info, IAPBundleInfo bundle)
    {
        Fill([paidPack, .. freePacks]);
        if (info.packType == packageInfo.packType)
            Hide();
    }
}

/// <summary>One bundle of a <see cref="UIBonusPack"/>.</summary>
public sealed class UIBonusBundlePack : BundleSlot
{
    public SceneObject? lockIcon;

    bool IsClaimed => State.IsBundlePurchased(bundleIndex);

    bool IsLocked => bundleInfo.IsFree && State.countPurchase == 0;

    public override void Initialize(IAPBundleInfo bundleInfo, UIPackPopup popup, int bundleIndex)
    {
        base.Initialize(bundleInfo, popup, bundleIndex);
        lockIcon?.SetActive(IsLocked);
        buyButton.interactable = !IsClaimed && !IsLocked;
        if (IsClaimed)
            priceText.SetKey("claimed");
    }

    public override void OnBuy()
    {
        if (IsLocked)
            UIManager.Instance.NotifyContent("Buy the first bundle to unlock the others");
        else if (!IsClaimed)
            popup.Take(bundleIndex, ((UIBonusPack)popup).ComeBack);
    }
}

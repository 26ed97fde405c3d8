namespace Nookery.Game;

/// <summary>Shows a package's bundles side by side, of which the player may buy one.</summary>
public sealed class UITeamGiftPopup : UIPackPopup
{
    public UITeamGiftBundle[] bundleItems = [];

    public override int? Slots => bundleItems.Length;

    protected override CountdownStyle TimeStyle => CountdownStyle.Days;

    public override void Setup(IAPPackageInfo packageInfo, int tier)
    {
        base.Setup(packageInfo, tier);
        Fill(bundleItems);
        Showing.LogShow(packageInfo);
    }

    public override bool CanClaim(IAPPackageInfo info, int index) => true;
}

/// <summary>One bundle of a <see cref="UITeamGiftPopup"/>.</summary>
public sealed class UITeamGiftBundle : BundleSlot;

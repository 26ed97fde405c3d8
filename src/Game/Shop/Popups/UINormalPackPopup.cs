namespace Nookery.Game;

/// <summary>Sells the one bundle of a package that suits the player's spend tier.</summary>
public class UINormalPackPopup : UIPackPopup
{
    public UIIAPBundlePack bundlePack;

    protected override CountdownStyle TimeStyle => CountdownStyle.Popup;

    public override void Setup(IAPPackageInfo packageInfo, int tier)
    {
        base.Setup(packageInfo, tier);
        bundlePack.Showing = Showing;
        bundlePack.Initialize(packageInfo, tier);
        bundlePack.LogShow();
        if (Expiry < ShopTime.Now)
            OnTimeUp();
    }

    protected override void OnTimeUp()
    {
        Packs.DeactivePack(packageInfo.packType);
        Hide();
    }
}

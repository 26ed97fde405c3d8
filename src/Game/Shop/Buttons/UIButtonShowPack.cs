namespace Nookery.Game;

/// <summary>A button that opens the card of a promo pack, and shows while that is worth offering.</summary>
public sealed class UIButtonShowPack : Component
{
    public Button button;
    public PackType packType;

    protected override void OnCreated() =>
        button.onClick.Add(() => IAPManager.Instance.TryShowPromo(packType, IAP_ShowPosition.home_popup, IAP_ShowAction.click_button));

    public void Refresh() => Object.SetActive(IAPManager.Instance.IsOnOffer(packType));
}

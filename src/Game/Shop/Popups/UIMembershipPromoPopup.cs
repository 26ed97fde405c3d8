/*
 * Runs the popup that lists subscription cards beside a button leading to a further pack.
 * Initialize wires the buttons and hands the popup to each card; Show then starts the cards'
 * unfolding and reads their state through Reload, which OnFrame repeats when the shop files'
 * revision has moved. A card's press comes back through BuyPack, which books the purchase once the
 * store reports success.
 */
namespace Nookery.Game;

/// <summary>Sells the memberships, and leads to the week without ads.</summary>
public sealed class UIMembershipPromoPopup : PopupUI
{
    public Button closeButton;
    public UIMembershipPack[] membershipPacks = [];
    public Button subPackButton;
    public Button policyButton;
    public Button termsOfUseButton;

    int seenRevision;

    protected override void OnFrame()
    {
        if (seenRevision != ShopFiles.Revision)
            Reload();
    }

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(closeButton, Dismiss);
        Bind(subPackButton, ShowSubPack);
        PolicyButtons.Bind(policyButton, termsOfUseButton);
        foreach (var card in membershipPacks)
        {
            card.Initialize(this);
            Bind(card.buyButton, card.OnBuy);
        }
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        AdsHelper.Instance.hideBanner();
        foreach (var (index, card) in membershipPacks.Index())
            card.Animate(index);
        Reload();
    }

    public override void Hide()
    {
        base.Hide();
        GameManager.Instance.ShowBanner("menu", 0);
    }

    public void Reload()
    {
        // Noted on each reload, so OnFrame reloads once per change instead of in every frame.
        seenRevision = ShopFiles.Revision;
        Array.ForEach(membershipPacks, card => card.UpdateUI());
        subPackButton.Object.SetActive(IAPManager.Instance.IsOnOffer(PackType.SubPack));
    }

    public void BuyPack(PackType packType)
    {
        // Leaves before the store is asked when the subscription already runs or the pack has no
        // promo data to book it against.
        if (GameManager.Instance.IsSubPackActivated(packType) || IAPManager.Instance.GetPromoData(packType) is not { } pack)
            return;

        InappHelper.Instance.BuySubscription(IAPManager.skuConfig(pack.FirstSku), "popup", outcome =>
        {
            if (outcome.Succeeded)
                IAPManager.Instance.PurchasePromo(pack, 0, pack.FirstSku, IAP_ShowType.pack, IAP_ShowPosition.home_popup);
        });
    }

    static void ShowSubPack()
    {
        TapSound.Play();
        IAPManager.Instance.TryShowPromo(PackType.SubPack, IAP_ShowPosition.home_popup, IAP_ShowAction.click_button);
    }
}

namespace Nookery.Game;

/// <summary>The card of one membership: its price, or that it is running.</summary>
public sealed class UIMembershipPack : Component
{
    const float FoldedHeight = 150;

    public Button buyButton;
    public Text priceText;
    public PackType packType;

    /// <summary>The card's frame, which unfolds to the size of <see cref="refParent"/>.</summary>
    public CanvasRect holder;

    public CanvasRect refParent;
    public SceneObject? activatedMark;

    UIMembershipPromoPopup membershipPromoPopup;
    string sku = "";

    public bool isActivated { get; private set; }

    /// <summary>A card whose pack is not listed, or has no product, is hidden.</summary>
    public void Initialize(UIMembershipPromoPopup membershipPromoPopup)
    {
        this.membershipPromoPopup = membershipPromoPopup;
        sku = IAPManager.Instance.GetPromoData(packType)?.FirstSku ?? "";
        Object.SetActive(InappHelper.Instance.IsContain(IAPManager.skuConfig(sku)));
    }

    public void Animate(int index)
    {
        LogTracker.IAPShow(IAP_ShowType.pack, IAP_ShowPosition.home_popup, IAP_ShowAction.click_button, sku);
        holder.size = holder.size with { Y = FoldedHeight };
        holder.ResizeTo(refParent.Extent, 0.5f).After((index + 1) * 0.2f).Eased(Ease.OutSine);
    }

    public void UpdateUI()
    {
        isActivated = GameManager.Instance.IsSubPackActivated(packType);
        activatedMark?.SetActive(isActivated);
        if (isActivated)
            priceText.SetKey("club_activated");
        else
            StorePrice.Show(priceText, IAPManager.skuConfig(sku));
    }

    public void OnBuy()
    {
        if (isActivated)
            return;

        TapSound.Play();
        LogTracker.IAPClick(IAP_ShowType.pack, IAP_ShowPosition.home_popup, sku);
        membershipPromoPopup.BuyPack(packType);
    }
}

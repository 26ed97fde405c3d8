/*
 * Fills a carousel with packages. The base class calls MakeCard for each configured entry, and a
 * package that is not on offer gives no page.
 */
namespace Nookery.Game;

/// <summary>The carousel of packages.</summary>
public sealed class IAPMiniPack : PackCarousel
{
    public IAP_ShowPosition showPosition;
    public IAP_ShowType showType = IAP_ShowType.pack;

    public void Initialize() => Initialize(showPosition, IAP_ShowAction.auto_show);

    protected override ICarouselCard? MakeCard(UIShopPopup.BundlePackInfo entry)
    {
        if (!IAPManager.Instance.IsOnOffer(entry.packName))
            return null;

        var card = packTemplate.Spawn<UIIAPBundlePack>(packHolder);
        card.Initialize(IAPManager.Instance.GetIAPPackageInfo(entry.packName), 0);
        // Must be set before the base jumps to a page, for LogShow and BuyPack report through it.
        card.Showing = new(IAP_ShowAction.auto_show, showPosition, showType);
        card.SetBackGround(entry.backGround, entry.colorText, entry.btnBackGround, entry.itemHolderBackground, entry.itemloopHolder);
        return card;
    }
}

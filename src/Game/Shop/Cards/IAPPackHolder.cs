/*
 * Fills a carousel with promo cards; an entry whose pack is inactive yields null and no page.
 */
namespace Nookery.Game;

/// <summary>The carousel of promo packs.</summary>
public sealed class IAPPackHolder : PackCarousel
{
    protected override ICarouselCard? MakeCard(UIShopPopup.BundlePackInfo entry) =>
        IAPManager.Instance.IsActive(entry.packType) ? entry.MakeCard(packTemplate, packHolder, where, IAP_ShowType.pack) : null;
}

namespace Nookery.Game;

/// <summary>The layout that the popups which sell something have in common.</summary>
static class OfferButtons
{
    /// <summary>The coin button stands alone in the middle, or beside the one that pays with an ad.</summary>
    public static void Arrange(Button coins, Button free, bool isFreeToo)
    {
        PlaceAt(coins, isFreeToo ? -200 : 0);
        PlaceAt(free, 200);
        free.Object.SetActive(isFreeToo);
    }

    public static void PlaceAt(Button button, float x)
    {
        if (button.Object.Rect is { } rect)
            rect.position = rect.position with { X = x };
    }

    /// <summary>Lifts a panel while packs are offered beside it.</summary>
    public static void MakeRoom(CanvasRect? panel, IAPPackHolder packs) => panel?.position = new(0, packs.isActive ? 350 : 100);
}

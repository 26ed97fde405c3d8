namespace Nookery.Game;

/// <summary>Sells the weekend deal at the step of its ladder, in that step's look.</summary>
public sealed class UIWeekendDealPopup : UINormalPackPopup
{
    public Image titleImg;
    public Image popupImg;
    public Image decorImg;

    /// <summary>One for each step; the last serves all further ones.</summary>
    public UIComponentRef[] uiComponentRefs;

    public override void Setup(IAPPackageInfo packageInfo, int tier)
    {
        tier = WeekendPackManager.Instance.GetCurrentTier();
        base.Setup(packageInfo, tier);
        var look = uiComponentRefs[Math.Clamp(tier, 0, uiComponentRefs.Length - 1)];
        (titleImg.sprite, popupImg.sprite, decorImg.sprite) = (look.titleSprite, look.popupSprite, look.decorSprite);
        titleText?.outlineColor = look.outlineColor;
        titleText?.shadowColor = look.shadowColor;
    }

    /// <summary>The look of one step.</summary>
    public sealed class UIComponentRef
    {
        public Sprite titleSprite, popupSprite, decorSprite;
        public Color outlineColor, shadowColor;
    }
}

namespace Nookery.Game;

/// <summary>The home screen's button of whichever offer has been drawn from the pool.</summary>
public sealed class UI1GetNPackBtn : UIMenuPackButton
{
    public Image iconImg;
    public IconPack[] iconPacks = [];

    static OfferPoolManager Pool => OfferPoolManager.Instance;

    public override void CheckActive()
    {
        if (!Pool.HasActiveRandomOffer)
        {
            SetActiveObj(false);
            return;
        }

        packType = Pool.CurrentRandomOffer;
        base.CheckActive();
    }

    public override void UpdateUI()
    {
        if (Pool.HasActiveRandomOffer && initialized && GetSpriteIcon(packType) is { } icon)
            iconImg.sprite = icon;
        else
            SetActiveObj(false);
    }

    public Sprite? GetSpriteIcon(EPackName name) => Array.Find(iconPacks, icon => icon.packName == name)?.spriteIcon;

    /// <summary>The picture of one offer of the pool.</summary>
    public sealed class IconPack
    {
        public EPackName packName;
        public Sprite spriteIcon;
    }
}

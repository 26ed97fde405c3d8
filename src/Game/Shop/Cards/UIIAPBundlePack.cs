namespace Nookery.Game;

/// <summary>A package's card that can be dressed in another's colours, and be a page of a carousel.</summary>
public class UIIAPBundlePack : UIPackDisplay, ICarouselCard
{
    public Image? backgroundImage;
    public Image? itemHolderBackGround;
    public Image[] itemLoopHolderImages = [];
    public Image? btnBgImg;

    /// <summary>The words whose outline and shadow take the card's colour.</summary>
    public Text? outline;

    public virtual bool CheckActive(IAP_ShowPosition where)
    {
        Showing = new(IAP_ShowAction.auto_show, where, IAP_ShowType.pack);
        return true;
    }

    /// <summary>A sprite that is left out stays as the template has it, but for the loops, which are then hidden.</summary>
    public void SetBackGround(Sprite? sprite, Color textColor, Sprite? btnBackGround, Sprite? itemHolderBackground, Sprite? itemloopHolder)
    {
        backgroundImage?.sprite = sprite ?? backgroundImage.sprite;
        itemHolderBackGround?.sprite = itemHolderBackground ?? itemHolderBackGround.sprite;
        btnBgImg?.sprite = btnBackGround ?? btnBgImg.sprite;
        outline?.outlineColor = textColor;
        outline?.shadowColor = textColor;
        foreach (var loop in itemLoopHolderImages)
            (loop.sprite, loop.Enabled) = (itemloopHolder, itemloopHolder is not null);
    }

    void ICarouselCard.LogShow(IAP_ShowAction action) => LogShow();
}

/// <summary>A package's card that stands in a carousel's template and knows its package by itself.</summary>
public class UIIAPStandalonePack : UIIAPBundlePack
{
    public EPackName packType;

    public override bool CheckActive(IAP_ShowPosition where)
    {
        Initialize(IAPManager.Instance.GetIAPPackageInfo(packType), 0);
        return base.CheckActive(where) && IsActive;
    }
}

/// <summary>The larger of the cards that know their package.</summary>
public sealed class UIBattlePassMiniPack : UIIAPStandalonePack;

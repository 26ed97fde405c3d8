namespace Nookery.Game;

/// <summary>The card of a bundle, in the shop or a carousel. It lays the gifts out by their number.</summary>
public class UIBundlePack : BasePack, ICarouselCard
{
    const int RewardsInOneRow = 4;

    public ResUI? bigRes;

    /// <summary>For exactly two gifts.</summary>
    public ListResUI? resHolder0;

    /// <summary>Beside the big slot: for one row of gifts, and for more.</summary>
    public ListResUI? resHolder1;

    public ShopListResUI? resHolder2;

    /// <summary>For all gifts, with <see cref="isNoBigRes"/>.</summary>
    public ListResUI? resHolder3;

    public Image? imgBackground;

    /// <summary>The words whose outline and shadow take the card's colour.</summary>
    public Text[] listBetterOutLine = [];

    public bool isNoBigRes;

    public PackType PackType => type;

    public virtual bool IsActive => iapManager.IsActive(type);

    public virtual bool CheckActive(IAP_ShowPosition where) => true;

    public void SetBackground(Sprite? sprite, Color color)
    {
        imgBackground?.sprite = sprite;
        foreach (var words in listBetterOutLine)
            (words.outlineColor, words.shadowColor) = (color, color with { A = 0.2f });
    }

    public override void ReInitialize()
    {
        base.ReInitialize();
        if (data is null)
            return;

        LayOut(Gifts);
        Show();
    }

    public override void Hide() => Object.SetActive(IsActive);

    public override void OnBuySuccess(int index, string sku)
    {
        base.OnBuySuccess(index, sku);
        Observer.Notify(ObserverName.purchase_success_shop_pack, null);
    }

    void LayOut(DataResource[] gifts)
    {
        if (gifts.Length == 2)
        {
            resHolder0?.Init(Array.ConvertAll(gifts, PAX.Pictured));
        }
        else if (bigRes is null || isNoBigRes || gifts is not [var first, .. var others])
        {
            (bigRes is null ? resHolder1 : resHolder3)?.Init(gifts);
        }
        else
        {
            bigRes.Init(PAX.Pictured(first), null);
            (others.Length > RewardsInOneRow ? resHolder2 : (ResourceList?)resHolder1)?.Init(others);
        }
    }
}

/// <summary>A bundle's card that stands in a carousel's template and knows its pack by itself.</summary>
public sealed class UIStandalonePack : UIBundlePack
{
    public PackType pack;

    public override bool CheckActive(IAP_ShowPosition where)
    {
        Initialize(IAPManager.Instance, pack, where, IAP_ShowType.pack);
        return IsActive;
    }
}

namespace Nookery.Game;

/// <summary>The popup of a promo pack with its first gift in a big slot and the others in a list.</summary>
public abstract class PromoCard : BasePack
{
    public ResUI bigRes;
    public ResourceList? resHolder;

    public override void ReInitialize()
    {
        base.ReInitialize();
        if (Gifts is not [var first, .. var others])
            return;

        bigRes.Init(PAX.Pictured(first), null);
        resHolder?.Init(others);
    }
}

/// <summary>The first pack that a new player is offered.</summary>
public sealed class UIStarterPackPopup : PromoCard;

/// <summary>The second of the packs that are offered once.</summary>
public sealed class UISpecialPackPopup : PromoCard;

/// <summary>The last of the packs that are offered once.</summary>
public sealed class UILovelyPackPopup : PromoCard;

/// <summary>The removal of ads, with its coins.</summary>
public sealed class UIRemoveAdsPopup : PromoCard;

/// <summary>The removal of ads together with coins and boosters.</summary>
public sealed class UIRemoveAdsPack : PromoCard;

/// <summary>A subscription to a time without ads, with the ways to its terms.</summary>
public sealed class SubPack : PromoCard
{
    public Button btnPolicy;
    public Button btnTermOfUs;

    protected override void Setup()
    {
        base.Setup();
        PolicyButtons.Bind(btnPolicy, btnTermOfUs);
    }
}

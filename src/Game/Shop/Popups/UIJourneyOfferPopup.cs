namespace Nookery.Game;

/// <summary>Sells a ticket with which finished missions can be claimed; they pay by the spend tier in which it was bought.</summary>
public sealed class UIJourneyOfferPopup : UIPackPopup
{
    public Template rowTemplate;
    public SceneObject content;
    public Button buyButton;
    public Text priceText;
    public Text pitchText;

    /// <summary>What the ticket itself brings.</summary>
    public UIListItemDisplay? rewardDisplay;

    /// <summary>Shows in place of the rows when all are claimed.</summary>
    public SceneObject? allClaimed;

    int spendTier;

    /// <summary>The bundle that was bought, or that would be.</summary>
    public int Tier => Math.Clamp(IsUnlocked() && State.bundleIndexPurchased is [.., var bought] ? bought : spendTier,
        0, Math.Max(0, packageInfo.bundles.Length - 1));

    protected override CountdownStyle TimeStyle => CountdownStyle.LooseHours;

    static OfferMissionManager Missions => OfferMissionManager.Instance;

    IAPBundleInfo Ticket => packageInfo.bundles.ElementAtOrDefault(Tier) ?? new();

    public override void Setup(IAPPackageInfo packageInfo, int tier)
    {
        base.Setup(packageInfo, tier);
        spendTier = tier;
        buyButton.onClick.Set(BuyPack);
        RefreshUI();
    }

    // Sold out, it would close before its missions can be claimed.
    public override int StockOf(IAPPackageInfo info) => 0;

    public bool IsUnlocked() => State.countPurchase > 0;

    public void RefreshUI()
    {
        rewardDisplay?.Setup(Ticket.rewards);
        rewardDisplay?.Object.SetActive(!IsUnlocked());
        buyButton.interactable = !IsUnlocked();
        pitchText.SetKey(IsUnlocked() ? "pack_journey_bought" : "pack_journey_pitch");
        if (IsUnlocked())
            priceText.SetKey("shop_unlocked");
        else
            StorePrice.Show(priceText, Ticket.id);

        content.DestroyChildren();
        Missions.ActiveOffer(packageInfo.packType);
        foreach (var (index, tier) in Missions.GetPackConfig(packageInfo.packType).tiers.Index())
        {
            var progress = Missions.GetPackData(packageInfo.packType)?.GetTierData(index);
            foreach (var config in tier.missions)
            {
                if (progress?.GetMissionData(config.id) is { isClaimed: false } mission)
                    rowTemplate.Spawn<UIJMission>(content).Setup(this, mission, config, index);
            }
        }

        allClaimed?.SetActive(content.Children.Count == 0);
    }

    public void BuyPack()
    {
        if (!isShowing || IsUnlocked() || Ticket.IsFree)
            return;

        TapSound.Play();
        Showing.Buy(packageInfo, Ticket, Tier, "JourneyOffer");
    }

    public void ClaimReward(int tierIndex, OfferMissionData missionData)
    {
        if (!isShowing)
            return;

        Missions.ClaimReward(packageInfo.packType, tierIndex, missionData.id, Tier);
        RefreshUI();
    }

    protected override void OnBuyPack(IAPPackageInfo info, IAPBundleInfo bundle) => RefreshUI();

    // The popup stays, but a ticket for a journey that is over would buy nothing.
    protected override void OnTimeUp() => buyButton.interactable = false;
}

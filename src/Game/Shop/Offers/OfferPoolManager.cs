/*
 * Runs at most one drawn offer at a time, with CheckOffersRotation as the step that moves it on:
 * it starts the new day's count, ends an offer that is no longer active and draws another.
 * IAPManager holds the package's own status, while State holds which offer was drawn, the cooldown
 * ends and the day's draws. A complete purchase arrives by event and ends the offer outside that
 * step. Creation only subscribes to the event, so LoadData must be called before saved state
 * counts.
 */
namespace Nookery.Game;

/// <summary>Keeps one offer alive that is drawn by chance, and lets each rest after it has expired or been bought out.</summary>
public sealed class OfferPoolManager : Singleton<OfferPoolManager>
{
    public const string FileName = "offer_sys_data";

    public RandomOfferConfig? randomConfig;

    /// <summary>When not empty, the candidates in place of the record's.</summary>
    public List<RandomOfferEntry> remoteEntries = [];

    public int maxDailyRandomOffers = 2;

    OfferPoolData data = new();

    public static event Action<EPackName>? OnRandomOfferActivated;

    public bool HasActiveRandomOffer => State.hasActiveOffer;

    public EPackName CurrentRandomOffer => State.currentOffer;

    /// <summary>
    /// Counts draws, not purchases: at a maximum of 2, the third draw of a day is refused.
    /// </summary>
    public bool HasReachedDailyLimit => State.dailyActivationCount >= maxDailyRandomOffers;

    /// <summary>
    /// Empty when neither source has candidates, and then CheckOffersRotation does nothing at all.
    /// </summary>
    public IReadOnlyList<RandomOfferEntry> Entries => remoteEntries.Count > 0 ? remoteEntries : randomConfig?.entries ?? [];

    RandomOfferSaveData State => data.randomData;

    static IAPManager Packs => IAPManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        IAPManager.OnPackagePurchased += HandlePackagePurchased;
    }

    protected override void OnDestroyed() => IAPManager.OnPackagePurchased -= HandlePackagePurchased;

    public void LoadData() => data = ShopFiles.Load<OfferPoolData>(FileName) ?? new();

    public void SaveData() => ShopFiles.Save(FileName, data);

    public void AddToPool(EPackName packType, long deactiveTime)
    {
        // A package that is already listed keeps its first time. Draws go by Entries and the
        // cooldowns, not by this list.
        if (data.listOffer.Exists(entry => entry.packType == packType))
            return;

        data.listOffer.Add(new(packType, deactiveTime));
        SaveData();
    }

    public void RemoveFromPool(EPackName packType)
    {
        data.listOffer.RemoveAll(entry => entry.packType == packType);
        SaveData();
    }

    public RandomOfferEntry? FindEntry(EPackName pack) => Entries.FirstOrDefault(entry => entry.packType == pack);

    public bool IsPackInCooldown(EPackName pack) => GetRemainingCooldown(pack) > TimeSpan.Zero;

    public TimeSpan GetRemainingCooldown(EPackName pack)
    {
        var rules = FindEntry(pack) ?? new();
        var expired = LeftOf(State.expireCooldowns, rules.expireCooldownSeconds);
        var bought = LeftOf(State.purchaseCooldowns, rules.purchaseCooldownSeconds);
        // The longer rest wins and the result is never negative: 30 minutes left after expiry and
        // a purchase rest that ended 10 minutes ago give 30 minutes.
        return new[] { expired, bought, TimeSpan.Zero }.Max();

        // The callback stores the end it is handed and saves, so merely reading a cooldown can
        // write the file.
        TimeSpan LeftOf(Dictionary<EPackName, long> ends, int seconds) =>
            TimeHelper.EndOf(ends.GetValueOrDefault(pack), TimeSpan.FromSeconds(seconds), end =>
            {
                ends[pack] = end;
                SaveData();
            }) - TimeHelper.Now;
    }

    /// <summary>
    /// Zero as soon as one entry is rested, and also when there are no entries.
    /// </summary>
    public TimeSpan GetShortestCooldown() => Entries.Select(entry => GetRemainingCooldown(entry.packType)).DefaultIfEmpty().Min();

    /// <summary>Ends the running offer if it is over, and then, where that is allowed, draws the next.</summary>
    public void CheckOffersRotation(bool canActivateNew)
    {
        if (Entries.Count == 0)
            return;

        // Only a later date starts a new count, so setting the clock back does not give the draws
        // back.
        if (ShopTime.Now.Date > ShopTime.ToDate(State.lastActivationDateBin).Date)
        {
            (State.dailyActivationCount, State.lastActivationDateBin) = (0, ShopTime.StampOfToday);
            SaveData();
        }

        // A running offer that is still active stops everything here; one that has just ended lets
        // the same call go on to draw the next.
        if (HasActiveRandomOffer && !TryEndOffer())
            return;

        if (!canActivateNew || Entries.FirstOrDefault(entry => !IsPackInCooldown(entry.packType)) is not { } rested)
            return;

        // An offer that was bought out keeps its state until its rest is over.
        if (Packs.GetPackageData(rested.packType) is not { status: EPackStatus.Inactive, countPurchase: 0 })
            Packs.ResetPackageData(rested.packType);
        // Checked only after the reset above, so a rested package is put back in order even on a
        // day with no draws left.
        if (!HasReachedDailyLimit)
            TryActivateRandomOffer();
    }

    bool TryEndOffer()
    {
        var status = Packs.GetPackStatus(CurrentRandomOffer);
        if (status == EPackStatus.Active)
            return false;

        // Only expiry starts a rest here; the rest after a purchase was already set by
        // HandlePackagePurchased. With 3600 seconds, the package may be drawn again an hour from
        // now.
        if (status == EPackStatus.Expired && FindEntry(CurrentRandomOffer) is { } entry)
            State.expireCooldowns[entry.packType] = ShopTime.StampIn(TimeSpan.FromSeconds(entry.expireCooldownSeconds));

        State.hasActiveOffer = false;
        SaveData();
        // CurrentRandomOffer still names the ended package, since lowering the flag leaves
        // currentOffer as it was.
        Packs.ResetPackageData(CurrentRandomOffer);
        return true;
    }

    void TryActivateRandomOffer()
    {
        var tier = Packs.GetTierSpend();
        // A tierRequire of -1 fits every player; otherwise it must equal the spend tier, so a
        // player in tier 2 gets entries marked -1 or 2, but not 1.
        var eligible = Entries.Where(entry => !IsPackInCooldown(entry.packType) && (entry.tierRequire == -1 || entry.tierRequire == tier) &&
            Packs.GetIAPPackageInfo(entry.packType).CanActive()).ToList();
        if (eligible.Count == 0)
            return;

        // Weight ranks the entries and does not set their odds: with weights 5, 5 and 1, the draw
        // is between the first two, and the third has a chance only when both are ineligible.
        var heaviest = eligible.Max(entry => entry.weight);
        var drawn = Dice.Pick(eligible.FindAll(entry => entry.weight == heaviest)).packType;

        // What was bought of it the last time must not count as claimed.
        Packs.ResetPackageData(drawn);
        Packs.ActivePack(drawn);
        (State.hasActiveOffer, State.currentOffer) = (true, drawn);
        State.dailyActivationCount++;
        SaveData();
        // Raised last, so listeners find the new offer active, counted and saved.
        OnRandomOfferActivated?.Invoke(drawn);
    }

    void HandlePackagePurchased(IAPPackageInfo info, IAPBundleInfo bundle)
    {
        // Buying some of the bundles leaves the offer running; only the purchase that completes
        // them ends it and starts the rest.
        if (!HasActiveRandomOffer || info.packType != CurrentRandomOffer || !Packs.IsBuyAllBundles(info.packType))
            return;

        if (FindEntry(info.packType) is { } entry)
            State.purchaseCooldowns[entry.packType] = ShopTime.StampIn(TimeSpan.FromSeconds(entry.purchaseCooldownSeconds));

        // The package itself is not reset here, so it goes on showing as bought until
        // CheckOffersRotation finds it rested.
        State.hasActiveOffer = false;
        SaveData();
    }
}

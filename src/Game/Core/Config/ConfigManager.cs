/*
 * Turns the texts in prefs into records and keeps the saved state of the rewarded ad offers.
 * OnCreated loads that state, subscribes to new configuration and to purchases, and then reads
 * everything once. Each later arrival of configuration runs OnGetConfigComplete again, which
 * replaces the records, fits the offers' states to the new rules and saves them. A purchase moves
 * each state's nextTimeActive, and IsEnableAdReward weighs state and rule together.
 */
using System.Globalization;
using R3;

namespace Nookery.Game;

/// <summary>
/// The game's tunable values, read from prefs over built-in defaults, and again whenever remote configuration has arrived.
/// </summary>
public partial class ConfigManager : Singleton<ConfigManager>, IConfigIAPController
{
    const string PlacementsFile = "listplacementdata.x";
    /// <summary>
    /// About 114 years: a cap that keeps a huge number of hours in the configuration from
    /// overflowing the date to which it is added.
    /// </summary>
    const int LongestSwitchOffHours = 1_000_000;

    public DB_PackConfigSO? db_packConfig;

    /// <summary>The JSON text of the built-in <see cref="ConfigLevelInfo"/>.</summary>
    public TextAsset? levelInfo;

    public ConfigAdReward configAdReward = new();

    GameConfig gameConfig = new();
    ConfigLevelInfo? levelTuning;
    LevelBundleConfig bundleConfig = new();
    /// <summary>
    /// The states as they are saved, matched to their rules by placement name.
    /// </summary>
    List<AdRewardPlacementData> placements = [];
    IDisposable? purchases;

    /// <summary>Up to this reached level, an idle player is shown what to do next.</summary>
    public static int LevelActiveHintTut { get; private set; }

    /// <summary>The idle seconds before that.</summary>
    public static int TimeStartHintTut { get; private set; }

    public ConfigLevelOrder? levelOrder { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Has to come before OnGetConfigComplete, which saves the list: run on an empty one, it
        // would wipe the saved switch-off times. Null entries in the file are dropped.
        placements = SaveSystem.LoadRecord<List<AdRewardPlacementData?>>(PlacementsFile)?.OfType<AdRewardPlacementData>().ToList() ?? [];
        FIRParserOtherConfig.OnGetConfigComplete += OnGetConfigComplete;

        // The first value is only what the observable held already, not a purchase.
        purchases = Observer.GetObservable(ObserverName.purchase_success, 0).Skip(1).Subscribe(_ => OnPurchaseSuccess());
        // Called directly, so that there are values before remote configuration arrives, or if it
        // never does.
        OnGetConfigComplete();
    }

    protected override void OnDestroyed()
    {
        // The event is static: a handler left on it would keep this manager alive and still
        // rewriting the placements file.
        FIRParserOtherConfig.OnGetConfigComplete -= OnGetConfigComplete;
        purchases?.Dispose();
    }

    public void OnGetConfigComplete()
    {
        // Without a usable text this goes back to the built-in defaults, unlike the records below,
        // which keep what they held before.
        gameConfig = Json.ReadOrWarn<GameConfig>(CF_Game, "cf_game_params") ?? new();
        (LevelActiveHintTut, TimeStartHintTut) = ReadHintIndicator();
        // Tried in turn: the remote order, the one already held, then the built-in CSV, which is
        // therefore loaded only while nothing is held.
        levelOrder = Json.ReadOrWarn<ConfigLevelOrder>(CF_LevelOrder, "cf_level_order") ?? levelOrder
            ?? new() { levelOrders = [.. CsvReader.Load<LevelOrder>("CSV/DefaultLevelOrder") ?? []] };
        levelTuning = Json.ReadOrWarn<ConfigLevelInfo>(CF_LevelInfo, "cf_level_info") ?? levelTuning
            ?? Json.ReadOrWarn<ConfigLevelInfo>(levelInfo?.Text, nameof(levelInfo));
        bundleConfig = Json.ReadOrWarn<LevelBundleConfig>(CF_LevelBundle, "cf_bundle_level") ?? bundleConfig;
        configAdReward = Json.ReadOrWarn<ConfigAdReward>(CF_RewardAds, "cf_adreward_sys") ?? configAdReward;

        // Needs the new configAdReward, so it follows that assignment, and the save follows it to
        // store the aligned states.
        AlignPlacements();
        SaveSystem.SaveRecord(PlacementsFile, placements);
    }

    /// <summary>Switches each rewarded offer off for its hours.</summary>
    public void OnPurchaseSuccess()
    {
        // Counted from now, not from the end of a time still running: with 24 hours in the rule
        // and 5 left, the offer is off for 24, not 29.
        foreach (var state in placements)
            state.nextTimeActive = (TimeHelper.Now + SwitchOffTime(state.placement)).Ticks;

        SaveSystem.SaveRecord(PlacementsFile, placements);
    }

    /// <summary>
    /// An offer without a state counts as enabled. A level of 30 switches it off from reached level
    /// 30 on, and a level of 0 or less is skipped by the first test.
    /// </summary>
    public bool IsEnableAdReward(string placement) => !placements.Exists(state => state.placement == placement &&
        (state.level > 0 && DataManager.Level >= state.level ||
            TimeHelper.EndOf(state.nextTimeActive, SwitchOffTime(placement)) > TimeHelper.Now));

    /// <summary>An empty rule for a placement that has none.</summary>
    public AdsRewardPlacementInfo GetAdsRewardPlacementInfo(string placement) => RuleOf(placement) ?? new();

    public LevelInfo? GetLevelInfo(int id) => levelTuning?.levelInfos.Find(level => level.id == id);

    public LevelBundle? GetLevelBundle(int id) => bundleConfig.levelBundles.Find(bundle => bundle.ID == id);

    /// <summary>The zones of drop distance for a difficulty; empty for one that has none.</summary>
    public string GetMaxSpaceConfig(int diffLevel) => CF_MaxSpaceForLevel.Split('|').ElementAtOrDefault(diffLevel) ?? "";

    /// <summary>
    /// Parsed anew at each call, so a caller that needs several values should keep the record.
    /// </summary>
    public StarlightJarConfig GetStarlightJarConfig() =>
        Json.ReadOrWarn<StarlightJarConfig>(CF_Star_light_jar, "cf_star_light_jar") ?? new();

    public ConfigWatchAds GetWatchAdsConfig() => Json.ReadOrWarn<ConfigWatchAds>(CF_WatchAds, "cf_watch_ads") ?? new();

    public virtual DB_PackConfig? GetPackConfig(PackType packType) => db_packConfig?.data.FirstOrDefault(pack => pack.type == packType);

    public void LogAdRewardConfig() => Log.Info(Json.Write(configAdReward));

    public void LogGameConfig() => Log.Info(Json.Write(gameConfig));

    /// <summary>
    /// Reads "4|10" as level 4 and 10 seconds and ignores further parts. A missing or unreadable
    /// number discards both values, not just the bad one.
    /// </summary>
    static (int Level, int Seconds) ReadHintIndicator()
    {
        if (CF_HintIndicatorSys.Split('|') is [var first, var second, ..] &&
            int.TryParse(first, CultureInfo.InvariantCulture, out var level) &&
            int.TryParse(second, CultureInfo.InvariantCulture, out var seconds))
            return (level, seconds);

        Log.Warning("[ConfigManager] cf_hint_indicator_system is ignored: expected two numbers with a | between them.");
        return (4, 10);
    }

    /// <summary>
    /// Negative hours count as 0, and so does a placement without a rule, through the empty rule
    /// that it is given.
    /// </summary>
    TimeSpan SwitchOffTime(string placement) =>
        TimeSpan.FromHours(Math.Clamp(GetAdsRewardPlacementInfo(placement).deactiveTimeAfterIAP, 0, LongestSwitchOffHours));

    AdsRewardPlacementInfo? RuleOf(string placement) => configAdReward.placementInfos.Find(rule => rule.placement == placement);

    // The longer of the two lists leads. No state is ever removed.
    void AlignPlacements()
    {
        // With two rules and three states, a state whose rule is gone is set back to level 0 and
        // time 0, while the others take their rule's level and keep their time. Equal counts go to
        // the loop below, which leaves states without a rule untouched.
        if (configAdReward.placementInfos.Count < placements.Count)
        {
            foreach (var state in placements)
                (state.level, state.nextTimeActive) = RuleOf(state.placement) is { } rule ? (rule.level, state.nextTimeActive) : (0, 0);
            return;
        }

        foreach (var rule in configAdReward.placementInfos)
        {
            // Adding is possible here because the loop runs over the rules, not over placements. A
            // new state starts with time 0, and a known one keeps its time.
            if (placements.Find(state => state.placement == rule.placement) is not { } known)
                placements.Add(known = new() { placement = rule.placement });
            known.level = rule.level;
        }
    }
}

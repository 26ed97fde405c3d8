using System.Text.Json;

namespace Nookery.Game;

// From the rules to what is in force: the usable orders, the special windows, the places' rules and the player's campaign.
public partial class AdsHelper
{
    const string PlacementRulesKey = "cf_ads_placement";
    const string EcpmKey = "fbntfull_ecpm_curr";

    Dictionary<string, AdCfPlacement> configuredPlaces = [];

    // The rules that requests have brought along for places without one.
    readonly Dictionary<string, AdCfPlacement> listAdCf = [];
    (int Start, int End) specialWindow;
    bool isApplySpec;
    float FbntFullECPMAverage;
    int FbntFullECPMCountAverage;

    /// <summary>The rules of campaigns, by their selectors, for when the player's own is reported.</summary>
    public OrderedDictionary<string, ObjectAdsCf>? dicRegionWait4Campain { get; set; }

    public string? currSegmentUser { get; private set; }

    /// <summary>The milliseconds between two interstitials, unless a condition or the place says otherwise.</summary>
    public int fullDeltalTimeCurr { get; private set; }

    public List<AdsBase> listStepShowNative { get; } = [];

    /// <summary>What AdMob's last native full-screen ad has earned, in millionths of a dollar.</summary>
    public int FbntFullECPMCurr => Prefs.GetInt(EcpmKey);

    public float FbntFullECPMdefault { get; set; } = 0.8f;

    /// <summary>Stores the rules as they now stand and puts them in force.</summary>
    /// <param name="iSFromFir">They come from the configuration, so the adapters look at their units again.</param>
    public void configWithRegion(bool iSFromFir)
    {
        FIRhelper.BeneathTest(currConfig.saveAllConfig);
        checkSpecialCon(true);
        BuildOrders();

        initECPMFloorAdMobMy(iSFromFir);
        initECPMFloorMax(iSFromFir);
        initECPMFloorFb(iSFromFir);
        initECPMFloorMytarget();

        SettleBanners();
        PlanEarlyLoad();
        if (iSFromFir)
            Later(1, () => GameHelper.Current?.configAppOpenAd(currConfig.OpenAdTimeBg));
    }

    public void initECPMFloorAdMobMy(bool iSFromFir) => RenewUnits(iSFromFir, adsAdmobMy);

    public void initECPMFloorMax(bool iSFromFir) => RenewUnits(iSFromFir, adsApplovinMax, adsApplovinMaxMy);

    public void initECPMFloorFb(bool iSFromFir) => RenewUnits(iSFromFir, adsFb);

    public void initECPMFloorMytarget() => RenewUnits(true, adsMyTarget, adsMyYandex);

    public void checkCampain(bool isCheck, string? newName)
    {
        if (!isCheck)
            Trace("full helper checkCampain not check");
        checkWaitCampain(dicRegionWait4Campain, newName);
    }

    /// <summary>Every record that matches is applied in turn, so the last one wins.</summary>
    public void checkWaitCampain(OrderedDictionary<string, ObjectAdsCf>? waiting, string? name)
    {
        if (waiting is null || name is not { Length: >= 4 })
            return;

        var campaign = name.ToLowerInvariant() + (name.Contains('_') ? "" : "_");
        foreach (var (selector, record) in waiting)
        {
            foreach (var item in CampaignItem.Of(selector).Where(item => item.Covers(campaign)))
            {
                var isFromSource = item.Source is not { Length: >= 2 } || AppsFlyerHelperScript.checkSameSource(item.Source);
                if (isFromSource || campaign.Split('_').ElementAtOrDefault(2) == item.Source)
                    Adopt(record, isFromSource ? name : campaign);
                if (isFromSource)
                    break;
            }
        }
    }

    /// <summary>A segment of players is matched as a campaign is.</summary>
    public void onChangeSegmentUser(string? newSegment)
    {
        if (newSegment?.ToLowerInvariant() is not { } segment || segment == currSegmentUser)
            return;

        Prefs.SetString("mem_curr_segment_user", currSegmentUser = segment);
        checkCampain(true, segment);
    }

    public void initListBN()
    {
        var order = currConfig.getAdsConByDay()?.bnStep is { stepShowCircle.Count: > 0 } ofDay ? ofDay : currConfig.BannerOrder;
        var isAnyEnabled = listAds.Values.Any(adapter => adapter.isEnable);
        bannerOrder.Clear();
        bannerOrder.stepShowCircle.AddRange(Served(order.stepShowCircle));
        bannerOrder.stepShowRe.AddRange(Served(order.stepShowRe));
        Settle("bn listbn=", bannerOrder, bannerTurns, fallsBack: true);

        ReadPlacementRules();

        IEnumerable<int> Served(List<int> ids) => ids
            .Where(id => id == 20 || (listAds.TryGetValue(id, out var adapter) && (adapter.isEnable || !isAnyEnabled)))
            .Select(id => id == 20 ? NativeBannerEntry : id);
    }

    public void initListNative()
    {
        listStepShowNative.Clear();
        if (listAds.TryGetValue(0, out var adapter))
            listStepShowNative.Add(adapter);
    }

    public void initListFull() => Prune("full helper listfull=", currConfig.FullOrder, fullTurns, [20, 24, 25, 26, 70, 71]);

    public void initListGift() => Prune("gift helper listgift=", currConfig.GiftOrder, giftTurns, [20]);

    public void initListFull2() =>
        Prune("full helper init ListFull323=", currConfig.Full2Order, full2Turns, [20, 21, 61, 70, 71], fallsBack: false);

    /// <summary>Lets the special window that the player is in take hold. True when that has changed an order.</summary>
    public bool checkSpecialCon(bool isForceNew)
    {
        var rules = currConfig;
        var value = rules.specialType == 0 ? SDKManager.Current?.sessionNumber : SDKManager.Current?.totalTimePlayGame;
        var rule = rules.listSpecialShow.Find(each => each.startCon <= value && value < each.endCon);
        var isNew = rule is not null && (isForceNew || specialWindow != (rule.startCon, rule.endCon));
        var wasApplied = isApplySpec;

        specialWindow = rule is not null ? (rule.startCon, rule.endCon) : isForceNew ? default : specialWindow;
        fullDeltalTimeCurr = rule is { deltal4Show: >= 2 } ? rule.deltal4Show : rules.fullDeltatime;
        isApplySpec = rule is not (null or { stepFull: "", stepGift: "" });
        if (isApplySpec ? !isNew : !wasApplied)
            return false;

        rules.parSerStepFull(isApplySpec ? rule!.stepFull : rules.stepShowFull);
        rules.parSerStepGift(isApplySpec ? rule!.stepGift : rules.stepShowGift);
        return true;
    }

    public void checkChangeSpecialCon()
    {
        if (checkSpecialCon(false))
            BuildOrders();
    }

    /// <summary>Puts newly stored rules of places in force.</summary>
    public void RenewPlacementRules()
    {
        var wasOn = IsStripOn;
        ReadPlacementRules();
        if (IsStripOn == wasOn)
            return;

        // A strip that the former rules refused still counts as asked for.
        hideBanner();
        StripSwitched?.Invoke();
    }

    public void parserConfigAdsPlacement(string text) => ConfigJson.Try(PlacementRulesKey,
        () => parserConfigAdsPlacement(ConfigJson.Parse(text.Length > 3 ? text : "{}").AsRecord()));

    /// <summary>Replaces all earlier rules. A key's first name takes the rule; the others a copy, unless they have their own.</summary>
    public void parserConfigAdsPlacement(JsonElement rules)
    {
        Dictionary<string, AdCfPlacement> places = [];
        ConfigJson.ForEach(PlacementRulesKey, rules, (key, members) =>
        {
            if (key.Split(',', StringSplitOptions.RemoveEmptyEntries) is not [var first, .. var others])
                return;

            var rule = places.GetValueOrDefault(first) ?? new();
            rule.Read(members);
            places[first] = rule;
            foreach (var name in others)
                places.TryAdd(name, rule with { });
        });

        foreach (var (name, rule) in places)
            rule.GoOnCounting(getCfAdsPlacement(name, -1) ?? rule);
        configuredPlaces = places;
    }

    /// <summary>A place without a rule gets one with <paramref name="dfValue"/>, unless that is negative.</summary>
    public AdCfPlacement? getCfAdsPlacement(string pl, int dfValue)
    {
        if (configuredPlaces.TryGetValue(pl, out var rule))
            return rule;
        if (dfValue >= 0 && !listAdCf.ContainsKey(pl))
            listAdCf[pl] = new() { flagShow = dfValue };

        return listAdCf.GetValueOrDefault(pl);
    }

    public void resetCfAdsPlacement()
    {
        foreach (var rule in listAdCf.Values.Concat(configuredPlaces.Values))
            rule.countshow = 0;
    }

    public void setEcpmNtFull4Fb(long microValue)
    {
        Prefs.SetInt(EcpmKey, (int)microValue);
        FbntFullECPMAverage += microValue / 1_000_000f;
        FbntFullECPMCountAverage++;
    }

    public float getFbNtFullEcpmAverage() =>
        FbntFullECPMAverage > 0 ? FbntFullECPMAverage / FbntFullECPMCountAverage : FbntFullECPMdefault / 1000;

    static void RenewUnits(bool isDue, params ReadOnlySpan<AdsBase?> adapters)
    {
        foreach (var adapter in isDue ? adapters : [])
            adapter?.checkFloorInitRemote();
    }

    static void Later(float seconds, Action action) => AdsProcessCB.Instance().Enqueue(action, seconds);

    void Adopt(ObjectAdsCf record, string campaign)
    {
        Trace("region helper checkCampain=" + campaign);
        FIRhelper.BeneathTest(() =>
        {
            currConfig.mediaCampain = campaign;
            currConfig.coppyFromOther(record);
            currConfig.saveAllConfig();
        });

        initListBN();
        initListFull();
        initListGift();
        SettleBanners();
    }

    // What is stored, or else what ships.
    void ReadPlacementRules() => parserConfigAdsPlacement(Prefs.GetString(PlacementRulesKey) is { Length: > 0 } stored
        ? stored
        : Content.Find<TextAsset>("cfadsplacement")?.Text ?? "");

    void BuildOrders()
    {
        initListBN();
        initListNative();
        initListFull();
        initListFull2();
        initListGift();
    }

    void Prune(string label, StepShow order, NetworkTurns turns, int[] formatCodes, bool fallsBack = true)
    {
        order.stepShowCircle.RemoveAll(IsUnserved);
        order.stepShowRe.RemoveAll(IsUnserved);
        Settle(label, order, turns, fallsBack);

        bool IsUnserved(int id) => !(listAds.ContainsKey(id) || formatCodes.Contains(id)) || getAdsFromId(id) is null;
    }

    // An empty circle goes to the networks that mediate others, and without those to AdMob.
    void Settle(string label, StepShow order, NetworkTurns turns, bool fallsBack)
    {
        if (fallsBack && order.stepShowCircle.Count == 0)
            order.stepShowCircle.AddRange(listAds.Keys.Where(id => id is 6 or 3 && Usable(id) is not null).DefaultIfEmpty(0));

        turns.Fit(order);
        Trace(label + order.toDataString());
    }
}

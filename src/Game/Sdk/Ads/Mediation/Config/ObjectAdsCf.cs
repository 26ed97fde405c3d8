namespace Nookery.Game;

/// <summary>The rules by which ads show, for one country and one campaign. Times are seconds unless they say otherwise.</summary>
public sealed partial class ObjectAdsCf(string code = ObjectAdsCf.Default, string? media = null)
{
    public const string Default = "default";

    const string DefaultFullRw = "-1,2,5,90,90,240";

    public string countrycode = code;
    public string mediaCampain = string.IsNullOrEmpty(media) ? Default : media.ToLowerInvariant();

    /// <summary>The formats that are on: 1 banners, 2 interstitials, 4 rewarded ads, 8 rectangle natives.</summary>
    public int maskAdsStatus = 15;

    /// <summary>On a return: 0 the app-open ad, 2 that or else an interstitial, 3 the other way round, others an interstitial.</summary>
    public int OpenAdShowtype = 4;

    /// <summary>The first session with app-open ads; 0 for never.</summary>
    public int OpenAdShowat;

    /// <summary>At the start: 0 never; 1 at the end of the splash; 2 also for a while after it.</summary>
    public int OpenAdIsShowFirstOpen;

    /// <summary>0 is the device helper's own app-open ad; any other value names the cheaper formats that stand in for it.</summary>
    public int OpenAdFlagOpenFormat;

    public int OpenAdDelTimeOpen, OpenAdTimeShowStart, OpenadLvshow, OpenAdTimeWaitShowFirst, OpenAdTimeBg, typeMyopenAd;

    // Banners
    public int bnSessionShow = 1, bnTimeStartShow, verShowBanner;
    public int timeReloadBanner, timeChangeCl2Banner, timeAutoReloadBanner, timeAutoReloadBannerCl, typeAutoReloadBannerCl;
    public string stepShowBanner = "", clIntervalnumover = "";
    public readonly List<IntervalLevelShowfull> clListIntervalShow = [];
    public readonly List<int> nativeStepShow = [];

    // Interstitials
    public int fullTotalOfday, fullLevelStart, fullSessionStart, fullSessionTime, fullTimeStart, fullShowPlaying;
    public int fullDefaultNumover = 2, fullDeltaLose = 1, fullNtIsIc = 1, typeLoadStart = 1, isLoadMaxLow;
    public string stepShowFull = "", fullIntervalnumover = "", excluseFullrunning = "";
    public readonly List<IntervalLevelShowfull> fullListIntervalShow = [];
    public readonly List<int> fullExcluseShowRunning = [];

    /// <summary>In milliseconds.</summary>
    public int fullDeltatime, fullImgDeltatime, fullDeltaTime4Gift, full2Deltatime, giftDeltatime;

    /// <summary>1 lets a second ad join an interstitial, 2 a rewarded ad; 4 allows collapsible banners.</summary>
    public int fullFlagFor2vscl = 7;

    // A rewarded format in an interstitial's place
    public string cfFullRw = DefaultFullRw;
    public int fullRwType = 2, fullRwNumSession = 2, fullRwNumTotal = 5;
    public int fullRwTimeStart = 90, fullRwTimeSession = 90, fullRwDeltatime = 180;

    /// <summary>The second ad comes with an interstitial (1), a rewarded ad (2) or both (3); or after them (4, 5, 6).</summary>
    public int full2TypeShow;

    public int full2LevelStart, full2Numover = 2, full2Starttime, full2Sessiontime, full2CountFull, full2Flag4VN;
    public string full2StepShow = "";

    // Rewarded ads
    public int giftTotalOfday;
    public string stepShowGift = "";

    public readonly List<AdsConditions> cfDayCon = [], cfLevelCon = [];

    /// <summary>The special windows count sessions at 0, and otherwise the seconds spent in levels.</summary>
    public int specialType;

    public string specialData = "";
    public readonly List<SpecialConditionShow> listSpecialShow = [];

    // The ad units, which the adapters read
    public string adCfPlacementOpen = "", adCfPlacementBanner = "", adCfPlacementCollapse = "", adCfPlacementRect = "";
    public string adCfPlacementBnNt = "", adCfPlacementNattiveCl = "", adCfPlacementRectNt = "", adCfPlacementNative = "";
    public string adCfPlacementFull = "", adCfPlacementNtFull = "", adCfPlacementNtIcFull = "", adCfPlacementNtPgFull = "";
    public string adCfPlacementFullRwInter = "", adCfPlacementFullRwRw = "";
    public string adCfPlacementGift = "", adCfPlacementNtGift = "", adCfPlacementGiftFull = "";
    public string maxAdCfPlacementNtFull = "", maxAdCfPlacementFull = "", maxAdCfPlacementGift = "", fbAdCfPlacementNtFull = "";
    public string mytargetStepFloorECPMBanner = "", mytargetStepFloorECPMFull = "", mytargetStepFloorECPMGift = "";
    public string yandexStepFloorECPMBanner = "", yandexStepFloorECPMFull = "", yandexStepFloorECPMGift = "";

    AdsConditions? currDayConditions, currLevelCon;
    int memDayConCheck = -1, memLvConCheck = -1;

    public StepShow BannerOrder { get; } = new();
    public StepShow FullOrder { get; } = new();
    public StepShow Full2Order { get; } = new();
    public StepShow GiftOrder { get; } = new();

    public List<int> bnStepShowCircle => BannerOrder.stepShowCircle;
    public List<int> bnStepShowRe => BannerOrder.stepShowRe;
    public List<int> fullStepShowCircle => FullOrder.stepShowCircle;
    public List<int> fullStepShowRe => FullOrder.stepShowRe;
    public List<int> full2StepShowCircle => Full2Order.stepShowCircle;
    public List<int> full2StepShowRe => Full2Order.stepShowRe;
    public List<int> giftStepShowCircle => GiftOrder.stepShowCircle;
    public List<int> giftStepShowRe => GiftOrder.stepShowRe;

    public void loadFromPlayerPrefs()
    {
        ClearParsed();
        Array.ForEach(all, field => field.Load(this));
    }

    public void saveAllConfig()
    {
        checkFlagVn();
        Save(all);
    }

    public void saveBNConfig() => Save(banner);

    public void saveFullConfig() => Save(full);

    public void savefull2Cf() => Save(SecondTrack);

    public void saveGiftConfig() => Save(gift);

    public void coppyFromOther(ObjectAdsCf? other) => Copy(all, other, "object ads coppy ");

    public void copyCfFullFromOther(ObjectAdsCf? other) => Copy(full, other, "ads full coppy cf from  ");

    /// <summary>Unlike a copy, this leaves nothing of its own where the other record is silent.</summary>
    public ObjectAdsCf BecomeSameAs(ObjectAdsCf other)
    {
        ClearParsed();
        coppyFromOther(other);
        (countrycode, mediaCampain, verShowBanner) = (other.countrycode, other.mediaCampain, other.verShowBanner);
        return this;
    }

    /// <summary>Takes those of the fields that a rule gives. A bad one keeps its value.</summary>
    public void Apply(AdField[] fields, System.Text.Json.JsonElement rule)
    {
        foreach (var field in fields)
        {
            if (field.Key is not null && rule.Member(field.Key) is { } value)
                ConfigJson.Try(field.Key, () => field.Parse(this, value));
        }
    }

    /// <summary>Gives these fields their built-in values again, here and in the prefs.</summary>
    public void Forget(AdField[] fields)
    {
        if (fields == MainRules)
            listSpecialShow.Clear();

        foreach (var field in fields)
        {
            Array.ForEach(field.PrefKeys, Prefs.Delete);
            field.Load(this);
        }
    }

    public static AdsConditions? getConditionsImpact(List<AdsConditions> list, int value) => list.Find(condition => condition.Holds(value));

    public AdsConditions? getAdsConByLevel(int level)
    {
        if (level >= 1 && level != memLvConCheck)
            (memLvConCheck, currLevelCon) = (level, getConditionsImpact(cfLevelCon, level));
        return level < 1 ? null : currLevelCon;
    }

    public AdsConditions? getAdsConByDay()
    {
        var day = SDKManager.Current?.dayRR ?? -1;
        if (day >= 0 && day != memDayConCheck)
            (memDayConCheck, currDayConditions) = (day, getConditionsImpact(cfDayCon, day));
        return day < 0 ? null : currDayConditions;
    }

    public void clearCacheAdsConByDay() => memDayConCheck = -1;

    public void clearCacheAdsConByLevel() => memLvConCheck = -1;

    /// <summary>The level's condition if it says something on the matter, else the day's if that does.</summary>
    public AdsConditions? ConditionFor(int level, Func<AdsConditions, bool> says) =>
        getAdsConByLevel(level) is { } byLevel && says(byLevel) ? byLevel : getAdsConByDay() is { } byDay && says(byDay) ? byDay : null;

    /// <summary>Switches the second track off in the home market, where the configuration asks for that.</summary>
    public void checkFlagVn()
    {
        if ((GameHelper.getFlagVn() & full2Flag4VN) == 0)
            return;

        (full2TypeShow, full2Sessiontime) = (0, 1800);
        DebugSystem.Log($"tesskit: ads full in nc ta={GameHelper.getFlagVn()}, cf={full2Flag4VN}");
    }

    void Save(AdField[] fields) => Array.ForEach(fields, field => field.Save(this));

    void Copy(AdField[] fields, ObjectAdsCf? other, string label)
    {
        if (other is null)
            return;

        DebugSystem.Log($"tesskit: {label}{other.countrycode} to {countrycode}");
        Array.ForEach(fields, field => field.Copy(this, other));
    }

    void ClearParsed()
    {
        Array.ForEach([BannerOrder, FullOrder, Full2Order, GiftOrder], order => order.Clear());
        fullExcluseShowRunning.Clear();
        listSpecialShow.Clear();
    }
}

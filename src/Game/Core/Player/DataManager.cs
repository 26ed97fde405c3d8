namespace Nookery.Game;

/// <summary>
/// Whom everybody asks about the player. What lives in prefs is static; the record, the level list and the game's
/// asset records belong to the instance. Its other files hold one subject each.
/// </summary>
public sealed partial class DataManager : Singleton<DataManager>
{
    const float PlayTimeStep = 60;

    /// <summary>Where a newer level catalogue comes from, if there is one.</summary>
    public ContentDownloadInfo? containerDownloadInfo;

    LevelContainerSO? downloadedContainer;
    float intervalTimer;
    DateTime playDayEnds;
    int levelUnlockOnlineReward;

    public LevelContainerSO dataLevel => downloadedContainer ?? defaultContainer;
    public LevelContainerSO defaultContainer => field ??= Content.Record<LevelContainerSO>()!;
    public VipLevelConfig vipLevelConfigs => field ??= Content.Record<VipLevelConfig>()!;
    public StarConfict starConfig => field ??= Content.Record<StarConfict>()!;
    public DataInfoResources dataInfoResources => field ??= Content.Record<DataInfoResources>()!;
    public SubscriptionRewardSO subscriptionReward => field ??= Content.Record<SubscriptionRewardSO>()!;
    public DailyRewardSO dailyRewardSO => field ??= Content.Record<DailyRewardSO>()!;
    public OnlineRewardSO onlineRewardSO => field ??= Content.Record<OnlineRewardSO>()!;
    public ItemObjectContainerSO itemContainer => field ??= Content.Record<ItemObjectContainerSO>()!;
    public SelectableLanguages selectableLanguages => field ??= Content.Record<SelectableLanguages>()!;

    /// <summary>The stored choice; English while there is none, or none that is offered.</summary>
    public SelectableLanguage SelectedLanguage =>
        selectableLanguages.GetSelectableLanguage((SupportedLanguage)SelectedSupportedLanguage)
        ?? selectableLanguages.GetSelectableLanguage(SupportedLanguage.English)!;

    protected override void OnStarted()
    {
        if (containerDownloadInfo is not null)
            ContentDownloadManager.Current?.LoadAsset<LevelContainerSO>(containerDownloadInfo, TakeContainer, autoRelease: false);

        if (StarCached == -1)
            StarCached = Star;

        GameEvent.OnReceiveResource += ReceiveResource;
        PayWhatIsOwed();

        RenewAllowances();
        RenewTimePlay();
        levelUnlockOnlineReward = CF_UNLOCK_ONLINE_REWARD;
    }

    protected override void OnFrame()
    {
        intervalTimer += Time.Delta;
        if (intervalTimer < PlayTimeStep)
            return;

        if (Level >= levelUnlockOnlineReward)
            TimePlay += (int)intervalTimer;
        intervalTimer = 0;

        if (TimeHelper.Now >= playDayEnds || TimeHelper.Now < playDayEnds.AddDays(-1))
            RenewTimePlay();
    }

    protected override void OnDestroyed() => GameEvent.OnReceiveResource -= ReceiveResource;

    public static int GetCurrentItemEquiped(ItemType itemType) => Prefs.GetInt($"equip_item_{itemType}");

    public static void EquipItem(ItemType itemType, int id) => Prefs.SetInt($"equip_item_{itemType}", id);

    /// <summary>The seconds played today.</summary>
    public float GetTimePlay() => TimePlay + intervalTimer;

    /// <summary>Lets as many ads be watched for rewards as on any day, once in each day of the gate.</summary>
    public void RenewAllowances()
    {
        if (GameManager.CheckLoginObject("data_manager"))
            showFullToLoseCount = heartRewardAdsPerDay = boosterRewardAdsPerDay = bonusTimeRewardAdsPerDay = 0;
    }

    /// <summary>Begins the minutes and their gifts anew if a new day has begun, also while the game runs.</summary>
    public void RenewTimePlay()
    {
        if (GameManager.CheckLoginObject("time_play"))
            (TimePlay, intervalTimer) = (0, 0);
        UIOnlineRewardPopup.CheckDay();
        playDayEnds = GameManager.EndOfGateDay();
    }

    public string GetUserID()
    {
        if (string.IsNullOrEmpty(data.userID))
        {
            data.userID = Helper.GenerateUniqueId();
            MarkDirty();
        }

        return data.userID;
    }

    /// <summary>Puts the stored choice of language in force.</summary>
    public void SetLanguageFirstGame() => MutilLanguage.Instance().setLang(SelectedLanguage.MultiLanguageKey);

    public void SetLanguage(SelectableLanguage language) => SelectedSupportedLanguage = (int)language.SupportedLanguage;

    /// <summary>An empty record for a kind that the table lacks.</summary>
    public InfoResource GetInfoResource(RES_type type) => dataInfoResources.listInfoResources.Find(info => info.type == type) ?? new();

    static void MarkDirty() => LocalSaveManager.Current?.MarkDirty();

    void TakeContainer(ContentHandle<LevelContainerSO> handle)
    {
        if (!handle.IsValid)
            Log.Info("<color=red>CDM: Invalid handle returned, fallback to defaultContainer.</color>");
        downloadedContainer = handle.Result;
    }
}

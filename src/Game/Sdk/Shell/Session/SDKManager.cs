namespace Nookery.Game;

/// <summary>The shell around the game: it lives from the first scene to the end, starts everything and counts sessions and days.</summary>
public sealed partial class SDKManager : Singleton<SDKManager>
{
    const string SessionKey = "mem_gl_count_play";
    const string InstallDayKey = "mem_gl_count_acdy";
    const string Unknown = "unknow";
    const int SessionGapSeconds = 1800;
    const float CheckSeconds = 5;

    /// <summary>From 1 on, <see cref="gameScene"/> is loaded behind the splash.</summary>
    public int IndexSceneLoading = 1;

    public string gameScene = "scenes/Game";
    public bool isDisableLog;
    public SceneObject canvasUpdate;
    public SceneObject CanvasLoading;

    /// <summary>The waiting overlay. Its parent holds every other popup of the shell.</summary>
    public SceneObject PopupShowFirstAds;

    /// <summary>Lent to the ads, for the moment before a full-screen one.</summary>
    public SceneObject obWaitAd;

    readonly FrameRateWatch frameRate = new();
    float tforCheckSession = -1;
    int dayForCheckNewDay = -1;
    bool isClickAd;
    Routine? adClickCheck;

    public int sessionNumber { get; private set; }

    /// <summary>The Unix seconds of the last session step.</summary>
    public long time4SessionNumber { get; private set; }

    /// <summary>The seconds in the foreground, of all sessions.</summary>
    public float timeEnterGame { get; private set; }

    public float timeEnterSession { get; private set; }

    /// <summary>Whole UTC days since the day of the installation.</summary>
    public int dayRR { get; private set; }

    /// <summary>This start, or a later look at the date, was the first of its calendar day.</summary>
    public bool flagNewDay { get; private set; }

    public int verCodeInstall { get; private set; }
    public string verNameInstall { get; private set; } = "";

    // Where the player came from, as attribution has told it.
    public string mediaSource { get; set; } = Unknown;
    public string mediaCampain { get; set; } = Unknown;
    public string afAdset { get; set; } = Unknown;
    public string afAd { get; set; } = Unknown;
    public string afAdId { get; set; } = Unknown;

    /// <summary>What the player is looking at, by the name that ads and events know it by.</summary>
    public string currPlacement { get; set; } = "";

    /// <summary>A server's time in Unix minutes; -1 until somebody has fetched it.</summary>
    public int timeOnline { get; set; } = -1;

    /// <summary>The device's Unix minutes at that moment.</summary>
    public int timeWhenGetOnline { get; set; } = -1;

    static long NowSeconds => GameHelper.CurrentTimeMilisReal() / 1000;

    protected override void OnCreated()
    {
        if (Current != this)
        {
            Object.Destroy();
            return;
        }

        Log.IsSilenced = isDisableLog;
        Object.Root.SurvivesScenes = true;

        sessionNumber = Prefs.GetInt(SessionKey);
        time4SessionNumber = Prefs.GetLong("mem_gl_time_session_play");
        timeEnterGame = Prefs.GetFloat("mem_tenter_game");
        timeEnterSession = Prefs.GetFloat("mem_tenter_session");
        checkNewSession("start", 0);
        CountDays();
        ReadInstallVersion();
        Log.Info($"tesskit: sdkmanager timeEnterGame={timeEnterGame} session={sessionNumber} timeEnterSession={timeEnterSession}");

        mediaSource = Prefs.GetString("mem_af_media_source", Unknown);
        mediaCampain = Prefs.GetString("mem_af_media_campain", Unknown);
        afAdset = Prefs.GetString("mem_af_adset", Unknown);
        afAd = Prefs.GetString("mem_af_ad", Unknown);
        afAdId = Prefs.GetString("mem_af_ad_id", Unknown);

        GameRes.transLevelOld2New();
        flagNewDay = isNewDay();
        statusCheckFollowPlay = Prefs.GetInt(LevelOpenKey);
    }

    protected override void OnFrame()
    {
        onUpdate4Session();
        TimeLevel();
        WatchFirstOpen();
    }

    protected override void OnPaused()
    {
        Log.Info("tesskit: sdkmanager paused");
        closeWaitShowFull();
        checkNewSession("pause", 0);

        // The click did lead away, so it is the return that allows app-open ads again.
        adClickCheck?.Stop();
    }

    protected override void OnResumed()
    {
        Log.Info("tesskit: sdkmanager resumed");
        closeWaitShowFull();
        if (!isClickAd)
            return;

        isClickAd = false;
        CallAfter(0.35f, () => AllowAppOpenAd("tesskit: sdkmanager set allow openad after open link"));
    }

    protected override void OnLowMemory()
    {
        FIRhelper.logEvent("app_low_mem");
        if (Prefs.GetFlag("is_unload_when_lowmem"))
            GC.Collect();
    }

    public void onChangePlacement(string pl)
    {
        currPlacement = pl;
        Log.Info("tesskit: sdkmanager onChangePlacement=" + pl);
    }

    /// <summary>Adds foreground seconds, and opens a new session when the last step is more than half an hour ago.</summary>
    public void checkNewSession(string from, float dt)
    {
        TimeHelper.WatchClock();
        var now = NowSeconds;
        if (now - time4SessionNumber > SessionGapSeconds)
        {
            Prefs.SetInt(SessionKey, ++sessionNumber);
            timeEnterSession = 0;
            Log.Info($"sdkmanager {from} new session={sessionNumber}");
        }
        else
        {
            timeEnterSession += dt;
        }

        timeEnterGame += dt;
        time4SessionNumber = now;
        Prefs.SetFloat("mem_tenter_session", timeEnterSession);
        Prefs.SetFloat("mem_tenter_game", timeEnterGame);
        Prefs.SetLong("mem_gl_time_session_play", now);
        SdkUtil.logd($"{from} timeEnterGame={timeEnterGame} timeEnterSession={timeEnterSession}");
    }

    /// <summary>True, once, when the local date is later than any seen before.</summary>
    public bool isNewDay()
    {
        var (year, month, day) = Time.LocalNow;
        var (lastYear, lastMonth, lastDay) = Time.LocalNow.AddDays(1);
        var seen = (Prefs.GetInt("mem_year_4new", -1), Prefs.GetInt("mem_month_4new", -1), Prefs.GetInt("mem_day_4new", -1));

        // Tomorrow may have been seen in another time zone, but a later date was that of a fast clock.
        if ((year, month, day).CompareTo(seen) <= 0 && (lastYear, lastMonth, lastDay).CompareTo(seen) >= 0)
            return false;

        Log.Info("tesskit: sdkmanager new day");
        Prefs.SetInt("mem_year_4new", year);
        Prefs.SetInt("mem_month_4new", month);
        Prefs.SetInt("mem_day_4new", day);
        return true;
    }

    /// <summary>Gives a game that runs on the new day's ads.</summary>
    public void CheckNewDay()
    {
        flagNewDay = isNewDay();
        AdsHelper.Instance.checkTotalShowGiftFull();
    }

    /// <summary>Keeps the app-open ad from greeting a player who only comes back from another ad's link. From any thread.</summary>
    public void onClickAd()
    {
        if (!MainThread.IsCurrent)
        {
            MainThread.Post(onClickAd);
            return;
        }

        isClickAd = true;
        GameHelper.Instance.isAlowShowAppOpenAd = false;

        adClickCheck?.Stop();
        adClickCheck = CallAfter(2.5f, () =>
        {
            isClickAd = false;
            AllowAppOpenAd("tesskit: sdkmanager ad click but not openLink");
        });
    }

    public string getDeviceId() => GameHelper.Instance.deviceid;

    public bool isDeviceTest() => AppConfig.Device_test_id.Contains(getDeviceId());

    /// <summary>Counts this frame towards the verdict on a weak machine. Nothing calls it in a release.</summary>
    public void calculatorFps() => frameRate.CountFrame(Time.Delta);

    void onUpdate4Session()
    {
        tforCheckSession += Time.Delta;
        if (tforCheckSession < CheckSeconds)
            return;

        checkNewSession("update", tforCheckSession);
        tforCheckSession = 0;

        var today = Time.LocalNow.Day;
        if (dayForCheckNewDay != -1 && dayForCheckNewDay != today)
        {
            CountDays();
            AdsHelper.Instance.currConfig.getAdsConByDay();
            Log.Info($"sdkmanager newday caculator DayRR={dayRR}");
        }

        dayForCheckNewDay = today;
    }

    void CountDays()
    {
        if (Prefs.GetLong(InstallDayKey) <= 100)
            Prefs.SetLong(InstallDayKey, SdkUtil.GetStartOfDayTimestamp(NowSeconds));
        dayRR = (int)((NowSeconds - TimeHelper.Past(Prefs.GetLong(InstallDayKey) * 1000) / 1000) / SdkUtil.SecondsPerDay);
    }

    void ReadInstallVersion()
    {
        var isFirstRun = Prefs.GetInt("mem_ver_app_ins", -1) < 1;
        if (isFirstRun)
        {
            Prefs.SetInt("mem_ver_app_ins", AppConfig.verapp);
            Prefs.SetString("mem_ver_name_ins", AppConfig.verName);
        }

        verCodeInstall = Prefs.GetInt("mem_ver_app_ins");
        verNameInstall = Prefs.GetString("mem_ver_name_ins", "0.0.0");
        Log.Info($"tesskit: sdkmanager {(isFirstRun ? "set " : "")}ver app install={verCodeInstall}-{verNameInstall}");
    }

    static void AllowAppOpenAd(string why)
    {
        GameHelper.Instance.isAlowShowAppOpenAd = true;
        Log.Info(why);
    }
}

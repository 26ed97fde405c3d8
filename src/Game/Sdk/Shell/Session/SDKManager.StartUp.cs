namespace Nookery.Game;

// From the first frame to the moment at which the game may begin: splash, game scene, first-run choices.
public sealed partial class SDKManager
{
    const string ChoicesWantedKey = "cf_show_langage";
    const string ChoicesShownKey = "mem_show_langage";
    const string ChoicesPlacement = "full_chooseage";
    const int WantsLanguage = 1;
    const int WantsAge = 2;

    SplashLoadingCtr? splashLoadingCtr;

    enum ChoicesShown { Nothing, Language, All }

    /// <summary>Raised with 0, once in a run, when the game may begin. The game scene's objects have started by then.</summary>
    public static event Action<int>? CBFinishShowLanAge;

    /// <summary>The splash has ended.</summary>
    public bool isCallShowSplash { get; private set; }

    static int ChoicesWanted => Math.Max(0, Prefs.GetInt(ChoicesWantedKey, AppConfig.Flag_show_langeAge));

    /// <summary>The picture type of the ad after the choices; negative for no ad.</summary>
    static int ChoicesAdType => AdsHelper.Instance.getCfAdsPlacement(ChoicesPlacement, 3)!.flagShow - 1;

    protected override void OnStarted()
    {
        AdsHelper.Instance.obWaitAd = obWaitAd;

        // Nothing that is only nice to have may stand between the player and the game.
        Log.Guard(() => LogStartStep("game_0_start"));
        Log.Guard(CheckFirstOpenRule);
        ShowSplash();
        GameHelper.Instance.isAlowShowAppOpenAd = false;

        Run(LogLogin());
        loadMoreGame();
        downMoreGame();
        PuzzleControl.getInstance();
        CallAfter(10, StartNotifications);

        if (flagNewDay)
        {
            Log.Info("tesskit: sdkmanager Adjust Helper log retention");
            AdjustHelper.LogEvent(AdjustEventName.Retention);
        }

        if (statusCheckFollowPlay == 1)
            onEndGame(LevelPassStatus.EndOther, "terminate");
        if (ChoicesWanted >= 1)
            AdsProcessCB.Instance().Enqueue(() => AdsHelper.Instance.loadNative("nt_chose_langage", true), 3);
    }

    protected override void OnDestroyed() => Languages.Changed -= ScheduleNotifications;

    /// <summary>In seconds. A new player waits less.</summary>
    public static float getTimeSplash() => Current is { sessionNumber: <= 1, timeEnterGame: < 10 }
        ? AppConfig.FirstWaitSplash
        : Prefs.GetInt("time_splash_scr", AppConfig.WaitSplash);

    public void updateTimeSplash(int timeSplash) => splashLoadingCtr.OrNull()?.updateTimeSplash(timeSplash);

    public void onSplashFinishLoding(bool isSetAllowShowFirstOpen)
    {
        if (isCallShowSplash)
            return;

        Log.Info("tesskit: sdkmanager onSplashFinishLoding");
        splashLoadingCtr = null;
        isCallShowSplash = true;
        isAllowShowFirstOpen |= isSetAllowShowFirstOpen;
        GameHelper.Instance.isAlowShowAppOpenAd = true;

        Log.Guard(() =>
        {
            LogStartStep("game_2_finishloading");
            AdsHelper.Instance.hideBannerRect();
            AdsHelper.Instance.hideRectNt();
            checShowFirst();
        });
        OfferChoices();
    }

    /// <summary>A first-run popup has closed: the age may still be due, else an ad may show and the game begins.</summary>
    public void OnChoiceClosed()
    {
        if (ShowNextChoice())
            return;

        Log.Guard(() =>
        {
            if (ChoicesAdType is >= 0 and var type)
                AdsHelper.Instance.showFull(ChoicesPlacement, GameRes.LevelCommon(), 0, type, 0, false, false, null, false, false);
        });
        onCloseLangAge();
    }

    public void onCloseLangAge()
    {
        foreach (var handler in Delegate.EnumerateInvocationList(CBFinishShowLanAge))
            Log.Guard(handler, 0);
    }

    /// <summary>Starts reading the game scene; null where this shell has none to load.</summary>
    public SceneLoad? PrepareGameScene() => IndexSceneLoading >= 1 ? Scenes.Prepare(gameScene) : null;

    void ShowSplash()
    {
        var seconds = getTimeSplash();
        if (seconds > 0 || (seconds < 0 && IndexSceneLoading >= 1))
            splashLoadingCtr = MakePopup<SplashLoadingCtr>("Popup/PopupSplashLoading", CanvasLoading);

        if (splashLoadingCtr is not null)
        {
            splashLoadingCtr.showLoading(seconds);
            Log.Guard(() => LogStartStep("game_1_showloading"));
        }
        else if (PrepareGameScene() is { } load)
        {
            load.Completed += _ => onSplashFinishLoding(false);
            load.Activate();
        }
        else
        {
            // The game is in this very scene, and some of its objects start after this one.
            MainThread.Post(() => onSplashFinishLoding(false));
        }
    }

    void OfferChoices()
    {
        if (ChoicesWanted == 0)
            Prefs.SetInt(ChoicesShownKey, (int)ChoicesShown.All);

        if (!ShowNextChoice())
            onCloseLangAge();
        else if (ChoicesAdType is >= 0 and var type)
            AdsHelper.Instance.loadFull4ThisTurn(ChoicesPlacement, false, GameRes.LevelCommon(), type, true, null);
    }

    bool ShowNextChoice() =>
        ShowChoice<WrapperChoiseLang>(WantsLanguage, ChoicesShown.Language, "Popup/UIChooseLanguage", "choose_lang")
        || ShowChoice<WrapperChoiseAge>(WantsAge, ChoicesShown.All, "Popup/UIChooseAge", "choose_age");

    bool ShowChoice<T>(int wish, ChoicesShown step, string template, string placement) where T : Component
    {
        if ((ChoicesWanted & wish) == 0 || Prefs.GetInt(ChoicesShownKey) >= (int)step || MakePopup<T>(template, PopupHolder) is null)
            return false;

        onChangePlacement(placement);
        Prefs.SetInt(ChoicesShownKey, (int)step);
        return true;
    }

    static void LogStartStep(string name)
    {
        FIRhelper.logEvent(name);
        AppsFlyerHelperScript.logEvent(name);
    }

    static IEnumerator<Wait> LogLogin()
    {
        yield return Wait.Seconds(2.05f);
        LogEventApi.Instance().logLogin();

        yield return Wait.Seconds(5);
        LogEventApi.Instance().pushMemLog();
    }

    void StartNotifications()
    {
        GameHelperAndroid.setupEnviromentNotify(AppConfig.appid, "app_icon");
        ScheduleNotifications();
        Languages.Changed += ScheduleNotifications;
    }

    // The device keeps finished texts, so it needs them again for a newer schedule and for another language.
    void ScheduleNotifications()
    {
        const string key = "LocalNotify/Android/dataNotify";
        const string versionKey = "mem_ver_data_noti";
        const string languageKey = "mem_lang_data_noti";

        var schedule = Json.ReadOrWarn<NotifyObject>(Content.Find<TextAsset>(key)?.Text, key);
        var isSameLanguage = Prefs.GetString(languageKey, Languages.Default) == Languages.Current;
        if (schedule is null || (schedule.ver <= Prefs.GetInt(versionKey) && isSameLanguage))
            return;

        schedule.Translate();
        var entries = schedule.data2String();
        if (entries != "" && !GameHelperAndroid.setupLocalNotifyNotify(entries))
            return;

        Prefs.SetInt(versionKey, schedule.ver);
        Prefs.SetString(languageKey, Languages.Current);
    }
}

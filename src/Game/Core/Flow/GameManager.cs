namespace Nookery.Game;

/// <summary>Whether the level in play belongs to the main road or to an event.</summary>
public enum ModeGame { Normal, Event }

/// <summary>Where the player is, or how the level in play was reached.</summary>
public enum StatePLay { Home, InGame, NextPlay, Replay }

/// <summary>Drives the game from the end of the splash on: to the home screen, into levels and back.</summary>
public sealed partial class GameManager : Singleton<GameManager>
{
    /// <summary>The running room stands still behind a popup.</summary>
    public static event Action? OnPauseGame;

    /// <summary>The room goes on.</summary>
    public static event Action? OnResumeGame;

    public static ModeGame modeGame { get; set; }
    public static StatePLay statePLay { get; set; }

    /// <summary>The place in the list of the level that was started last.</summary>
    public static int CurrentLevel { get; set; }

    public CamCtrl camCtrl => CamCtrl.Instance;
    public LevelController levelController => field ??= Scenes.Find<LevelController>()!;
    public InteractHandler interactHandler => field ??= Scenes.Find<InteractHandler>()!;
    public UIManager uiManager => UIManager.Instance;
    public ShowPopupController showPopupController => ShowPopupController.Instance;
    public RankingManager rankingManager => RankingManager.Instance;
    public MiniGameCtrl miniGameCtrl => MiniGameCtrl.Instance;

    /// <summary>True once the game has begun.</summary>
    public bool IsInitialized { get; private set; }

    static DataManager Player => DataManager.Instance;

    protected override void OnStarted()
    {
        Screen.StaysAwake = true;
        if (AutoPerformanceOptimizer.Current is not { devicesIsLowEnd: true })
            Screen.FrameCap = 60;

        LogTracker.CurrentLevel = DataManager.curLevel;
        uiManager.Initialize();
        SDKManager.CBFinishShowLanAge += OnShellFinished;
        AdsHelper.StripSwitched += BringBannerBack;
        InappHelper.SubCallback += OnMembersDay;
    }

    protected override void OnResumed() => OnFocus(true);

    // A browser takes only the focus from a window, so that is how a return from the community page shows.
    protected override void OnFocus(bool hasFocus)
    {
        if (hasFocus && IsInitialized)
            ClaimRewardJoinFacebook();
    }

    protected override void OnDestroyed()
    {
        SDKManager.CBFinishShowLanAge -= OnShellFinished;
        AdsHelper.StripSwitched -= BringBannerBack;
        InappHelper.SubCallback -= OnMembersDay;
    }

    /// <summary>Shows a key's text in the selected language and its font, with a capital first letter.</summary>
    public static void SetTextMutil(Text text, string key, StateCapText stateCap = default, FormatText stateFormat = default,
        object? obFormat = null, string defaulttxt = "")
    {
        text.font = Player.SelectedLanguage.Font;
        text.text = MutilLanguage.getStringWithKey(key, StateCapText.FirstCap, stateFormat, obFormat);
    }

    /// <summary>Begins the game: at home, or for a new player in the first room.</summary>
    public void Initialized()
    {
        IsInitialized = true;
        SetLanguageFirstTime();
        camCtrl.Initialize();
        levelController.Initialize();
        rankingManager.Initialize();
        RenewDay();

        if (ConfigManager.CF_EnableTab == 1)
            uiManager.ShowScreen<UIMainMenuTabScreen>();
        else
            uiManager.ShowScreen<UIMainMenuScreen>();

        if (DataManager.Level == 1 && DataManager.firstPLayLvTut >= 1 && Player.GetInfoLevelByIdx(1) is { } first)
            levelController.LoadLevel(first, FromHome, null);
        else
            ShowStartOffer();

        ShowBanner("menu", 0);
        GiveDaily();
        GameEvent.NotifyStartGame();
        ClaimRewardJoinFacebook();
    }

    /// <summary>Switches to the player's language, which at the first start is that of the device's country.</summary>
    public void SetLanguageFirstTime()
    {
        if (!DataManager.HasSetFirstLanguage)
        {
            var code = CountryCodeUtil.getLanguageCodeFromCountryCode(GameHelper.Instance.countryCode);
            DataManager.SelectedSupportedLanguage = (int)LanguageOf(code);
            DataManager.HasSetFirstLanguage = true;
        }

        Player.SetLanguageFirstGame();
    }

    public void SwitchState(StatePLay state) => statePLay = state;

    public void Pause() => OnPauseGame?.Invoke();

    public void Resume() => OnResumeGame?.Invoke();

    /// <summary>False, with a prompt shown, when the player may not go on without a connection.</summary>
    public bool CheckConnect() => SDKManager.Instance.checkConnection("", "");

    static SupportedLanguage LanguageOf(string code) => code switch
    {
        "vi" => SupportedLanguage.Vietnamese,
        "id" => SupportedLanguage.Indonesian,
        "hi" => SupportedLanguage.Hindi,
        "tl" or "fil" => SupportedLanguage.Filipino,
        "ru" => SupportedLanguage.Russian,
        "th" => SupportedLanguage.Thai,
        "es" => SupportedLanguage.Spanish_Mexico,
        "pt" => SupportedLanguage.Portuguese_Brazil,
        "tr" => SupportedLanguage.Turkish,
        _ => SupportedLanguage.English,
    };

    void OnShellFinished(int state)
    {
        if (state == 0 && !IsInitialized)
            Initialized();
    }
}

/*
 * Runs one popup in two roles, with AtHome and InLevel choosing which buttons show. Initialize
 * wires the switches and buttons once, Show refreshes the language name and the links, and SetType
 * must follow to pick the role. Leaving or restarting a level first closes the popup with the game
 * still paused, then goes ahead at once or asks through UIWarningPopup when it would cost
 * something. The sync runs as a task of its own behind loadingObj.
 */
namespace Nookery.Game;

/// <summary>The switches and links of the game: at home the settings, in a level the pause menu.</summary>
public class UISettingPopup : PopupUI
{
    public const int AtHome = 0;
    public const int InLevel = 1;

    public BtnOnOff soundBtn;
    public BtnOnOff musicBtn;
    public BtnOnOff vibrateBtn;
    public Button closeBtn;
    public Button homeBtn;
    public Button restartBtn;
    public Button languageBtn;
    public Button syncDataBtn;
    public Button clearCacheBtn;
    public Button fbBtn;
    public Button tiktokBtn;
    public Button mailBtn;
    public SceneObject links;
    public SceneObject inGameObj;
    public SceneObject loadingObj;
    public Text titleTxt;
    public Text languageTxt;
    public Text versionText;

    /// <summary>Tells everything that sounds by itself the new state of the sound switch.</summary>
    public static event Action<bool>? OnChangeSoundSetting;

    /// <summary>
    /// Stored as 1 or 0; with nothing stored it reads 1, so vibration starts switched on.
    /// </summary>
    public static int vibrateSetting
    {
        get => Prefs.GetInt("key_config_vibrate", 1);
        set => Prefs.SetInt("key_config_vibrate", value);
    }

    /// <summary>
    /// Zero, which is also the value with nothing stored, keeps the clear-cache button hidden in
    /// SetType.
    /// </summary>
    public static int CF_ClearCache
    {
        get => Prefs.GetInt("cf_clcahe", 0);
        set => Prefs.SetInt("cf_clcahe", value);
    }

    static bool IsFirstLevel => DataManager.curLevel <= 1;

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        soundBtn.Initialize(OnSoundValueChanged, AudioManager.SoundSetting > 0);
        musicBtn.Initialize(isOn => AudioManager.Instance.EnableMusic(isOn), AudioManager.MusicSetting > 0);
        vibrateBtn.Initialize(isOn => vibrateSetting = isOn ? 1 : 0, vibrateSetting > 0);

        Bind(closeBtn, OnClose);
        Bind(homeBtn, OnHome);
        Bind(restartBtn, OnReStart);
        Bind(languageBtn, GiveWayTo<UILanguagePopup>);
        Bind(clearCacheBtn, GiveWayTo<UIClearCachePopup>);
        Bind(syncDataBtn, SyncData);
        Bind(fbBtn, () => uiManager.GetScreen<UIMainMenuScreen>().GotoFB());
        Bind(tiktokBtn, () => Device.Current.OpenLink(DataManager.TiktokLink));
        Bind(mailBtn, GotoMail);

        versionText.text = "Ver " + AppConfig.verName;
        loadingObj.SetActive(false);
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        languageTxt.text = DataManager.Instance.SelectedLanguage?.LanguagePreviewValue ?? "";

        // A link that the build does not set has no button.
        fbBtn.Object.SetActive(!string.IsNullOrEmpty(DataManager.FacebookLink));
        tiktokBtn.Object.SetActive(!string.IsNullOrEmpty(DataManager.TiktokLink));
        mailBtn.Object.SetActive(!string.IsNullOrEmpty(DataManager.MailLink));
        // Comes after the three buttons are set, because the group shows only if at least one
        // child is active.
        links.SetActive(links.Children.Any(button => button.IsActive));
    }

    /// <summary>Called right after showing, with <see cref="AtHome"/> or <see cref="InLevel"/>.</summary>
    public void SetType(int type)
    {
        // Any other number leaves the title and the buttons as they were.
        if (type is not (AtHome or InLevel))
            return;

        titleTxt.SetKey(type == InLevel ? "pause" : "settings");
        inGameObj.SetActive(type == InLevel);
        languageBtn.Object.SetActive(type == AtHome);
        syncDataBtn.Object.SetActive(type == AtHome && CloudSaveUtils.IsAvailable);
        clearCacheBtn.Object.SetActive(type == AtHome && CF_ClearCache != 0);
    }

    public void OnClose() => Dismiss();

    public void OnHome()
    {
        HideAndStayPaused();
        // The first level, and a level that costs nothing to leave, is left without a warning.
        if (!IsFirstLevel && LevelRestart.CostsAnything)
            Warn("exit", ActionHome);
        else
            ActionHome();
    }

    public void OnReStart()
    {
        HideAndStayPaused();
        // An event is checked first and goes through WithFreePlay, so neither the first-level rule
        // nor the warning applies to it.
        if (LevelRestart.IsEvent)
        {
            LevelRestart.WithFreePlay(() =>
            {
                ReStartLevel();
                return true;
            });
        }
        else if (IsFirstLevel || !LevelRestart.CostsAnything)
        {
            ReStartLevel();
        }
        else
        {
            Warn("retry", ReStartLevel);
        }
    }

    /// <summary>
    /// The task is not awaited, so OnSyncClicked has to catch its own exceptions, or a failed sync
    /// would go unseen.
    /// </summary>
    public void SyncData() => _ = OnSyncClicked();

    static void OnSoundValueChanged(bool isOn)
    {
        AudioManager.Instance.EnableSound(isOn);
        OnChangeSoundSetting?.Invoke(isOn);
    }

    static void GotoMail()
    {
        // The address may come from remote configuration, and must not bring fields of its own into the mail.
        var address = Uri.EscapeDataString(DataManager.MailLink).Replace("%40", "@");
        // Escaping has turned ? into %3F and & into %26, so these stay part of the address; only @
        // was put back.
        Device.Current.OpenLink($"mailto:{address}?subject={Uri.EscapeDataString("Support Request")}");
    }

    static void ActionHome()
    {
        // A confirmed warning may call this well after the tap, so if the room is gone by then,
        // nothing is logged and no streak is broken.
        if (LevelRestart.Room is null)
            return;

        LogTracker.LogLevelEnd("exit");
        LevelRestart.BreakStreaks();
        GameManager.Instance.BackToMenu();
    }

    static void ReStartLevel()
    {
        if (LevelRestart.Room is { IsVIP: true })
            LevelRestart.ClearRoom();

        LevelRestart.BehindCurtain(LevelRestart.InGame, logsEnd: true);
    }

    void HideAndStayPaused()
    {
        // Must be set before Dismiss, so that closing does not set the level running again under
        // the warning or the restart.
        resume = false;
        Dismiss();
    }

    void Warn(string confirmKey, Action confirmed) => uiManager.ShowPopup<UIWarningPopup>(confirmed).SetTextExit(confirmKey);

    void GiveWayTo<T>() where T : PopupUI
    {
        Dismiss();
        uiManager.ShowPopup<T>();
    }

    void Toast(string key) => uiManager.ShowPopup<UINotificationEvent>().ShowNotification(Languages.Get(key));

    async Task OnSyncClicked()
    {
        if (Device.Current.Reachability == Reachability.None)
        {
            Toast("sync_offline");
            return;
        }

        loadingObj.SetActive(true);
        DebugSystem.Log("QuickSync: Checking login & pulling data...");
        try
        {
            // Local progress is saved first, so that the sync starts from the current state.
            DataManager.Instance.SaveData();
            var isSynced = await CloudSaveUtils.QuickSync();

            // The popup that asks which save to keep speaks for itself.
            if (!isSynced || !CloudSaveUtils.IsAskingWhichSave)
                Toast(isSynced ? "sync_done" : "sync_failed");

            DebugSystem.Log(isSynced ? "QuickSync successful! Data synced perfectly." : "QuickSync failed or pending Login.");
        }
        catch (Exception error)
        {
            Toast("sync_error");
            Log.Error("Sync Error: " + error.Message);
        }

        // Reached after success, failure and exception alike, since the catch does not rethrow;
        // otherwise the loading sign would stay on.
        loadingObj.SetActive(false);
        Hide();
    }
}

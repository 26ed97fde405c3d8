/*
 * Runs the home screen in two stages: Initialize wires the buttons once, and Active refills what
 * may have changed since the last visit. Many buttons show or hide by the reached level and the
 * configuration, and StartOffers looks after those of the shop. Popups that can change what is
 * shown here get a refresh method as their closing callback. Deactive gives back the second touch
 * and frees the memory of the level list, which the next Active reloads.
 */
namespace Nookery.Game;

/// <summary>The screen between levels: the column of rooms, the play button and the ways to everything else.</summary>
public partial class UIMainMenuScreen : ScreenUI
{
    public Button settingBtn;
    public ButtonOnMenu chestBtn;
    public ButtonOnMenu? shopBtn;
    public Button playBtn;
    public Text playText;
    public Text playLevelText;
    public ButtonOnMenu dailyRewardBtn;
    public ButtonOnMenu onlineRewardBtn;
    public ButtonOnMenu subBtn;

    /// <summary>One for each holiday; each opens its own event.</summary>
    public UIButtonHolidayEvent[] eventButtons = [];

    public ListPreviewLevel listPreviewLevel;
    public Text processAccumulationBoxTxt;
    public Image processAccumulationImg;
    public SceneObject processAccumulationNotifi;
    public ResourcesFx resourcesFx;
    public Button cheatBtn;
    public SceneObject resourceBar;
    public Button? btnVip;
    public SceneObject notifyDailyReward;
    public UIButtonOnlineReward notifyOnlineReward;
    public ProcesStarStreak procesStarStreak;
    public Button? btnMiniGameFindObj;
    public Button? btnMiniGamePiece;
    public Button avatarBtn;
    public Image frameAvtImg;
    public Image avtImg;
    public Button joinFaceBookBtn;

    /// <summary>
    /// Where rewards fly when PlayRewardFX gets no target; the tabbed screen overrides it, because
    /// its play button is out of view under other tabs.
    /// </summary>
    protected virtual SceneObject BoosterGoal => playBtn.Object;

    static DataManager Data => DataManager.Instance;

    static ConfigManager Config => ConfigManager.Instance;

    /// <summary>
    /// Decides both whether the daily button shows and whether the day is checked for its badge, so
    /// the two agree.
    /// </summary>
    static bool HasCalendar => DataManager.Level >= DataManager.CF_UNLOCK_DAILY_REWARD && !DataManager.dailyRewardComplete;

    public override void Initialize(UIManager uiManager)
    {
        base.Initialize(uiManager);
        listPreviewLevel.Initialize();
        BindButtons();

        InitializeShopButtons();
        chestBtn.SetActive(Config.GetStarlightJarConfig().isEnable && InappHelper.Instance.IsContain(UIStarLightJarPopup.Product));
        procesStarStreak.Object.SetActive(DataManager.CheckActiveRollerStreak());
        procesStarStreak.Initialize();
    }

    public override void Active()
    {
        base.Active();
        Input.AllowsSecondTouch = false;
        // ShowNextLevel fills the labels at once, and again when this delayed reload has run.
        // Leaving within the tenth of a second ends the delay, so a hidden screen does not reload
        // the list that Deactive has just freed.
        Tween.Delay(0.1f, ReloadLevels).EndsWhenHidden(Object);
        ShowNextLevel();
        UnlockReward();
        UpdateProcessAccumulationBox();

        AudioManager.Instance.StopAllMusic();
        AudioManager.Instance.PlayMusic("BG", 1, true);
        GameManager.Instance.SwitchState(StatePLay.Home);
        EnableResoureBar(true);
        RestartOnlineGiftClock();
        RefreshDailyBadge();

        var streakRuns = DataManager.CheckActiveRollerStreak();
        procesStarStreak.Object.SetActive(streakRuns);
        if (streakRuns)
            UpdateProcess();

        subBtn.SetActive(DataManager.Level >= ConfigManager.CF_LevelUnlockSubscription);
        joinFaceBookBtn.Object.SetActive(!DataManager.isClickJoinFacebook && DataManager.FacebookLink != "");
        StartOffers();
        RefreshAvatar();
        DebugSystem.GuardCheatControl(cheatBtn.Object);
    }

    public override void Deactive()
    {
        base.Deactive();
        Input.AllowsSecondTouch = true;
        listPreviewLevel.FreeMemory();
    }

    /// <summary>The day has turned while the player was here.</summary>
    public void OnNewDay()
    {
        UnlockReward();
        RefreshDailyBadge();
        StartOffers();
    }

    public void EnableResoureBar(bool shows) => resourceBar.SetActive(shows);

    public void ActiveDailyReward(bool shows) => dailyRewardBtn.SetActive(shows);

    public void UpdateProcess() => procesStarStreak.SetUpInfo();

    public void OnShop(OpenPopupType section) => MenuRoutes.OpenShop(IAP_ShowPosition.home_shop, section);

    public void UpdateProcessAccumulationBox()
    {
        var stars = GameRes.getRes(RES_type.STAR);
        var required = Config.GetStarlightJarConfig().require;
        processAccumulationBoxTxt.text = $"{stars}/{required}";
        // The first branch caps the bar when there are more stars than needed, and also keeps a
        // requirement of zero away from the division. The cast makes the division fractional: 30
        // of 40 stars fill 0.75, where whole numbers would give 0.
        processAccumulationImg.fill = stars >= required ? 1 : (float)stars / required;
        processAccumulationNotifi.SetActive(stars >= required);
    }

    /// <summary>Calls back with each reward's index as it arrives; boosters fly to the play button unless told otherwise.</summary>
    public void PlayRewardFX(Action<int>? callback, IReadOnlyList<DataResource> rewards, SceneObject? posEnd = null) =>
        resourcesFx.PlayClaimResourceFx(callback, rewards, posEnd ?? BoosterGoal);

    /// <summary>Opens the community page; the game pays for the visit when the player comes back.</summary>
    public void GotoFB()
    {
        // An empty link or a failed opening leaves the flag unset, so the button stays and the
        // visit can be tried again.
        if (DataManager.FacebookLink == "" || !Device.Current.OpenLink(DataManager.FacebookLink))
            return;

        DataManager.isClickJoinFacebook = true;
        joinFaceBookBtn.Object.SetActive(false);
    }

    /// <summary>
    /// Adds listeners without removing old ones, so a second call would make one tap act twice. The
    /// nullable buttons may be absent, and the tabbed screen clears one of them before this runs.
    /// </summary>
    void BindButtons()
    {
        playBtn.onClick.Add(OnPlayBtnClicked);
        settingBtn.onClick.Add(OnSetting);
        // RefreshAvatar goes along as the closing callback, so a newly equipped picture or frame
        // appears without leaving the screen.
        avatarBtn.onClick.Add(() => uiManager.ShowPopup<UIProfilePopup>(RefreshAvatar));
        subBtn.Button.onClick.Add(() => uiManager.ShowPopup<UIMembershipPromoPopup>(RefreshAvatar));
        dailyRewardBtn.Button.onClick.Add(() => uiManager.ShowPopup<UIDailyRewardPopup>(RefreshDailyBadge));
        onlineRewardBtn.Button.onClick.Add(() => uiManager.ShowPopup<UIOnlineRewardPopup>(RestartOnlineGiftClock));
        chestBtn.Button.onClick.Add(() => uiManager.ShowPopup<UIStarLightJarPopup>(UpdateProcessAccumulationBox));
        shopBtn?.Button.onClick.Add(() => OnShop(OpenPopupType.None));
        btnVip?.onClick.Add(() => uiManager.ShowPopup<UIVipRoomShop>());
        btnMiniGameFindObj?.onClick.Add(MenuRoutes.OpenFindObject);
        btnMiniGamePiece?.onClick.Add(MenuRoutes.OpenPiecePuzzle);
        joinFaceBookBtn.onClick.Add(GotoFB);
        Array.ForEach(eventButtons, button => button.AddListener());
        cheatBtn.onClick.Add(() => uiManager.ShowPopup<UICheatPanelPopup>());
    }

    void OnPlayBtnClicked()
    {
        TapSound.Play();
        // The result can be ignored: false only says that there was no connection, and the player
        // stays here.
        MenuRoutes.Play();
    }

    void OnSetting()
    {
        TapSound.Play();
        uiManager.ShowPopup<UISettingPopup>().SetType(UISettingPopup.AtHome);
    }

    void ReloadLevels()
    {
        listPreviewLevel.Reload();
        ShowNextLevel();
    }

    void ShowNextLevel()
    {
        // Past the end of the road the button leads into the last room once more.
        var next = Data.LastLevel();
        // VIP rooms have their own check for being done. With index 12 and the room still to be
        // won, the texts are play and level 12; once it is won, the first becomes replay.
        var isDone = next.IsVIP ? Data.CheckDoneMapVip(next.id) : Data.IsLevelFinished(next.id);
        playText.SetKey(isDone ? "hud_replay" : "play");
        playLevelText.SetKey("level_x", next.index);
    }

    void UnlockReward()
    {
        foreach (var button in eventButtons)
            button.SetUIButtonEvent();

        var level = DataManager.Level;
        dailyRewardBtn.SetActive(HasCalendar);
        onlineRewardBtn.SetActive(level >= DataManager.CF_UNLOCK_ONLINE_REWARD);
        btnVip?.Object.SetActive(level >= Config.GetLevelUnlockVip() && Data.CheckMapVip());
        btnMiniGameFindObj?.Object.SetActive(level >= Config.GetLevelUnlockFindObj());
        btnMiniGamePiece?.Object.SetActive(level >= Config.GetLevelUnlockPiecePuzzle());
    }

    void RefreshAvatar()
    {
        // With nothing equipped, or an item without an icon, the picture already there stays
        // instead of turning blank.
        avtImg.sprite = EquippedIcon(ItemType.Avatar) ?? avtImg.sprite;
        frameAvtImg.sprite = EquippedIcon(ItemType.AvatarFrame) ?? frameAvtImg.sprite;

        static Sprite? EquippedIcon(ItemType type) => Data.itemContainer.GetItemObject(DataManager.GetCurrentItemEquiped(type), type)?.icon;
    }

    void RefreshDailyBadge()
    {
        if (HasCalendar)
            UIDailyRewardPopup.CheckDay();
        // The flag is read only after CheckDay has run; without a calendar it is taken as it
        // stands.
        notifyDailyReward.SetActive(UIDailyRewardPopup.ClaimableFlag != 0);
    }

    void RestartOnlineGiftClock() => notifyOnlineReward.timePlay = 0;
}

/*
 * Carries a won level through to whatever comes next. Show promises the bonus, feeds the gift box
 * and then calls Advance, so by the time a button is pressed curLevel is already the coming level,
 * while LevelRestart.Running is still the one that was won. NeedlePopup handles the claims and
 * calls MoveOn once, which leads past a possible ad to CallBackNextLevel. That method chooses
 * between loading at once, the start popup behind the curtain, and home.
 */
namespace Nookery.Game;

/// <summary>Ends a won level: it moves the player's progress on, pays the bonus, and leads to the next level or home.</summary>
public partial class UIWinPopup : NeedlePopup
{
    const string LevelBonus = "level_win";

    public Button btnHome;
    public SceneObject spinBarHolder;

    /// <summary>The buttons, which come when the win sequence is over.</summary>
    public SceneObject content1;

    public CanvasRect iPCharacter;
    public StreakStarFillX streakStarWinPopup;
    public FadeCanvasGroupAlpha canvasGroupAlpha;

    protected override string Bonus => LevelBonus;

    /// <summary>Makes sure of a level's plain bonus even if it is never claimed, and gives its amount.</summary>
    public static int PromiseBonus(InfoLevel won)
    {
        var config = ConfigManager.Instance;
        // A level without an entry in the configuration is paid as difficulty 0.
        var coins = config.GetGoldWin(config.GetLevelInfo(won.id)?.diff ?? 0);
        Data.Promise(LevelBonus, new DataResource(RES_type.GOLD, coins));
        return coins;
    }

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(claimRewardBtn, OnClaimReward);
        Bind(closeRewardBtn, OnCloseReward);
        Bind(btnHome, OnBtnHome);
        canvasGroupAlpha.Initialize();
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        SocialHelper.Instance.submitScore(LEADER_BOARD_TYPE.TYPE_LEVEL, 1);

        Offer(PromiseBonus(LevelRestart.Running));
        content1.SetActive(false);
        ShowBoxClosed();

        var hasGiftBox = DataManager.CF_GIFT_BOX_WIN == 1;
        giftBoxRect.Object.SetActive(hasGiftBox);
        iPCharacter.Object.SetActive(!hasGiftBox);
        if (hasGiftBox)
            AddToGiftBox();
        else
            ActiveContent1();

        // Comes after the bonus and the gift box, since the box looks up the won level by
        // curLevel.
        Advance();
        uiManager.GetScreenActive<UIScreenGameplay>()?.DeactiveFreeze(false);
        // Must follow Offer, which sets the needle swinging and shows both claim buttons; without
        // the rewarded ad this stops the needle and hides the multiplied claim again.
        Arrange(withNeedle: ConfigManager.Instance.IsEnableAdReward(Placement));
    }

    public void ActiveContent1()
    {
        content1.SetActive(true);
        streakStarWinPopup.Show(true, 0, 0.65f);
        streakStarWinPopup.Object.SetActive(false);
    }

    public void OnBtnHome()
    {
        TapSound.Play();
        // Going home pays the plain bonus at once if nothing was claimed. A claim whose coins are
        // still in the air is credited when they arrive, so it is not paid here. Setting isClaim
        // afterwards also turns away a late ad reward.
        if (!isClaim)
            Credit(coinBonus);

        isClaim = true;
        GoHome();
    }

    protected override void MoveOn()
    {
        if (PopupAds.ShowInterstitial(Placement))
            ShowPopupController.Instance.ShowRemoveAdsPack(IAP_ShowPosition.win_popup, _ => CallBackNextLevel());
        else
            CallBackNextLevel();
    }

    /// <summary>Moves on by one level, and then past every room that the player has not bought.</summary>
    static void Advance()
    {
        // The body runs at least once, for the win itself. With level 7 won and 8 an unbought VIP
        // room, curLevel goes to 8 and then 9. It stops at a normal level, a bought room, a
        // missing entry or the end of the catalogue.
        do
        {
            Game.NextLevel();
        }
        while (DataManager.curLevel <= Data.GetTotalLevel()
            && Data.GetInfoLevelByIdx(DataManager.curLevel) is { levelType: not LevelType.Normal } room && !Data.CheckIsBuy(room.id));
    }

    /// <summary>True when a VIP room has just been finished or passed, or one that was reached has not been presented yet.</summary>
    static bool IsShowVipLevelPromo() =>
        Data.GetInfoLevelByIdx(DataManager.curLevel - 1) is { levelType: not LevelType.Normal } || VipRooms.NextToPresent() is not null;

    static void CountLevelAsPlayed()
    {
        GameRes.IncreaseLevel(Level_type.Normal);
        Game.SwitchState(StatePLay.NextPlay);
    }

    static void LoadNext(int loggedIndex, UILoadingPopup? curtain)
    {
        // Only the log depends on the mode and on a catalogue entry; the level is loaded either
        // way.
        if (GameManager.modeGame == ModeGame.Normal && Data.GetInfoLevelByIdx(loggedIndex) is { } logged)
            Game.LogFirLevel("win", logged);

        Game.LoadLevel("next_level", GameManager.modeGame, curtain);
    }

    void CallBackNextLevel()
    {
        // The remove-ads pack may call back after the player has already left this popup.
        if (!isShowing)
            return;

        var config = ConfigManager.Instance;
        var index = DataManager.curLevel;
        var startsAtOnce = index < config.GetLevelUnlockPlayPopup();
        // Levels below the threshold count as played here, even if the promo check below then
        // leads home. Later ones count only when the player presses play in the start popup.
        if (startsAtOnce)
            CountLevelAsPlayed();

        // In the example of level 7 won and room 8 passed, curLevel - 1 is 8, so the player goes
        // home instead of straight into level 9.
        if (IsShowVipLevelPromo())
        {
            GoHome();
            return;
        }

        if (startsAtOnce)
        {
            LoadNext(index - 1, curtain: null);
            Hide();
            return;
        }

        // Judged by the level just won, because Running changes only when another one is loaded.
        var showsStarStreak =
            LevelRestart.IsNormal && DataManager.CheckActiveRollerStreak() && DataManager.Level >= config.GetTurnOnStarStreak();
        if (showsStarStreak || index > Data.GetTotalLevel() || Data.GetInfoLevelByIdx(index) is not { } next)
        {
            GoHome();
            return;
        }

        Hide();
        var curtain = uiManager.ShowPopup<UILoadingPopup>();
        // The curtain stays down under the start popup and is handed on to the load, so the old
        // room does not reappear in between.
        curtain.WhenDown(() => UIPlayLevelPopup.ShowOver(curtain, next, "next_level", Play), lift: false);

        void Play()
        {
            CountLevelAsPlayed();
            LoadNext(index, curtain);
        }
    }

    void GoHome()
    {
        // Ends a box opening that is still running, which would otherwise go on to uncover the
        // claim buttons.
        StopRoutines();
        Game.BackToMenu();
        Hide();
    }

    void Arrange(bool withNeedle)
    {
        isTurn = withNeedle;
        spinBarHolder.SetActive(withNeedle);
        claimBtn.Object.SetActive(withNeedle);
        OfferButtons.PlaceAt(claimBtn, 240);
        // The plain claim moves to the middle when it stands alone, and otherwise sits opposite
        // the multiplied one.
        OfferButtons.PlaceAt(nextClaimBtn, withNeedle ? -240 : 0);
        giftBoxRect.position = new(0, withNeedle ? 0 : -150);
        iPCharacter.position = new(0, withNeedle ? 0 : -200);
        iPCharacter.Object.LocalScale = new(withNeedle ? 0.55f : 0.7f);
    }
}

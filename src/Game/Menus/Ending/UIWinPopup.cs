namespace Nookery.Game;

/// <summary>Ends a won level: it moves the player's progress on, pays the bonus, and leads to the next level or home.</summary>
public partial class UIWinPopup : PopupUI
{
    const string Placement = "win_popup";
    const string Bonus = "level_win";

    public Button nextClaimBtn;
    public Button claimBtn;
    public Button nextBtn;
    public Button btnHome;
    public Text increaseRateTxt;
    public Text cointClaimTxt;
    public Text cointClaimTxt1;

    public CanvasRect arrowRect;

    /// <summary>The needle swings by this many degrees to either side.</summary>
    public float valueAngleStart;

    /// <summary>Degrees a second.</summary>
    public float speedTurn;

    public XReward[] xRewards = [];
    public SceneObject spinBarHolder;
    public SceneObject randomObj;

    public ResourcesFx resourcesFx;

    /// <summary>The buttons, which come when the win sequence is over.</summary>
    public SceneObject content1;

    public CanvasRect iPCharacter;
    public AnimHander animHeader;
    public StreakStarFillX streakStarWinPopup;
    public FadeCanvasGroupAlpha canvasGroupAlpha;

    XReward? xReward;
    float valueAngle;
    bool turnRight;
    bool isTurn;

    // The bonus of this showing has been paid, or is in the air.
    bool isClaim;
    bool isLeaving;

    public int coinBonus { get; private set; }

    static GameManager Game => GameManager.Instance;

    static DataManager Data => DataManager.Instance;

    protected override void OnFrame()
    {
        if (!isTurn)
            return;

        if (Math.Abs(valueAngle) >= valueAngleStart)
            turnRight = valueAngle > 0;

        PointAt(valueAngle + (turnRight ? -speedTurn : speedTurn) * Time.Delta);
    }

    /// <summary>Makes sure of a level's plain bonus even if it is never claimed, and gives its amount.</summary>
    public static int PromiseBonus(InfoLevel won)
    {
        var config = ConfigManager.Instance;
        var coins = config.GetGoldWin(config.GetLevelInfo(won.id)?.diff ?? 0);
        Data.Promise(Bonus, new DataResource(RES_type.GOLD, coins));
        return coins;
    }

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(nextClaimBtn, NextClaim);
        Bind(claimBtn, ClaimBonus);
        Bind(nextBtn, NextLevel);
        Bind(claimRewardBtn, OnClaimReward);
        Bind(closeRewardBtn, OnCloseReward);
        Bind(btnHome, OnBtnHome);
        canvasGroupAlpha.Initialize();
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        SocialHelper.Instance.submitScore(LEADER_BOARD_TYPE.TYPE_LEVEL, 1);

        coinBonus = PromiseBonus(LevelRestart.Running);
        cointClaimTxt1.SetNumber(coinBonus);
        isClaim = isLeaving = false;
        ActionArrow();

        nextClaimBtn.Object.SetActive(true);
        randomObj.SetActive(true);
        nextBtn.Object.SetActive(false);
        content1.SetActive(false);
        ShowBoxClosed();

        var hasGiftBox = DataManager.CF_GIFT_BOX_WIN == 1;
        giftBoxRect.Object.SetActive(hasGiftBox);
        iPCharacter.Object.SetActive(!hasGiftBox);
        if (hasGiftBox)
            AddToGiftBox();
        else
            ActiveContent1();

        Advance();
        uiManager.GetScreenActive<UIScreenGameplay>()?.DeactiveFreeze(false);
        Arrange(withNeedle: ConfigManager.Instance.IsEnableAdReward(Placement));
    }

    public void ActiveContent1()
    {
        content1.SetActive(true);
        streakStarWinPopup.Show(true, 0, 0.65f);
        streakStarWinPopup.Object.SetActive(false);
    }

    public void ActionArrow()
    {
        isTurn = true;
        xReward = null;
        PointAt(valueAngleStart);
    }

    public XReward GetReward(float angle)
    {
        foreach (var zone in xRewards)
        {
            if (zone.valueAngleEnd <= angle && angle <= zone.valueAngleStart)
                return zone;
        }

        return xRewards[0];
    }

    public void NextClaim()
    {
        TapSound.Play();
        if (!Game.CheckConnect() || isClaim)
            return;

        Pay(coinBonus, Bonus, nextClaimBtn, afterwards: () => CallAfter(0.75f, NextLevel));
    }

    public void ClaimBonus()
    {
        TapSound.Play();
        if (!Game.CheckConnect() || isClaim)
            return;

        // The needle stands while the ad runs, and swings on if that ends without a reward.
        isTurn = false;
        PopupAds.ShowRewarded(Placement, PayMultiplied, onGone: () => isTurn = !isClaim);
    }

    public void OnBtnHome()
    {
        TapSound.Play();
        if (!isClaim)
            Credit(coinBonus);

        isClaim = true;
        GoHome();
    }

    public void NextLevel()
    {
        if (!isShowing || isLeaving)
            return;

        TapSound.Play();
        if (!Game.CheckConnect())
        {
            SetActiveBtnNext();
            return;
        }

        isLeaving = true;
        if (PopupAds.ShowInterstitial(Placement))
            ShowPopupController.Instance.ShowRemoveAdsPack(IAP_ShowPosition.win_popup, _ => CallBackNextLevel());
        else
            CallBackNextLevel();
    }

    /// <summary>Moves on by one level, and then past every room that the player has not bought.</summary>
    static void Advance()
    {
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

    static void Credit(int coins)
    {
        Data.Withdraw(Bonus);
        DataManager.AddCoin(coins, "");
    }

    static void CountLevelAsPlayed()
    {
        GameRes.IncreaseLevel(Level_type.Normal);
        Game.SwitchState(StatePLay.NextPlay);
    }

    static void LoadNext(int loggedIndex, UILoadingPopup? curtain)
    {
        if (GameManager.modeGame == ModeGame.Normal && Data.GetInfoLevelByIdx(loggedIndex) is { } logged)
            Game.LogFirLevel("win", logged);

        Game.LoadLevel("next_level", GameManager.modeGame, curtain);
    }

    void CallBackNextLevel()
    {
        if (!isShowing)
            return;

        var config = ConfigManager.Instance;
        var index = DataManager.curLevel;
        var startsAtOnce = index < config.GetLevelUnlockPlayPopup();
        if (startsAtOnce)
            CountLevelAsPlayed();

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

        var showsStarStreak =
            LevelRestart.IsNormal && DataManager.CheckActiveRollerStreak() && DataManager.Level >= config.GetTurnOnStarStreak();
        if (showsStarStreak || index > Data.GetTotalLevel() || Data.GetInfoLevelByIdx(index) is not { } next)
        {
            GoHome();
            return;
        }

        Hide();
        var curtain = uiManager.ShowPopup<UILoadingPopup>();
        curtain.WhenDown(() => UIPlayLevelPopup.ShowOver(curtain, next, "next_level", Play), lift: false);

        void Play()
        {
            CountLevelAsPlayed();
            LoadNext(index, curtain);
        }
    }

    void GoHome()
    {
        StopRoutines();
        Game.BackToMenu();
        Hide();
    }

    void PayMultiplied()
    {
        if (isClaim)
            return;

        claimBtn.Object.SetActive(false);
        nextClaimBtn.Object.SetActive(false);
        Pay(coinBonus * GetReward(valueAngle).increaseRate, "watch_ad_reward", claimBtn, afterwards: SetActiveBtnNext);
    }

    void Pay(int coins, string where, Button from, Action afterwards)
    {
        isClaim = true;
        isTurn = false;
        Data.Promise(Bonus, new DataResource(RES_type.GOLD, coins));
        resourcesFx.PlayClaimCoinFx(Arrived, from.Object);

        void Arrived()
        {
            Credit(coins);
            LogTracker.LogResEarn("reward", where, [new DataResource(RES_type.GOLD, coins)]);
            if (isShowing && IsRunning)
                afterwards();
        }
    }

    void SetActiveBtnNext()
    {
        nextClaimBtn.Object.SetActive(false);
        claimBtn.Object.SetActive(false);
        randomObj.SetActive(false);
        nextBtn.Object.SetActive(true);
    }

    void PointAt(float angle)
    {
        // Past either end it would be in no zone, and the far end would flash the first zone's factor.
        valueAngle = Math.Clamp(angle, -valueAngleStart, valueAngleStart);
        arrowRect.Object.LocalAngles = new(0, 0, valueAngle);

        var zone = GetReward(valueAngle);
        if (zone == xReward)
            return;

        xReward = zone;
        increaseRateTxt.SetKey("claim_x", zone.increaseRate);
        cointClaimTxt.SetNumber(coinBonus * zone.increaseRate);
    }

    void Arrange(bool withNeedle)
    {
        isTurn = withNeedle;
        spinBarHolder.SetActive(withNeedle);
        claimBtn.Object.SetActive(withNeedle);
        OfferButtons.PlaceAt(claimBtn, 240);
        OfferButtons.PlaceAt(nextClaimBtn, withNeedle ? -240 : 0);
        giftBoxRect.position = new(0, withNeedle ? 0 : -150);
        iPCharacter.position = new(0, withNeedle ? 0 : -200);
        iPCharacter.Object.LocalScale = new(withNeedle ? 0.55f : 0.7f);
    }
}

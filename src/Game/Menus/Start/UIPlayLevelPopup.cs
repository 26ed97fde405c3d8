/*
 * Prepares the start of a level: shows what the level is like, lets the player tick boosters, and
 * spends the ticked ones as play begins. An opener shows the popup, which runs Show, and then
 * calls SetInfoLevel, which keeps the whole request and fits streak, boosters and difficulty to it
 * through Take. PLayLevel runs the opener's callback, uses the boosters and loads the level if
 * asked. Detours to the booster shop or the streak explanation hide the popup, and ComeBack shows
 * it again with the kept request.
 */
namespace Nookery.Game;

/// <summary>The popup before a level: its number and difficulty, the win streak, and the boosters to take along.</summary>
public class UIPlayLevelPopup : PopupUI
{
    const int StarRatio = 2;
    const int WandHints = 3;
    const int ExtraSeconds = 30;

    public Button playBtn;
    public Button playAllBoosterBtn;
    public Button closeBtn;
    public Button infoStreakWinBtn;
    public SceneObject iconAds;
    public Text textLevel;
    public Text textHard;

    /// <summary>Stands where a hard level has its warning.</summary>
    public SceneObject motto;

    /// <summary>What the booster that was chosen last does.</summary>
    public Text textDescription;

    public Template streakWin;
    public SceneObject contentRect;
    public BoosterStartGame boosterStarX2;
    public BoosterStartGame boosterMagicwand;
    public BoosterStartGame boosterTimeBuffer;
    public CanvasRect bgContent;
    public SceneObject contentStreakWin;
    public CanvasRect contentBooster;

    /// <summary>The first shows on a hard level, the second on a super hard one.</summary>
    public SceneObject[] headHardObjs = [];

    public SceneObject[] vfxHarrds = [];

    List<StreakWin> streakWins = [];
    Request request;

    /// <summary>Everything that the opener asked for, kept so that the popup can come back after a detour.</summary>
    sealed record Request(InfoLevel Level, int Number, string PlayType, bool IsMain, Action? OnPlay, bool Loads, UILoadingPopup? Curtain);

    public static bool IsFirstShow { get => Prefs.GetInt("is_first_show", 1) == 1; set => Prefs.SetInt("is_first_show", value ? 1 : 0); }

    public InfoLevel infoLevel => request.Level;

    public int idx => request.Number;

    public bool isMain => request.IsMain;

    BoosterStartGame[] Boosters => [boosterStarX2, boosterMagicwand, boosterTimeBuffer];

    /// <summary>
    /// Looks at what is owned, not at what is ticked; it decides whether play-all needs an ad.
    /// </summary>
    bool isAllBooster => Boosters.All(booster => booster.Owned > 0);

    static LevelController Levels => GameManager.Instance.levelController;

    /// <summary>Opens the popup over a curtain that is down; <paramref name="onPlay"/> loads or restarts the level.</summary>
    public static void ShowOver(UILoadingPopup curtain, InfoLevel level, string playType, Action onPlay)
    {
        curtain.emblem.SetActive(false);
        // Passes false for loadLevel, since onPlay does the loading itself; false for isMain also
        // leaves DataManager.curLevel as it is.
        UIManager.Instance.ShowPopup<UIPlayLevelPopup>().SetInfoLevel(level, DataManager.curLevel, playType, false, onPlay, false, curtain);
    }

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(playBtn, PLayLevel);
        Bind(playAllBoosterBtn, OnPLayAllBooster);
        Bind(closeBtn, OnClose);
        Bind(infoStreakWinBtn, OnInfoStreakWin);

        streakWins = StreakWin.MakeRow(streakWin, contentRect);
        // The lambdas look up Levels only when a booster is used, so they act on the controller of
        // that moment.
        boosterStarX2.Initialize(this, RES_type.STARX2, () => Levels.BuffStar(StarRatio));
        boosterMagicwand.Initialize(this, RES_type.MAGICWAND, () => Levels.BuffMagicHint(WandHints));
        boosterTimeBuffer.Initialize(this, RES_type.TIMEBUFFER, () => Levels.AddTimeStartLv(ExtraSeconds));
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        StreakWin.FillRow(streakWins, DataManager.streakWin);

        var config = ConfigManager.Instance;
        // Each booster hands out its first-unlock gift here and raises its gift counter.
        // OfferBoosters reads those counters, so Show has to run before Take.
        boosterStarX2.Show(DataManager.Level >= config.GetLevelUnlockStarX2(), DataManager.giftStarX2);
        boosterMagicwand.Show(DataManager.Level >= config.GetLevelUnlockMagicWand(), DataManager.giftMagicwand);
        boosterTimeBuffer.Show(DataManager.Level >= config.GetLevelUnlockTimeBuffer(), DataManager.giftTimeBuffer);
    }

    /// <summary>The one set-up call, made right after the popup has been shown.</summary>
    public void SetInfoLevel(InfoLevel infoLevel, int idx, string playType, bool isMain, Action? onPlay = null, bool loadLevel = true,
        UILoadingPopup? loadingPopup = null) => Take(new(infoLevel, idx, playType, isMain, onPlay, loadLevel, loadingPopup));

    public void Describe(RES_type booster)
    {
        var info = DataManager.Instance.GetInfoResource(booster);
        textDescription.text = $"{Languages.Get(info.name)}: {Languages.Get(info.des)}";
    }

    /// <summary>
    /// SetUse changes the tick without redrawing it, and refuses a tick for a booster that is of no
    /// use in this level.
    /// </summary>
    public void SetUseAllBooster(bool isUse)
    {
        foreach (var booster in Boosters)
            booster.SetUse(isUse);
    }

    public static void AddGiftBooster(RES_type type)
    {
        if (type == RES_type.STARX2)
            DataManager.giftStarX2++;
        else if (type == RES_type.MAGICWAND)
            DataManager.giftMagicwand++;
        else if (type == RES_type.TIMEBUFFER)
            DataManager.giftTimeBuffer++;
    }

    /// <summary>Makes way for the popup that sells a booster, and comes back when that one hides.</summary>
    public void OfferBooster(RES_type type)
    {
        // The ticks need no keeping: on the way back, Show ticks what is owned, including a
        // booster just bought, and SetOfUse then drops what is useless.
        SetUseAllBooster(false);
        Hide();
        uiManager.ShowPopup<UIBuyBoosterPopup>().SetUpInfo(
            null, DataManager.Instance.GetInfoResource(type), 1, 1, ConfigManager.Instance.GetPriceBooster(type), actionHide: ComeBack);
    }

    public void PLayLevel()
    {
        TapSound.Play();
        if (!CanStart())
            return;

        // A callback that loads or restarts the level runs before the boosters are spent, whereas
        // LoadLevel below runs after them; moving either changes what level state the boosters
        // meet.
        request.OnPlay?.Invoke();
        foreach (var booster in Boosters)
            booster.UseBooster();

        if (request.Loads)
            GameManager.Instance.LoadLevel(request.PlayType, GameManager.modeGame, null);
        Hide();
    }

    public void OnPLayAllBooster()
    {
        // With all the boosters owned no ad is needed, and PLayLevel makes the connection check.
        // Otherwise the check comes before the ad, so that nobody watches one for a start that is
        // then refused.
        if (isAllBooster)
            UseAllBooster();
        else if (CanStart())
            PopupAds.ShowRewarded("play_level_popup", OnReward);

        // A reward that comes when the player has gone on must not start a room.
        void OnReward()
        {
            if (isShowing)
                UseAllBooster();
        }
    }

    public void OnClose()
    {
        SetUseAllBooster(false);
        // Only a main request without a curtain simply hides. Any other goes back to the menu,
        // with resume cleared before Hide is called.
        if (!request.IsMain || request.Curtain is not null)
        {
            request.Curtain?.FadeOut();
            GameManager.Instance.BackToMenu();
            resume = false;
        }

        TapSound.Play();
        Hide();
    }

    public void OnInfoStreakWin()
    {
        // Set before Hide, so that hiding this popup opens the explanation; that one gets ComeBack
        // as its own onClose and leads back here.
        onClose = () => uiManager.ShowPopup<UIInfoStreakWinPopup>(ComeBack);
        Hide();
    }

    /// <summary>A finished VIP room is only looked at, an old level pays no stars, and only a normal one has a countdown.</summary>
    static bool IsOfUse(RES_type booster, InfoLevel level) =>
        !(level.IsVIP && DataManager.Instance.CheckDoneMapVip(level.id)) && booster switch
        {
            RES_type.STARX2 => Level.PaysStars(level.index) || RankingManager.Instance.IsActiveAndEnable(),
            RES_type.TIMEBUFFER => level.levelType == LevelType.Normal,
            _ => true,
        };

    // A retry needs the connection, and is asked before anything is spent on it.
    bool CanStart() => request.PlayType != LevelRestart.AfterLoss || GameManager.Instance.CheckConnect();

    void UseAllBooster()
    {
        SetUseAllBooster(true);
        PLayLevel();
    }

    /// <summary>
    /// Reads request from the popup that gave way, so it is right even if ShowPopup hands back
    /// another instance.
    /// </summary>
    void ComeBack() => uiManager.ShowPopup<UIPlayLevelPopup>().Take(request);

    void Take(Request asked)
    {
        request = asked;
        var level = asked.Level;
        var config = ConfigManager.Instance;
        // The streak row needs three things: a level not yet finished, an index at or past the
        // unlock level, and the normal type.
        Arrange(withStreak: !level.finishLevel && level.index >= config.GetLevelUnlockStreakWin() && level.levelType == LevelType.Normal);

        OfferBoosters(level);

        textLevel.SetKey("level", asked.Number);
        // A level without an entry counts as normal, difficulty 0.
        SetDifficulty(config.GetLevelInfo(level.id)?.diff ?? 0);
        if (asked.IsMain)
            DataManager.curLevel = level.index;
    }

    void OfferBoosters(InfoLevel level)
    {
        // Must come first, because SetOfUse sets isOfUse and unticks what is useless here, and the
        // lines below read both.
        foreach (var booster in Boosters)
            booster.SetOfUse(IsOfUse(booster.res_Type, level));

        // Describes the first ticked booster in the order wand, time, stars. With only time and
        // stars ticked it is the time booster; with none ticked, the wand.
        Describe(Array.Find([boosterMagicwand, boosterTimeBuffer, boosterStarX2], each => each.isUse)?.res_Type ?? RES_type.MAGICWAND);
        var areAllUnlocked = DataManager.giftStarX2 > 0 && DataManager.giftMagicwand > 0 && DataManager.giftTimeBuffer > 0;
        playAllBoosterBtn.Object.SetActive(areAllUnlocked && Boosters.All(booster => booster.isOfUse));
        iconAds.SetActive(!isAllBooster);
    }

    void Arrange(bool withStreak)
    {
        contentStreakWin.SetActive(withStreak);
        bgContent.position = new(0, withStreak ? 0 : 200);
        bgContent.size = new(984, withStreak ? 1150 : 750);
        contentBooster.position = new(0, withStreak ? -310 : 120);
        mainPopUp?.position = new(0, withStreak ? 50 : 0);
    }

    void SetDifficulty(int difficulty)
    {
        foreach (var part in Object.GetAllInChildren<IFollowsDifficulty>())
            part.SetDifficultyLevel(difficulty);

        foreach (var decorations in (SceneObject[][])[headHardObjs, vfxHarrds])
        {
            // Entry i belongs to difficulty i + 1: difficulty 1 shows only the first entry, 2 only
            // the second, and 0 none.
            for (var i = 0; i < decorations.Length; i++)
                decorations[i].SetActive(difficulty == i + 1);
        }

        motto.SetActive(difficulty < 1);
        textHard.Object.SetActive(difficulty > 0);
        textHard.SetKey(difficulty > 1 ? "super_hard_level" : "hard_level");
    }
}

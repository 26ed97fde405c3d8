namespace Nookery.Game;

/// <summary>Owns the running level: loads it behind the curtain, begins it with the chosen boosters, and opens its last popup.</summary>
public class LevelController : Component
{
    public const float MusicVolume = 0.5f;

    const int TuneCount = 7;

    public LevelItemsConfig levelItemsConfig = new();

    /// <summary>The look of an item's likeness in its empty slot.</summary>
    public Material matHint = new() { ghost = 1, outlineColor = Color.White, outlineWidth = 0.04f };

    /// <summary>What marks a slot for the magic wand: the first in flat rooms, the second in solid ones.</summary>
    public Template[] vfxHintStartLVs = [];

    readonly OrderedDictionary<string, int> boosterUseDic = [];
    ContentHandle<Template>? handleCached;
    int lastMucsicBGidx;
    bool isWinSettled;

    /// <summary>Undoes the load that is under way.</summary>
    Action? giveUpLoad;

    public Level? currentLevel { get; private set; }

    /// <summary>The running level's entry, or the last one's.</summary>
    public InfoLevel infoLevel { get; private set; } = new();

    public UIScreenGameplay uiGameplay { get; private set; }

    /// <summary>True from the request for a level until it stands behind the curtain; further requests are ignored meanwhile.</summary>
    public bool isLoad => giveUpLoad is not null;

    /// <summary>The curtain has gone from the running level.</summary>
    public bool HasCurtainLifted { get; private set; }

    /// <summary>How the level was started, for the logs.</summary>
    public string playType { get; private set; } = "";

    /// <summary>The boosters that were bought for the next level wait in these three until it begins.</summary>
    public int ratioStar { get; private set; } = 1;

    public int countHintMagic { get; private set; }
    public float addCountTimeStartLV { get; private set; }

    public int curRatioStar { get; private set; } = 1;
    public int curCountHintMagic { get; private set; }

    public string useBoosterName => boosterUseDic.Count == 0 ? "default" : string.Join(',', boosterUseDic.Keys);
    public string useBoosterQuantity => boosterUseDic.Count == 0 ? "0" : string.Join(',', boosterUseDic.Values);

    /// <summary>An event level carries the player's place as its index, so only its type tells it from the level at that place.</summary>
    static bool CountsForProgress(InfoLevel entry) => entry.levelType != LevelType.Event && DataManager.curLevel >= DataManager.Level;

    public void Initialize() => (addCountTimeStartLV, ratioStar, countHintMagic) = (0, 1, 0);

    /// <summary>Takes a curtain that is already there, or drops one.</summary>
    public void LoadLevel(InfoLevel entry, string playType, UILoadingPopup? curtain = null)
    {
        if (isLoad)
            return;

        var (isGivenUp, heartsTaken) = (false, 0);
        giveUpLoad = GiveUp;
        this.playType = playType;
        GameManager.modeGame = entry.levelType == LevelType.Event ? ModeGame.Event : ModeGame.Normal;
        ResetLevel();
        NoteStart(entry);

        Level? made = null;
        if (curtain is null)
            curtain = UIManager.Instance.ShowPopup<UILoadingPopup>(BeginWhatWasMade);
        else
            curtain.Show(BeginWhatWasMade);

        curtain.WhenDown(null, lift: false);
        var startTime = Time.Real;
        ContentDownloadManager.Instance.LoadAsset<Template>(entry.ChosenBundle, OnLoaded, false);

        void OnLoaded(ContentHandle<Template> handle)
        {
            if (isGivenUp)
            {
                handle.Release();
                return;
            }

            if (handle.Result?.Root.Get<Level>() is null)
            {
                giveUpLoad = null;
                handle.Release();
                curtain.FadeOut();
                GameManager.Instance.BackToMenu();
                return;
            }

            var hearts = DataManager.Heart;
            if (entry.levelType == LevelType.Normal)
                DataManager.DecreaseHeart(1, playType);
            heartsTaken = hearts - DataManager.Heart;

            curtain.WhenDown(() =>
            {
                if (isGivenUp)
                {
                    handle.Release();
                    return;
                }

                giveUpLoad = null;
                UnloadLevel();
                DebugSystem.Log($"Loaded:{Time.Real - startTime:0.###}");
                made = MakeLevel(entry, handle);
            }, lift: true);
        }

        void GiveUp()
        {
            (isGivenUp, giveUpLoad) = (true, null);
            if (heartsTaken > 0)
                DataManager.IncreaseHeart(heartsTaken);
            curtain?.WhenDown(null, lift: true);
        }

        void BeginWhatWasMade()
        {
            if (made.Exists())
                BeginLevel(made);
        }
    }

    /// <summary>A level that is still loading is not made, and costs no heart.</summary>
    public void GiveUpLoad() => giveUpLoad?.Invoke();

    public void ReloadLevel(string playType, UILoadingPopup? curtain = null) => LoadLevel(infoLevel, playType, curtain);

    public void UnloadLevel()
    {
        UIManager.Instance.tutorialCtrl.ClearTutorial();
        if (currentLevel is not { } level)
            return;

        CloseLevelPopups();
        level.ResetInteractHandler();
        level.SaveLevel();
        if (level is { IsVIP: true, isPreview: false })
            LocalSaveManager.Instance.ForceSave();
        level.KillTween();
        level.Object.Destroy();
        handleCached?.Release();
        (currentLevel, handleCached) = (null, null);
    }

    public void Pause() => currentLevel.OrNull()?.Pause();

    public void Resume() => currentLevel.OrNull()?.Resume();

    public void ResetLevel()
    {
        (curRatioStar, curCountHintMagic) = (1, 0);
        boosterUseDic.Clear();
    }

    public void AddTimeStartLv(int seconds) => addCountTimeStartLV = seconds;

    public void BuffStar(int ratio) => ratioStar = ratio;

    public void BuffMagicHint(int count) => countHintMagic = count;

    public void AddBoosterUse(string name)
    {
        if (name.Length > 0)
            boosterUseDic[name] = boosterUseDic.GetValueOrDefault(name) + 1;
    }

    public void AddHintMagicWand(int amount) => curCountHintMagic += amount;

    public void AddTimeToCurrentLevel(float seconds) => currentLevel?.TriggerAddTime(seconds);

    /// <summary>The screen adds the seconds to the level when it has shown them.</summary>
    public void StreakWinBonus(float seconds, int index)
    {
        if (seconds > 0 && infoLevel.levelType == LevelType.Normal)
            uiGameplay.AddStreakWin(seconds, index);
    }

    public int GetIdCurLevel() => infoLevel.id;

    /// <summary>The level's time limit: an experiment's, or else the catalogue's.</summary>
    public float GetCountdownTime(InfoLevel entry)
    {
        var seconds = ABTestConfig.Config_ABTestLevel().configTimeOfLevels.GetValueOrDefault($"{entry.id}", entry.timeLevel);
        LogTracker.requireTime = (int)seconds;
        return seconds;
    }

    /// <summary>Counts the running level's win for the streak and the player's score, once.</summary>
    public void SettleWin()
    {
        if (isWinSettled)
            return;

        isWinSettled = true;
        if (CountsForProgress(infoLevel))
            DataManager.streakWin++;

        if (StarStreak.CountsFor(infoLevel))
            StarStreak.CountWin();

        if (DataManager.curLevel == DataManager.Level)
        {
            // The stored count begins at 1 and is raised by the first start too.
            PersonalizeSystem.Instance.OnCompleteLevel(DataManager.Level, Math.Max(DataManager.PlayCurrentLevelCount - 1, 1));
            (DataManager.PlayCurrentLevelCount, DataManager.TempLose) = (1, 0);
        }
    }

    public void OnLevelWin()
    {
        FIRhelper.logEvent($"log_level{GameManager.CurrentLevel:000}_win");

        // Before the popup opens, because showing it advances the progress.
        SettleWin();
        if (DataManager.levelShowRate == DataManager.Level)
            SDKManager.Instance.showRate(ShowWinPopup);
        else
            ShowWinPopup();

        static void ShowWinPopup() => UIManager.Instance.ShowPopup<UIWinPopup>();
    }

    public void OnLevelEventWin() => UIManager.Instance.ShowPopup<UIWinHolidayEventPopup>();

    public void OnLevelLose()
    {
        FIRhelper.logEvent($"log_level{GameManager.CurrentLevel:000}_lose");
        UIManager.Instance.ShowPopup<UILosePopup>();
        if (CountsForProgress(infoLevel))
            DataManager.streakWin = 0;
    }

    public void OnTimeOut(int stars)
    {
        if (currentLevel is { } level && level.idxProcess < level.maxProcess)
            UIManager.Instance.ShowPopup<UITimeOutPopup>().SetUpStarText(stars);
    }

    /// <summary>The last step was already under way when the time ran out: there is nothing left to buy time for.</summary>
    public void CancelTimeOut()
    {
        if (UIManager.Instance.GetPopupExist<UITimeOutPopup>() is { isShowing: true } popup)
            popup.Hide();
    }

    public void KillTweens() => Tween.Kill(this);

    /// <summary>Plays one of the rooms' tunes, never the same one twice in a row.</summary>
    public void PlayRandomMusicBackground()
    {
        var last = lastMucsicBGidx;
        while (lastMucsicBGidx == last)
            lastMucsicBGidx = Dice.Range(1, TuneCount + 1);

        AudioManager.Instance.PlayMusic($"map_{lastMucsicBGidx}", MusicVolume, true);
    }

    static void CloseLevelPopups()
    {
        foreach (var popup in UIManager.Instance.popupHolder.GetAllInChildren<PopupUI>().Where(IsOfALevel))
        {
            (popup.onClose, popup.resume) = (null, false);
            popup.Hide();
        }

        static bool IsOfALevel(PopupUI popup) => popup is { isShowing: true } and (UITimeOutPopup or UISettingPopup or UIWarningPopup
            or UIReplayPopup or UIBuyBoosterPopup or UIUnlockBooster or UIRateMapVipPopup or UILosePopup or UIWinPopup
            or UIWinHolidayEventPopup);
    }

    static void NoteStart(InfoLevel entry)
    {
        FIRhelper.logEvent($"log_level{entry.index:000}_play");
        GameManager.CurrentLevel = LogTracker.CurrentLevel = DataManager.curLevel = entry.index;
        LogTracker.SetLevelType(entry);
        if (!CountsForProgress(entry))
            return;

        DataManager.CurrentLevelID = entry.id;
        if (entry.index == DataManager.Level)
            DataManager.PlayCurrentLevelCount++;
    }

    Level MakeLevel(InfoLevel entry, ContentHandle<Template> handle)
    {
        (infoLevel, handleCached, HasCurtainLifted, isWinSettled) = (entry.Copy(), handle, false, false);
        uiGameplay = UIManager.Instance.ShowScreen<UIIngameScreenIOS>();

        var level = currentLevel = handle.Result!.Spawn<Level>(Object);
        level.UpdateTime += uiGameplay.UpdateTime;
        level.UpdateProcess += uiGameplay.UpdateProcess;
        level.UpdateProcessTxt += uiGameplay.UpdateCount;

        GameManager.Instance.camCtrl.ChangeMode(level.GetLevelType());
        level.Initialize(this, uiGameplay, levelItemsConfig.GetLevelInfo(entry.id), infoLevel);
        level.TriggerUpdateText();
        return level;
    }

    void BeginLevel(Level level)
    {
        HasCurtainLifted = true;
        var streakBonuses = ConfigManager.Instance.GetStreakWinBonus();
        var hasStreak = infoLevel.levelType == LevelType.Normal && CountsForProgress(infoLevel) &&
            DataManager.curLevel >= ConfigManager.Instance.GetLevelUnlockStreakWin();
        var streakIndex = hasStreak ? Math.Min(DataManager.streakWin, streakBonuses.Length) - 1 : -1;
        var streakSeconds = streakIndex < 0 ? 0 : streakBonuses[streakIndex];
        if (streakIndex >= 0)
        {
            level.Pause();
            LogTracker.requireTime += streakSeconds;
        }

        uiGameplay.idxDelay = 0;
        ApplyStartBoosters();
        if (level.delayTimeBegin > 0)
            Tween.Delay(level.delayTimeBegin, level.Begin).WithId(this);
        else
            level.Begin();

        level.PlayBGM();
        StreakWinBonus(streakSeconds, streakIndex);
        uiGameplay.CheckFade();
    }

    // Their use is counted here and not when they are bought, because loading a level starts the count afresh.
    void ApplyStartBoosters()
    {
        if (addCountTimeStartLV > 0 && infoLevel.levelType == LevelType.Normal)
        {
            LogTracker.requireTime += (int)addCountTimeStartLV;
            uiGameplay.AddTimeStartLV(addCountTimeStartLV);
            AddBoosterUse("time_buffer");
        }
        else if (addCountTimeStartLV > 0)
        {
            GameRes.AddRes(RES_type.TIMEBUFFER, 1, "start_lv");
        }

        if (ratioStar > 1)
        {
            uiGameplay.AddStarX2();
            curRatioStar = ratioStar;
            AddBoosterUse("star_x2");
        }

        if (countHintMagic > 0)
        {
            uiGameplay.AddMagicWand();
            curCountHintMagic = countHintMagic;
            AddBoosterUse("magic_wand");
        }

        Initialize();
    }
}

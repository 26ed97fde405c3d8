namespace Nookery.Game;

/// <summary>The ways in which the lose, replay and pause popups begin the running level again, or give it up.</summary>
static class LevelRestart
{
    public const string AfterLoss = "restart_lose";
    public const string InGame = "restart_ingame";
    public const string AfterWin = "restart_win";

    /// <summary>The catalogue entry of the level that was loaded last.</summary>
    public static InfoLevel Running => Game.levelController.infoLevel;

    public static Level? Room => Game.levelController.currentLevel.OrNull();

    public static bool IsNormal => Running.levelType == LevelType.Normal;

    public static bool IsEvent => Running.levelType == LevelType.Event;

    public static bool IsNewest => DataManager.curLevel >= DataManager.Level;

    public static bool HasHeart => DataManager.Heart > 0 || HeartManager.Instance.HasUnlimitedHeart(out _);

    /// <summary>Whether giving the running level up leaves the player with a heart less.</summary>
    public static bool CostsHeart => IsNormal && HeartManager.Instance.IsEnable && !HeartManager.Instance.HasUnlimitedHeart(out _);

    /// <summary>Whether it costs stars: only the newest level pays those that are earned in it.</summary>
    public static bool CostsStars => !IsEvent && Level.CollectsStars;

    /// <summary>Whether it costs a win streak.</summary>
    public static bool CostsStreak => IsNormal && IsNewest && DataManager.streakWin > 0;

    /// <summary>Whether the player is to be warned of it.</summary>
    public static bool CostsAnything => IsNormal && (CostsHeart || CostsStars || CostsStreak);

    static GameManager Game => GameManager.Instance;

    /// <summary>Only giving up the newest normal level costs the streaks.</summary>
    public static void BreakStreaks()
    {
        if (!IsNormal || !IsNewest)
            return;

        DataManager.streakWin = 0;
        DataManager.AddStreakWin(0);
    }

    /// <summary>Makes a VIP room forget what has been placed in it.</summary>
    public static void ClearRoom()
    {
        Room?.ClearLevelVip();
        DataManager.Instance.ClearDataMapVip(Running.id);
    }

    public static void LogRetry(string place) => Game.LogFirLevel(place, Running);

    /// <summary>
    /// Drops the curtain and begins again. A normal level asks for a heart and shows its start popup; any other restarts at once,
    /// as <paramref name="roomPlayType"/>. With <paramref name="logsEnd"/> the attempt that is given up is reported as ended.
    /// </summary>
    public static void BehindCurtain(string roomPlayType, bool logsEnd)
    {
        BreakStreaks();
        var curtain = UIManager.Instance.ShowPopup<UILoadingPopup>();
        if (IsNormal)
        {
            curtain.WhenDown(AskForHeart, lift: false);
            return;
        }

        LogAttempt();
        curtain.WhenDown(() => Game.RestartLevel(roomPlayType, curtain), lift: false);

        void AskForHeart()
        {
            if (HasHeart)
                OfferStart();
            else
                UIManager.Instance.ShowPopup<UIBuyMoreHeartPopup>(OfferStart);
        }

        void OfferStart()
        {
            if (HasHeart)
            {
                UIPlayLevelPopup.ShowOver(curtain, Running, InGame, Restart);
            }
            else if (Room is not null)
            {
                if (logsEnd)
                    LogTracker.LogLevelEnd("exit");

                curtain.FadeOut();
                Game.BackToMenu();
            }
        }

        void Restart()
        {
            LogAttempt();
            Game.RestartLevel(InGame, curtain);
        }

        void LogAttempt()
        {
            if (logsEnd)
                LogTracker.LogLevelEnd("retry");

            LogRetry("ingame");
        }
    }

    /// <summary>
    /// Lets <paramref name="restart"/> use one of the event's free plays; it says whether it did. With none left the player goes
    /// home to the event's popup, where more are sold.
    /// </summary>
    public static void WithFreePlay(Func<bool> restart)
    {
        var events = EventManager.Instance;
        if (events.FreePlaysLeft == 0)
            GoHomeToEvent();
        else if (restart())
            events.currentPlayFreeEvent++;
    }

    /// <summary>Goes home behind the curtain, and opens the selected event's popup when that has lifted.</summary>
    public static void GoHomeToEvent()
    {
        var events = EventManager.Instance;
        UIManager.Instance.ShowPopup<UILoadingPopup>(() => events.ShowPopupEvent(events.HolidayEventType, null))
            .WhenDown(Game.BackToMenuNoLoading, lift: true);
    }
}

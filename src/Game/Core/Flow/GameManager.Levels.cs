namespace Nookery.Game;

// Starting levels, and moving on after a win.
public sealed partial class GameManager
{
    const string FromHome = "home";

    bool firstPlaySession;

    /// <summary>Plays the reached level.</summary>
    public void StartPlay()
    {
        var level = Player.LastLevel();
        LogFirLevel("main", level);
        levelController.LoadLevel(level, FromHome, null);
    }

    /// <summary>Plays the level at the player's place in the list, or goes home where there is none that may be entered.</summary>
    public void LoadLevel(string playType, ModeGame modeGame = ModeGame.Normal, UILoadingPopup? loadingPopup = null)
    {
        GameManager.modeGame = modeGame;
        if (!firstPlaySession)
            FIRhelper.logEvent("first_play_session");
        firstPlaySession = true;

        var place = DataManager.curLevel;
        if (place > Player.GetTotalLevel() || Player.GetInfoLevelByIdx(place) is not { } level)
        {
            BackToMenu();
            return;
        }

        if (level.levelType == LevelType.Event)
            return;

        if (level.levelType == LevelType.Normal || Player.CheckIsBuy(level.id) || HasAnySubActivated())
        {
            levelController.LoadLevel(level, playType, loadingPopup);
            return;
        }

        loadingPopup?.FadeOut();
        BackToMenu();
    }

    public void LoadIdMap(int id)
    {
        if (Player.GetInfoLevelById(id) is { } level)
            levelController.LoadLevel(level, FromHome, null);
    }

    public void LoadLevelEvent(InfoLevel? infoLevel)
    {
        if (infoLevel is null)
        {
            BackToMenu();
            return;
        }

        levelController.LoadLevel(infoLevel, FromHome, null);
    }

    /// <summary>Moves one place on, after the last level to one past the list, and saves.</summary>
    public void NextLevel()
    {
        if (DataManager.curLevel > Player.GetTotalLevel())
            return;

        if (++DataManager.curLevel > DataManager.Level)
        {
            DataManager.SetLevel(DataManager.curLevel, nameof(NextLevel));
            DataManager.CurrentLevelID = Player.LastLevel().id;
        }

        LocalSaveManager.Instance.SaveData();
    }

    /// <summary>Plays the running level again. At the front of the progress that ends the streaks.</summary>
    public void RestartLevel(string playType, UILoadingPopup? loadingPopup = null)
    {
        statePLay = StatePLay.Replay;
        if (levelController.infoLevel is { levelType: LevelType.Normal } && DataManager.curLevel >= DataManager.Level)
        {
            DataManager.streakWin = 0;
            DataManager.AddStreakWin(0);
        }

        levelController.ReloadLevel(playType, loadingPopup);
    }

    /// <summary>Logs the start of a level as its first play or a replay; <paramref name="key"/> says from where.</summary>
    public void LogFirLevel(string key, InfoLevel infoLevel)
    {
        var playedKey = $"first_play_{infoLevel.id}";
        var kind = Prefs.GetInt(playedKey) == 0 ? "firstplay" : "replay";
        Prefs.SetInt(playedKey, 1);
        FIRhelper.logEvent($"log_level{infoLevel.index:000}_{kind}_{key}_{(infoLevel.index < DataManager.Level ? 1 : 0)}");
    }
}

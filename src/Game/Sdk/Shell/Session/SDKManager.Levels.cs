/*
 * Times one level at a time and reports its start and end to analytics. onPlayGame stores the
 * level, mode and difficulty in prefs, TimeLevel adds up the seconds, and onEndGame reads the
 * stored values back, so its caller passes only the outcome and the place. The open flag is held
 * in statusCheckFollowPlay and in prefs; OnCreated restores it, and OnStarted ends a level left
 * open as EndOther.
 */
namespace Nookery.Game;

// The time spent in levels. The open level is kept in prefs, so that the next start can close it after a crash.
public sealed partial class SDKManager
{
    const string LevelOpenKey = "mem_status_play";
    const string LevelKey = "mem_lv_play_4_log";
    const string ModeKey = "mem_mode_play_4_log";
    const string DifficultyKey = "mem_dif_play_4_log";
    const string TotalPlayKey = "mem_tot_tim_gpla";

    /// <summary>
    /// Held in memory only, so a level closed at the next start reports 0 seconds.
    /// </summary>
    float duarationPlayLv;

    /// <summary>The seconds spent in all levels.</summary>
    public int totalTimePlayGame => Prefs.GetInt(TotalPlayKey);

    /// <summary>1 while a level is open.</summary>
    public int statusCheckFollowPlay { get; private set; }

    public void onPlayGame(int lv, LevelPassStatus statusplay, string where, string mode, TypeDif type)
    {
        // A mismatch is only logged: the new level still replaces the stored one and the clock
        // restarts.
        if (statusCheckFollowPlay == 1)
            Log.Error("tesskit: sdkmanager Follow Play game is wrong, let double check end game!!!!!!!!!!!!");

        duarationPlayLv = 0;
        Prefs.SetInt(LevelOpenKey, statusCheckFollowPlay = 1);
        Prefs.SetInt(LevelKey, lv);
        Prefs.SetString(ModeKey, mode);
        Prefs.SetInt(DifficultyKey, (int)type);

        LogLevelEvents(mode, lv, statusplay switch
        {
            LevelPassStatus.PlayRe => ["play", "playre"],
            LevelPassStatus.PlayAgain => ["play", "playagain"],
            _ => ["play"],
        });
        LogEventApi.Instance().logLevel(lv, mode, type, statusplay, 0, where);
    }

    public void onEndGame(LevelPassStatus stateEnd, string where)
    {
        if (statusCheckFollowPlay != 1)
            Log.Error("tesskit: sdkmanager Follow Play game is wrong, let double check play game!!!!!!!!!!!!");

        // The seconds are copied first because the next line zeroes the field.
        var (level, mode, seconds) = (Prefs.GetInt(LevelKey, 1), Prefs.GetString(ModeKey), duarationPlayLv);
        duarationPlayLv = 0;
        Prefs.SetInt(LevelOpenKey, statusCheckFollowPlay = 0);
        Prefs.SetInt(TotalPlayKey, totalTimePlayGame + (int)seconds);

        LogLevelEvents(mode, level, stateEnd switch
        {
            LevelPassStatus.Win => ["win"],
            LevelPassStatus.WinAgain => ["win", "winagain"],
            LevelPassStatus.Lose => ["lose"],
            LevelPassStatus.LoseAgain => ["lose", "loseagain"],
            LevelPassStatus.Skip => ["skip"],
            _ => ["endother"],
        });
        LogEventApi.Instance().logLevel(level, mode, (TypeDif)Prefs.GetInt(DifficultyKey, 1), stateEnd, (int)seconds, where);

        // Tests the uncut value, so 10.4 seconds pass although 10 were logged and added to the
        // total.
        if (seconds > 10)
            AdsHelper.Instance.checkChangeSpecialCon();
    }

    void TimeLevel()
    {
        if (statusCheckFollowPlay == 1 && Time.Scale > 0)
            duarationPlayLv += Time.RealDelta;
    }

    static void LogLevelEvents(string mode, int level, string[] names)
    {
        // Level 7 won in mode "x" gives level_x_007_win; with an empty mode it is level_007_win.
        foreach (var name in names)
            FIRhelper.logEvent($"level_{(mode == "" ? "" : mode + "_")}{level:000}_{name}");
    }
}

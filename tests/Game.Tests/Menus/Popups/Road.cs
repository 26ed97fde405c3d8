/*
 * Takes a test quickly into a room and on to its win, loss, pause or start popup. Start extends
 * Street.Start with an exact number of coins, InRoom adds the opening of the player's next room,
 * and Lose joins RunOutOfTime and GiveUp. The helpers that return a popup wait for it first, so
 * the caller can tap it at once.
 */
namespace Nookery.Game.Tests;

/// <summary>Short cuts along the road from room to room, for the tests of its popups.</summary>
static class Road
{
    /// <summary>The rate prompt would stand between a win and its popup.</summary>
    public static GameRun Start(int level, int coins = 0, int vipAt = 99, params (string Key, object Value)[] prefs)
    {
        var all = prefs.ToDictionary(pref => pref.Key, pref => pref.Value);
        // Set after the caller's values, so it replaces one given for the same key.
        all["cf_lv_show_rate"] = 999;
        var game = Street.Start(levels: 14, level, vipAt, prefs: all);
        // Adding the difference makes the balance exactly coins, whatever the new game began with.
        DataManager.AddCoin(coins - DataManager.Gold, "");
        return game;
    }

    public static GameRun InRoom(int level, int coins = 0, int vipAt = 99, params (string Key, object Value)[] prefs)
    {
        var game = Start(level, coins, vipAt, prefs);
        game.StartRoom(DataManager.Instance.LastLevel());
        return game;
    }

    /// <summary>From now on each rewarded ad answers at once with its reward.</summary>
    public static void RewardAds() => Prefs.SetInt("key_mem_rm_ads", 2);

    public static void GoOffline()
    {
        Prefs.SetInt("cf_count_open_checkcon", 0);
        Device.Current.Reachability = Reachability.None;
    }

    public static int Owned(RES_type type) => GameRes.getRes(type, 0);

    public static UIWinPopup Win(this GameRun game)
    {
        // The room is won without placing its items: the level is finished first, then the
        // controller is told of the win.
        game.Level.TryToFinish();
        game.Controller.OnLevelWin();
        var popup = game.WaitForPopup<UIWinPopup>();
        game.Run(0.3f);
        return popup;
    }

    public static UITimeOutPopup RunOutOfTime(this GameRun game)
    {
        // The timer is started here so that the countdown runs even if no move has been made. With
        // 0.05 seconds left the popup follows within a few frames.
        game.Level.StartTimer();
        game.Level.countdown = 0.05f;
        return game.WaitForPopup<UITimeOutPopup>();
    }

    public static UILosePopup Lose(this GameRun game) => game.GiveUp(game.RunOutOfTime());

    public static UILosePopup GiveUp(this GameRun game, UITimeOutPopup timeOut)
    {
        // The number of pages varies with what is at stake, so the loop reads indexPopup anew each
        // time and ends when the popup has closed.
        while (timeOut.isShowing)
        {
            game.Tap(timeOut.popups[timeOut.indexPopup].closeBtn);
            game.Run(0.4f);
        }

        return game.WaitForPopup<UILosePopup>();
    }

    public static UISettingPopup Pause(this GameRun game)
    {
        game.Tap(game.Hud.btnPause);
        return game.WaitForPopup<UISettingPopup>();
    }

    public static UIPlayLevelPopup OpenStart(this GameRun game)
    {
        // This popup needs its level before it is used, which is why the general Open is not
        // enough for it.
        UIManager.Instance.ShowPopup<UIPlayLevelPopup>().SetInfoLevel(DataManager.Instance.LastLevel(), DataManager.Level, "home", true);
        return game.WaitForPopup<UIPlayLevelPopup>();
    }

    public static T Open<T>(this GameRun game) where T : PopupUI
    {
        UIManager.Instance.ShowPopup<T>();
        return game.WaitForPopup<T>();
    }

    /// <summary>A second tap follows the first before anything has had time to move away.</summary>
    public static void DoubleTap(this GameRun game, Button button)
    {
        // The point is taken before the first tap because that tap may close or move the button.
        // The second tap goes to the same place, whatever is there by then.
        var point = Canvas.ScreenPointOf(button.Object);
        game.Tap(button);
        game.Host.Tap(point);
    }
}

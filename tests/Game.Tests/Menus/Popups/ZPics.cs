/*
 * Saves numbered pictures of the game's popups in three languages to a folder for each under /tmp.
 * It asserts nothing itself, so it fails only when a step throws. The steps form one long session:
 * the pictures at home come first, then those over a room, and level, coins and prefs carry over
 * from one to the next. File numbers follow the order of the shots, so a shot added in the middle
 * renames all later ones.
 */
namespace Nookery.Game.Tests;
public class ZPics
{
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(6)]
    public void All(int lang)
    {
        using var game = Road.Start(level: 10, coins: 350, prefs: [("streakWin", 2)]);
        var l = DataManager.Instance.selectableLanguages.Data[lang];
        DataManager.Instance.SetLanguage(l); MutilLanguage.Instance().setLang(l.MultiLanguageKey);
        Directory.CreateDirectory($"/tmp/pp{lang}");
        int n = 0;
        void Shot() => game.SavePicture($"/tmp/pp{lang}/{n++:00}.png", 0.3f);
        var s = game.OpenStart(); game.Run(2); game.Tap(s.boosterStarX2.btn); Shot();
        // 36 is Instance (4) plus NonPublic (32). The method is found by its name as text, so
        // renaming it breaks this at run time and not in the build.
        var set = s.GetType().GetMethod("SetDifficulty", (System.Reflection.BindingFlags)36)!;
        set.Invoke(s, [1]); game.Run(1); Shot(); set.Invoke(s, [2]); game.Run(1); Shot();
        game.ClosePopups();
        DataManager.SetLevel(7); game.OpenStart(); Shot(); game.ClosePopups(); DataManager.SetLevel(10);
        // The optional step runs before the wait, so the picture shows its effect.
        void One<T>(Action<T>? a = null) where T : PopupUI { var p = game.Open<T>(); a?.Invoke(p); game.Run(0.9f); Shot(); game.ClosePopups(); }
        One<UIInfoStreakWinPopup>(); One<UISettingPopup>(p => { p.SetType(0); p.musicBtn.SwitchStatus(); }); One<UILanguagePopup>(); One<UIProfilePopup>(); One<UIProfilePopup>(p => p.SelectPanel(1));
        One<UIShopPopup>(); One<UIClearCachePopup>(); One<UIConnectionPopup>();
        game.StartRoom(DataManager.Instance.LastLevel()); game.Run(4); game.Place();
        One<UIBuyMoreHeartPopup>(); One<UIReplayPopup>();
        One<UIBuyBoosterPopup>(p => p.SetUpInfo(null, DataManager.Instance.GetInfoResource(RES_type.COMPASS), 1, 1, 400));
        foreach (var t in new[] { RES_type.HINT, RES_type.FREEZE_TIME, RES_type.COMPASS })
            One<UIUnlockBooster>(p => { p.SetUpInfo(null, DataManager.Instance.GetInfoResource(t), 3); game.Run(0.6f); });
        var pause = game.Pause(); Shot(); game.Tap(pause.homeBtn); var w = game.WaitForPopup<UIWarningPopup>(); Shot();
        game.Tap(w.btnExit); game.Run(2.2f); Shot(); game.Tap(w.loseStreakWarning!.closeButton!); game.Run(1);
        var to = game.RunOutOfTime();
        // Each popup is pictured before it is closed, since closing it brings up the next.
        for (var i = 0; i < 3; i++) { Shot(); game.Tap(to.popups[i].closeBtn); game.Run(0.8f); }
        Shot(); game.ClosePopups();
        game.StartRoom(DataManager.Instance.LastLevel()); game.Win(); game.Run(1); Shot(); game.ClosePopups();
        Road.AllowAds(); game.Open<UIWinPopup>(); game.Run(1); Shot(); game.ClosePopups();
        DataManager.CF_GIFT_BOX_WIN = 1; DataManager.processGift = 3; DataManager.giftBox = 6;
        game.Open<UIWinPopup>(); game.Run(2); Shot(); game.ClosePopups();
        game.Open<UIWinPopup>(); game.Run(4.5f); Shot();
    }
}

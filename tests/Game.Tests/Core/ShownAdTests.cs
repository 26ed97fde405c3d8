/*
 * Plugs in ShownAds, sends its reports one at a time and looks at what the game does between them.
 * One test follows the pause, the room's clock and the callbacks of a rewarded ad. The other
 * follows the way from a room to the home screen, which an interstitial holds up.
 */
namespace Nookery.Game.Tests;

/// <summary>The game around ads that do show, and whose every report the test gives by hand.</summary>
public class ShownAdTests
{
    static GameManager Game => GameManager.Instance;

    [Theory]
    [InlineData("rewarded gone ", AD_State.AD_REWARD_OK, AD_State.AD_CLOSE)]
    [InlineData("gone ", AD_State.AD_CLOSE2)]
    [InlineData("gone ", AD_State.AD_SHOW_FAIL)]
    public void The_game_is_paused_until_a_rewarded_ad_has_gone(string outcome, params AD_State[] reports)
    {
        using var game = new GameRun();
        var room = game.StartRoom(1);
        room.StartTimer();
        var (left, ads) = (room.countdown, ShownAds.PlugIn());
        var heard = "";
        Game.ShowAdsGift("win_popup", 1, () => heard += "rewarded ", () => heard += "gone ");
        // A second ad that is asked for while the first is up gets a nonzero result, and its
        // request must not disturb the first one's callbacks.
        Assert.NotEqual(0, Game.ShowAdsGift("buy_heart", 1, null));

        foreach (var report in reports)
        {
            game.Run(1);
            // Checked before each report, so the reward alone must not end the pause.
            Assert.Equal((true, left), (GameManager.IsPause, room.countdown));
            ads.Report!(report);
        }

        Assert.Equal((outcome, false), (heard, GameManager.IsPause));
        game.Run(1);
        Assert.Equal(left - 1, room.countdown, 0.05f);
    }

    [Fact]
    public void The_way_home_waits_for_the_interstitial_and_is_taken_once()
    {
        using var game = new GameRun();
        game.StartRoom(DataManager.Instance.LastLevel());
        var ads = ShownAds.PlugIn();
        Game.BackToMenu();
        game.Run(3);
        Assert.True(game.IsInRoom);

        ads.Report!(AD_State.AD_CLOSE);
        game.WaitForHome();
        // A second closing report for the same ad must not set off the way home again.
        ads.Report(AD_State.AD_CLOSE2);
        game.Run(0.2f);
        Assert.True(game.IsHome);
    }
}

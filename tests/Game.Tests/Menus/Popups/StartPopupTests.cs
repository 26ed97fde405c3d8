/*
 * Drives the popup that opens before a level, from its booster ticks to the room it starts. The
 * tests get a running game from Road, at home or already in a room, tap the popup's own buttons
 * and then look at what is left of the boosters, at the coins or at the room. Boosters are handed
 * out when the popup opens and spent when play is tapped, so the order of opening, ticking and
 * playing decides the numbers.
 */
namespace Nookery.Game.Tests;

public class StartPopupTests
{
    [Fact]
    public void A_booster_is_given_once_when_its_level_is_reached()
    {
        using var game = Road.Start(level: 7);
        game.Tap(game.OpenStart().closeBtn);
        // The first opening already gave the wand; a gift that was repeated at each opening would
        // make its count 2 here.
        var popup = game.OpenStart();
        game.Tap(popup.boosterStarX2.btn);
        Assert.True(popup.isShowing && popup.boosterMagicwand.isUse && !popup.boosterStarX2.isUse);
        Assert.Equal([0, 1, 0], Stock());

        game.Tap(popup.closeBtn);
        // From 7 to 9 the two missing boosters arrive at the next opening, while the wand stays at
        // 1.
        DataManager.SetLevel(9);
        game.OpenStart();
        Assert.Equal([1, 1, 1], Stock());
    }

    [Fact]
    public void It_says_what_the_chosen_booster_does()
    {
        using var game = Road.Start(level: 10);
        var popup = game.OpenStart();
        Assert.Contains(Languages.Get("res_magicwand_des"), popup.textDescription.text);

        // At level 10 the boosters open ticked, so this tap unticks one, and the description still
        // has to follow it.
        game.Tap(popup.boosterStarX2.btn);
        Assert.Contains(Languages.Get("res_starx2_des"), popup.textDescription.text);
    }

    [Fact]
    public void Only_ticked_boosters_are_spent_and_reach_the_room()
    {
        using var game = Road.Start(level: 10);
        var popup = game.OpenStart();
        // This unticks the wand, which is why it alone is left at 1 below.
        game.Tap(popup.boosterMagicwand.btn);
        game.DoubleTap(popup.playBtn);
        game.WaitForRoom();
        game.Run(5);

        Assert.Equal([0, 1, 0], Stock());
        Assert.Equal(2, game.Controller.curRatioStar);
        // A range, since some seconds run off the clock before it is read.
        Assert.InRange(game.Level.countdown, 215, 230);
        Assert.False(game.Level.IsPaused);
    }

    /// <summary>
    /// The player is at level 10 and the VIP room at place 9, so the rows are the current level, an
    /// earlier one, and the VIP room before and after it is finished. At place 5, for example, only
    /// the star booster is kept.
    /// </summary>
    [Theory]
    [InlineData(10, false, "0 0 0")]
    [InlineData(5, false, "1 0 0")]
    [InlineData(9, false, "1 0 1")]
    [InlineData(9, true, "1 1 1")]
    public void A_booster_that_could_do_nothing_in_the_room_is_kept(int place, bool isFinished, string left)
    {
        using var game = Road.Start(level: 10, vipAt: 9);
        DataManager.Instance.AddBuyLevel(Street.VipId);
        if (isFinished)
            DataManager.Instance.SetMapVIpDone(Street.VipId);

        MenuRoutes.OpenStartPopup(DataManager.Instance.GetLevelByIdx(place)!, place);
        var popup = game.WaitForPopup<UIPlayLevelPopup>();
        BoosterStartGame[] boosters = [popup.boosterStarX2, popup.boosterMagicwand, popup.boosterTimeBuffer];
        // With all three ticked, a booster that is kept was held back by the game and not by a
        // missing tick.
        foreach (var unticked in boosters.Where(booster => !booster.isUse))
            game.Tap(unticked.btn);
        game.Tap(popup.playBtn);

        Assert.Equal(left, string.Join(' ', Stock()));
    }

    [Fact]
    public void It_comes_back_from_buying_a_booster_and_from_the_streak_lesson()
    {
        // The pref marks the star gift as already given, so none is owned and the tap below leads
        // to buying one for all 200 coins.
        using var game = Road.Start(level: 10, coins: 200, prefs: ("gift_starx2", 1));
        var popup = game.OpenStart();
        Assert.True(popup.iconAds.IsActiveInScene);

        game.Tap(popup.boosterStarX2.btn);
        game.DoubleTap(game.WaitForPopup<UIBuyBoosterPopup>().buyCoinBtn);
        game.Tap(game.WaitForPopup<UIPlayLevelPopup>().infoStreakWinBtn);
        game.Tap(game.WaitForPopup<UIInfoStreakWinPopup>().closeBtn);
        popup = game.WaitForPopup<UIPlayLevelPopup>();

        Assert.Equal((0, 1, 10), (DataManager.Gold, Road.Owned(RES_type.STARX2), popup.infoLevel.index));
        Assert.True(popup.boosterStarX2.isUse && popup.playAllBoosterBtn.Object.IsActive);
    }

    [Fact]
    public void An_offline_retry_spends_nothing_and_keeps_the_popup()
    {
        using var game = Road.InRoom(level: 10);
        game.Tap(game.Lose().btnRetry);
        var popup = game.WaitForPopup<UIPlayLevelPopup>();

        Road.GoOffline();
        game.Tap(popup.playBtn);

        Assert.True(popup.isShowing);
        Assert.Equal([1, 1, 1], Stock());
    }

    [Fact]
    public void Closing_it_over_the_curtain_leads_home()
    {
        using var game = Road.InRoom(level: 10);
        game.Tap(game.Lose().btnRetry);
        game.Tap(game.WaitForPopup<UIPlayLevelPopup>().closeBtn);

        game.WaitForHome();
        Assert.Null(game.Controller.currentLevel);
    }

    /// <summary>
    /// The order is star, wand, time buffer, and the expected arrays rely on it.
    /// </summary>
    static int[] Stock() => [Road.Owned(RES_type.STARX2), Road.Owned(RES_type.MAGICWAND), Road.Owned(RES_type.TIMEBUFFER)];
}

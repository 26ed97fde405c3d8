/*
 * Checks what the popup after a won room pays and where it leads. The tests win a room that Road
 * has started, tap the popup's buttons and compare the coins and the level. The player starts
 * without coins and a plain claim is worth 20, so a second payment would show as 40. Time is run
 * on between taps, because payments and the move to the next room take a while.
 */
namespace Nookery.Game.Tests;

public class WinPopupTests
{
    /// <summary>
    /// After level 5 the next room starts directly; after level 6 the start popup of level 7 comes
    /// first and has to be played.
    /// </summary>
    [Theory]
    [InlineData(5, false)]
    [InlineData(6, true)]
    public void A_claim_pays_once_and_leads_to_the_next_room(int level, bool byStartPopup)
    {
        using var game = Road.InRoom(level);
        var popup = game.Win();

        game.DoubleTap(popup.nextClaimBtn);
        game.RunUntil(() => !popup.isShowing);
        if (byStartPopup)
            game.Tap(game.WaitForPopup<UIPlayLevelPopup>().playBtn);

        Assert.Equal(level + 1, game.WaitForRoom().currentInfo.index);
        Assert.Equal(20, DataManager.Gold);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Home_pays_only_what_was_not_claimed_and_cancels_the_move(bool claimsFirst)
    {
        using var game = Road.InRoom(level: 4);
        var popup = game.Win();
        if (claimsFirst)
        {
            game.Tap(popup.nextClaimBtn);
            game.RunUntil(() => DataManager.Gold > 0);
            // The coins are in, but the move to the next room is still due, so the tap on home has
            // something to cancel.
            game.Run(0.1f);
        }

        game.DoubleTap(popup.btnHome);
        game.WaitForHome();
        // Gives a move that was not cancelled the time to show itself.
        game.Run(3);

        Assert.True(game.IsHome);
        Assert.Equal((20, 5), (DataManager.Gold, DataManager.Level));
    }

    [Fact]
    public void Every_unbought_room_in_a_row_is_passed_over()
    {
        using var game = Road.InRoom(level: 4, vipAt: 5);
        // Places 5 and 6 are now both unbought VIP rooms, so a win at 4 has to lead to 7.
        DataManager.Instance.GetInfoLevelByIdx(6)!.levelType = LevelType.Vip;

        var popup = game.Win();
        Assert.Equal(7, DataManager.Level);

        DataManager.Instance.GetInfoLevelByIdx(6)!.levelType = LevelType.Normal;
        game.Tap(popup.nextClaimBtn);
        game.WaitForHome();
    }

    [Fact]
    public void The_needle_multiplies_after_an_ad_and_swings_on_without_one()
    {
        using var game = Road.InRoom(level: 4);
        var popup = game.Win();
        game.Tap(popup.claimBtn);
        game.CloseAd();
        // Seeing 40 and then 100, twice and five times 20, shows that the needle still swings
        // after an ad without a reward.
        game.RunUntil(() => popup.cointClaimTxt.text == "40");
        game.RunUntil(() => popup.cointClaimTxt.text == "100");

        Road.RewardAds();
        game.Tap(popup.claimBtn);
        game.Run(1.5f);
        Assert.Equal(100, DataManager.Gold);

        game.Tap(popup.btnHome);
        Assert.Equal(100, DataManager.Gold);
    }

    [Theory]
    [InlineData(false, 100)]
    [InlineData(true, 200)]
    public void The_fifth_win_opens_the_gift_box_and_an_ad_doubles_only_its_coins(bool watchesAd, int coins)
    {
        // Four wins are already counted, so this one is the fifth.
        using var game = Road.InRoom(level: 4, prefs: [("cf_gift_box_win", 1), ("process_gift", 4), ("gift_Box", 7)]);
        Road.RewardAds();
        var hints = Road.Owned(RES_type.HINT);
        var popup = game.Win();
        game.RunUntil(() => popup.contentRewardObj.IsActive);
        game.Run(0.5f);

        game.DoubleTap(watchesAd ? popup.claimRewardBtn : popup.closeRewardBtn);
        game.Run(2);

        Assert.Equal((coins, hints + 1), (DataManager.Gold, Road.Owned(RES_type.HINT)));
        Assert.Equal((0, 2, 0f), (DataManager.processGift, DataManager.giftBox, popup.fillImg.fill));
        // The room's own coins are claimed only here, after the comparison, so the gold above is
        // the box's alone.
        game.Tap(popup.nextClaimBtn);
    }
}

/*
 * Checks the calendar of seven daily gifts: its order, its payment by button or by ad, and the
 * configured table that can replace the built-in one. Days pass by moving Time.UtcNow, and the
 * popup is opened through its button on the home screen. A claim first shows the list of what was
 * received, which Collect then closes.
 */
namespace Nookery.Game.Tests;

public sealed class CalendarTests
{
    [Fact]
    public void Seven_days_are_claimed_one_a_day_and_a_missed_day_waits()
    {
        using var game = Gifts.Start(new());
        Road.RewardAds();
        for (var day = 1; day <= 7; day++)
        {
            var popup = Open(game);
            // Card indexes start at 0, so day 3 is index 2. It is still day 3 after the gap of
            // five days that follows day 2.
            Assert.Equal(day - 1, Array.FindIndex(popup.dailyRewards, card => card.activeObject.IsActive));
            game.DoubleTap(day == 3 ? popup.claimAdsBtn : popup.claimBtn);
            game.Collect();

            // After the seventh claim the home button is gone, so the popup cannot be opened
            // again.
            if (day < 7)
            {
                Assert.False(Open(game).claimBtn.interactable);
                game.ClosePopups();
            }

            Time.UtcNow += TimeSpan.FromDays(day == 2 ? 5 : 1);
        }

        var (gold, hints, freezes, compasses, _) = Gifts.Purse;
        // Day 3 counts twice for its ad. Hints, freezes and compasses are added up because random
        // boosters can turn into different kinds.
        Assert.Equal((100 + 2 * 200 + 300 + 500, 4 + 2), (gold, hints + freezes + compasses));
        Assert.Equal((1, 0), (Road.Owned(RES_type.MAGICWAND), Road.Owned(RES_type.RANDOMBOOSTERS)));
        Assert.False(Gifts.Home.dailyRewardBtn.Object.IsActive);
    }

    [Fact]
    public void A_late_ad_pays_neither_a_claimed_day_nor_the_next()
    {
        using var game = Gifts.Start(new());
        var (popup, ads) = (Open(game), ShownAds.PlugIn());
        game.Tap(popup.claimAdsBtn);
        game.Tap(popup.claimBtn);
        game.Collect();
        Time.UtcNow += TimeSpan.FromDays(1);
        Open(game);

        // The ad reports only now, a day after its own gift was claimed by button. Day 2 must stay
        // unpaid and claimable.
        ads.Report!(AD_State.AD_REWARD_OK);
        game.Run(1);

        Assert.Equal((100, 2, 1), (DataManager.Gold, UIDailyRewardPopup.CurrentDay, UIDailyRewardPopup.ClaimableFlag));
    }

    [Fact]
    public void A_day_that_is_cut_short_is_paid_once()
    {
        using var game = Gifts.Start(new());
        game.Press<UIReceiveRewardPopup>(Open(game).claimBtn);
        game.Restart(killed: true);
        game.ClosePopups();

        Assert.Equal(100, DataManager.Gold);
        Assert.False(Open(game).claimBtn.interactable);
    }

    /// <summary>
    /// An unsound table leaves the built-in 100 coins. The second row is sound in itself but has
    /// only six days, and the first shows that a surplus number in a reward is ignored.
    /// </summary>
    [Theory]
    [InlineData("[[0,7,99]]", 7, 7)]
    [InlineData("[[0,7]]", 6, 100)]
    [InlineData("[[0]]", 7, 100)]
    [InlineData("[null]", 7, 100)]
    [InlineData("[[14,1]]", 7, 100)]
    [InlineData("[[0,-7]]", 7, 100)]
    [InlineData("[[0,", 7, 100)]
    public void Only_a_sound_table_of_seven_days_replaces_the_built_in_one(string firstDay, int days, int coins)
    {
        using var game = new GameRun();
        var others = Enumerable.Range(2, days - 1).Select(day => $$"""{"day":{{day}},"rewards":[[2,1]]},""");
        // Day 1 is written last, so reading it at index 0 also checks that the days are sorted.
        ConfigManager.CF_DAILY_REWARD = $$"""{"dailyRewards":[{{string.Concat(others)}}{"day":1,"rewards":{{firstDay}}}]}""";

        Assert.Equal(coins, DataManager.Instance.dailyRewardSO.GetDailyRewards()[0].rewards[0].rewardAmount);
    }

    static UIDailyRewardPopup Open(GameRun game) => game.Press<UIDailyRewardPopup>(Gifts.Home.dailyRewardBtn);
}

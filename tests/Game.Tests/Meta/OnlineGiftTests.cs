/*
 * Plays the online gifts through a whole running game and reads the outcome from the purse, the
 * popup's rows and the marker on the home screen. Each test starts its own game and only then
 * moves the shared static clocks, DataManager.TimePlay for minutes played and Time.UtcNow for the
 * date. Open reaches the popup by its button at home, as a player does.
 */
namespace Nookery.Game.Tests;

public sealed class OnlineGiftTests
{
    [Fact]
    public void The_gifts_are_claimed_in_their_order_once_each_and_come_back_the_next_day()
    {
        using var game = Gifts.Start(new() { Level = 5 });
        Road.RewardAds();
        DataManager.TimePlay = 3600;
        var popup = Open(game);
        // An hour of play covers every row, as the loop below goes on to show, so only the order
        // of the gifts can refuse this claim.
        popup.ClaimIndex(1);
        Assert.Null(game.Popup<UIReceiveRewardPopup>());

        foreach (var (index, row) in popup.onlineRewards.Index())
        {
            game.Tap(index == 0 ? row.claimBtn : row.claimAdsBtn);
            // A second claim of the gift just tapped, made before its reward is collected. The
            // purse total below would be too high if it paid again.
            popup.ClaimIndex(index);
            game.Collect();
        }

        Assert.Equal((350, 1, 0, 1, 0), Gifts.Purse);
        game.ClosePopups();
        game.Run(0.5f);
        Assert.False(Gifts.Home.notifyOnlineReward.notify.IsActive);

        game.Restart(after: TimeSpan.FromDays(1));
        game.ClosePopups();
        Assert.All(Open(game).onlineRewards, row => Assert.Equal((false, true), (row.claimedObject.IsActive, row.freeObject.IsActive)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_game_left_running_into_the_next_day_counts_its_minutes_anew(bool staysOpen)
    {
        using var game = Gifts.Start(new() { Level = 5 });
        DataManager.TimePlay = 3600;
        var popup = Open(game);
        popup.ClaimIndex(0);
        game.Collect();
        if (!staysOpen)
            game.ClosePopups();

        Time.UtcNow += TimeSpan.FromDays(1);
        if (staysOpen)
            game.Run(60);
        else
            Open(game);

        // The same popup object is asked in both cases, so its rows must have been reset either by
        // the running game or by the second opening.
        popup.ClaimIndex(0);
        Assert.Null(game.Popup<UIReceiveRewardPopup>());
        Assert.All(popup.onlineRewards, row => Assert.False(row.claimedObject.IsActive));
        // Up to a minute of the new day may have passed; the 3600 of the day before would fall
        // outside the range.
        Assert.InRange(DataManager.Instance.GetTimePlay(), 0, 60);
        Assert.InRange(Gifts.Home.notifyOnlineReward.timePlay, 0, 60);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_days_first_gift_is_marked_at_home_before_the_popup_has_been_opened(bool restarts)
    {
        using var game = Gifts.Start(new() { Level = 5 });
        DataManager.TimePlay = 300;
        Open(game).ClaimIndex(0);
        game.Collect();
        game.ClosePopups();

        Time.UtcNow += TimeSpan.FromDays(1);
        if (restarts)
            game.Restart();
        else
            game.Run(60);

        Assert.False(Gifts.Home.notifyOnlineReward.notify.IsActive);
        // The popup stays shut after the day changes, so the marker has to follow the new count
        // without it.
        DataManager.TimePlay = 300;
        game.Run(1);
        Assert.True(Gifts.Home.notifyOnlineReward.notify.IsActive);
    }

    [Fact]
    public void One_button_for_all_gifts_lists_each_kind_once_and_doubles_for_an_ad()
    {
        const string Table = """{"onlineRewards":[{"timeReward":0,"rewards":[[0,10],[2,1],[0,5]]}]}""";
        using var game = Gifts.Start(new() { Level = 5, Prefs = { ["cf_online_reward"] = Table } });
        Road.RewardAds();
        Open(game).OnClaimAdsBtnClicked();
        var rows = game.WaitForPopup<UIReceiveRewardPopup>().holder.GetAllInChildren<UIRewardItemInfo>();

        // The two entries of kind 0 become one row: (10 + 5) x 2 = 30. The single entry of kind 2
        // gives 1 x 2 = 2.
        Assert.Equal(["x30", "x2"], rows.Select(row => row.amountText.text));
    }

    [Fact]
    public void A_gift_becomes_ready_while_the_player_watches()
    {
        using var game = Gifts.Start(new() { Level = 5 });
        DataManager.TimePlay = 290;
        var rows = Open(game).onlineRewards;
        Assert.False(rows[0].claimBtn.Object.IsActive);

        game.Run(10);
        Assert.True(rows[0].claimBtn.Object.IsActive && Gifts.Home.notifyOnlineReward.notify.IsActive);

        DataManager.TimePlay += 600;
        game.Run(0.1f);
        // At about 900 the second row is full, yet its button stays hidden because the first gift
        // is still unclaimed.
        Assert.Equal((1, false), (rows[1].slider.fill, rows[1].claimAdsBtn.Object.IsActive));
        Assert.Equal(0.5, rows[2].slider.fill, tolerance: 0.03);
    }

    static UIOnlineRewardPopup Open(GameRun game) => game.Press<UIOnlineRewardPopup>(Gifts.Home.onlineRewardBtn);
}

/*
 * Checks the chest that opens when the collected stars reach a target. Opening it and taking its
 * reward are two taps with an animation between them, and the tests look at the gold and the next
 * target after both, also when the game is killed in between.
 */
namespace Nookery.Game.Tests;

public sealed class ChestTests
{
    [Fact]
    public void Each_chest_pays_its_tier_once_and_doubles_the_target()
    {
        using var game = Gifts.Start(new());
        // The targets are 100, 200 and 400, so 399 stars open two chests and miss the third by
        // one.
        DataManager.AddStar(399);
        // These are running totals: the second chest pays 150.
        foreach (var gold in (int[])[100, 250])
        {
            var popup = game.Open<UIProcessPiggyPopup>();
            game.DoubleTap(popup.claimBtn);
            game.Run(3);
            game.DoubleTap(popup.claimRewardBtn);
            game.Run(3);
            Assert.Equal(gold, DataManager.Gold);
        }

        var third = game.Open<UIProcessPiggyPopup>();
        Assert.Equal(("399/400", false), (third.processTxt.text, third.claimBtn.Object.IsActive));
        game.Tap(third.continueBtn);
        game.WaitForRoom();
    }

    [Theory]
    [InlineData(false, 0, 100)]
    [InlineData(true, 100, 200)]
    public void A_chest_that_is_cut_short_is_either_still_to_open_or_paid(bool isCollected, int gold, int target)
    {
        using var game = Gifts.Start(new());
        DataManager.AddStar(100);
        var popup = game.Open<UIProcessPiggyPopup>();
        game.Tap(popup.claimBtn);
        game.Run(3);
        if (isCollected)
            game.Tap(popup.claimRewardBtn);
        // No time is run after the last tap, so the reward and the doubled target must already be
        // stored with it.
        game.Restart(killed: true);

        Assert.Equal((gold, target), (DataManager.Gold, DataManager.AccumulationBox));
    }

    [Fact]
    public void The_tier_follows_the_target_from_one_to_seven()
    {
        using var game = new GameRun();
        // Each doubling of 100 is one tier: 100 is tier 1, 101 already tier 2, and 6400, six
        // doublings on, reaches the top tier 7.
        foreach (var (target, tier) in ((int, int)[])[(0, 1), (30, 1), (100, 1), (101, 2), (400, 3), (6400, 7), (int.MaxValue, 7)])
        {
            DataManager.AccumulationBox = target;
            Assert.Equal(tier, UIProcessPiggyPopup.GetRewardThreshold());
        }
    }

    [Fact]
    public void Continuing_offers_a_vip_room_that_is_not_owned()
    {
        using var game = Street.Start(levels: 6, level: 3, vipAt: 3);
        game.Press<UIVipPromoPopup>(game.Open<UIProcessPiggyPopup>().continueBtn);
    }
}

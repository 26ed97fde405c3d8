/*
 * Drives the rewarded buttons through a running game in which ads are refused, fail, are closed
 * early, are watched, are reported late or have been bought off. Each key of the offers table
 * leads to a button and to a count of what it has paid, and the theories take their cases from
 * those keys. Start must come before an offer is opened, since opening one changes the player's
 * data and sets the point from which payments are counted. LoseEndOfAd plays an ad whose closing
 * goes unreported and hands back the report, which the tests send later.
 */
using static Nookery.Game.Tests.AdViewer;

namespace Nookery.Game.Tests;

/// <summary>Every rewarded button of the game, under the shipped configuration and without a connection.</summary>
public sealed class RewardedButtonTests
{
    // How to get to the button, and how often its reward has been paid since.
    static readonly Dictionary<string, Func<GameRun, (Button Button, Func<int> Paid)>> offers = new()
    {
        ["heart"] = game =>
        {
            // The sum brings the hearts to exactly 2 whatever they were, so 5 become 2 by adding
            // -3. The count starts afresh each time the offer is opened.
            DataManager.AddHeart(2 - DataManager.Heart);
            return (game.Open<UIBuyMoreHeartPopup>().buyWithAdButton, () => DataManager.Heart - 2);
        },
        ["booster"] = game =>
        {
            // The hints are read on the left before the popup opens on the right, so the count
            // starts from what the player owned before any reward.
            var (hints, popup) = (Road.Owned(RES_type.HINT), UIManager.Instance.ShowPopup<UIBuyBoosterPopup>());
            popup.SetUpInfo(null, DataManager.Instance.GetInfoResource(RES_type.HINT), 1, 1, 500);
            return (game.WaitForPopup<UIBuyBoosterPopup>().buyFreeBtn, () => Road.Owned(RES_type.HINT) - hints);
        },
        ["seconds"] = game => (game.RunOutOfTime().popups[0].buyFreeBtn, () => (int)MathF.Round(game.Level.countdown / 60)),
        ["coins"] = game => (game.Win().claimBtn, () => DataManager.Gold is >= 40 and <= 100 ? 1 : DataManager.Gold),
        ["gift box"] = game =>
        {
            (DataManager.processGift, DataManager.giftBox) = (4, 7);
            // The gift fields have to be set before the win that uses them. The button is handed
            // out only once the reward is on display. Gold / 200 is a whole-number division: 199
            // coins count as no payment, 400 as two.
            var popup = game.Win();
            game.RunUntil(() => popup.contentRewardObj.IsActive);
            game.Run(0.5f);
            return (popup.claimRewardBtn, () => DataManager.Gold / 200);
        },
        ["all boosters"] = game => (game.OpenStart().playAllBoosterBtn, () => game.Controller.curRatioStar - 1),
    };

    public static TheoryData<string> Offers => [.. offers.Keys];

    [Theory]
    [MemberData(nameof(Offers))]
    public void Only_an_ad_that_was_watched_pays_and_the_button_works_again_after_anything_else(string offer)
    {
        // Only the gift box case starts with its box due, because the box would otherwise turn up
        // in the wins of the other offers too.
        using var game = Start(isGiftBoxDue: offer == "gift box");
        var (button, paid) = offers[offer](game);

        // Each fault is tried alone, and both use the same button that must pay at the end.
        // Opening the offer again would reset its count.
        Misbehave(plugin => plugin.RefusesShows = true);
        Misbehave(plugin => plugin.FailsShows = true);

        game.WaitForGift();
        game.Tap(button);
        // Read while the ad is up. Closing it at once must leave both the payment and the level's
        // time as they were.
        var clock = game.Level.countdown;
        game.CloseAd();
        Assert.Equal((0, clock), (paid(), game.Level.countdown));

        game.Run(2.5f);
        game.Tap(button);
        game.WatchAd();
        game.Run(3);
        Assert.Equal((1, false, false), (paid(), GameManager.IsPause, Time.IsHeld));

        // Gives both networks the same fault for one tap, so neither can stand in for the other,
        // and checks that no ad, payment or pause is left behind. The flags are cleared at the
        // end, or the next step would inherit them.
        void Misbehave(Action<Services.PlaceholderPlugin> how)
        {
            Services.PlaceholderPlugin[] plugins = [Placeholders[AdNetwork.Max], Placeholders[AdNetwork.AdMob]];
            game.WaitForGift();
            Array.ForEach(plugins, how);
            game.Tap(button);
            game.Run(1);
            Assert.Equal((0, null, false), (paid(), Placeholders.FullScreen, GameManager.IsPause));
            Array.ForEach(plugins, plugin => plugin.RefusesShows = plugin.FailsShows = false);
        }
    }

    [Theory]
    [MemberData(nameof(Offers))]
    public void When_the_end_of_an_ad_is_not_reported_the_game_goes_on_and_a_late_report_still_pays_once(string offer)
    {
        using var game = Start(isGiftBoxDue: offer == "gift box");
        var (button, paid) = offers[offer](game);
        var reportEnd = LoseEndOfAd(game, button);
        Assert.Equal((0, false), (paid(), GameManager.IsPause));

        // The report is sent twice to show that the second one adds no second payment.
        reportEnd();
        reportEnd();
        game.Run(3);
        Assert.Equal((1, false), (paid(), GameManager.IsPause));
    }

    [Theory]
    [MemberData(nameof(Offers))]
    public void A_reward_that_comes_when_the_player_has_gone_home_disturbs_nothing_there(string offer)
    {
        using var game = Start(isGiftBoxDue: offer == "gift box");
        // The player leaves with the reward still outstanding. Its amount is not checked, only
        // that the late report does not take the game away from home.
        var reportEnd = LoseEndOfAd(game, offers[offer](game).Button);
        GameManager.Instance.BackToMenu();
        game.WaitForHome();
        game.ClosePopups();

        reportEnd();
        game.Run(3);

        Assert.True(game.IsHome);
    }

    [Theory]
    [MemberData(nameof(Offers))]
    public void Whoever_has_bought_ads_off_is_paid_at_once_and_only_once(string offer)
    {
        using var game = Start(isGiftBoxDue: offer == "gift box");
        // The purchase is made before the offer is opened, so the popup is built with ads already
        // off and the icon check below applies to it.
        AdsHelper.setRemoveAds(InappHelper.Instance.getReceiver("removeads")!.removeads);
        var (button, paid) = offers[offer](game);
        Assert.DoesNotContain(button.Object.GetAllInChildren<Image>(includeInactive: false),
            image => image is { Enabled: true, sprite.Key: "ui/icons/video-ad" });

        // With no ad to cover the button, the second tap can reach it as well. One payment is
        // still all that is allowed.
        game.DoubleTap(button);
        game.Run(3);
        Assert.Equal((1, null, false), (paid(), Placeholders.FullScreen, GameManager.IsPause));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_running_clock_stands_under_the_ad_and_AdMob_steps_in_when_MAX_has_none(bool holdsTime)
    {
        using var game = new GameRun(new() { Level = 4, BeforeStart = () => Placeholders[AdNetwork.Max].FailsLoads = true });
        game.StartRoom(DataManager.Instance.LastLevel()).StartTimer();
        game.WaitForGift();
        var (clock, rewards) = (game.Level.countdown, 0);

        GameManager.Instance.ShowAdsGift("buy_booster_popup", 4, () => rewards++);
        Time.IsHeld = holdsTime;
        // Twenty seconds pass under the ad and the level's clock must not move, whether or not
        // time was held by the test. The ad has then run long enough for a plain CloseAd to bring
        // the reward, unlike in the first test, where it is closed at once.
        game.Run(20);
        Assert.Equal((AdNetwork.AdMob, clock), (Placeholders.FullScreen!.Network, game.Level.countdown));
        game.CloseAd();

        Assert.Equal(1, rewards);
        Assert.True(game.Level.countdown < clock);
    }

    [Fact]
    public void A_tap_before_any_ad_has_loaded_is_refused_and_starts_the_load()
    {
        using var game = new GameRun();

        // The refused call is itself what starts the load: half a second later the same call shows
        // an ad.
        Assert.Equal(AdsHelper.NoAd, GameManager.Instance.ShowAdsGift("buy_more_heart", 2, null));
        game.Run(0.5f);
        Assert.Equal(AdsHelper.Shown, GameManager.Instance.ShowAdsGift("buy_more_heart", 2, null));
    }

    [Fact]
    public void A_clock_that_is_set_back_after_an_ad_holds_up_none_of_the_next()
    {
        using var game = new GameRun();
        var rewards = 0;
        for (var round = 0; round < 3; round++)
        {
            game.WaitForGift();
            Assert.Equal(AdsHelper.Shown, GameManager.Instance.ShowAdsGift("buy_more_heart", 2, () => rewards++));
            game.WatchAd();
            game.Run(round * 3);
            // Each round leaves the clock an hour earlier than the ad just watched. A wait
            // measured from that ad by the clock alone would hold up the next round for an hour.
            Time.UtcNow -= TimeSpan.FromHours(1);
        }

        Assert.Equal(3, rewards);
    }

    [Theory]
    [InlineData("heart", false)]
    [InlineData("booster", false)]
    [InlineData("seconds", false)]
    [InlineData("heart", true)]
    public void A_day_has_three_free_ones(string offer, bool isWithoutAds)
    {
        using var game = Start(isGiftBoxDue: false);
        if (isWithoutAds)
            Road.RewardAds();

        for (var round = 0; round < 3; round++)
        {
            game.WaitForGift();
            // Opened anew in each round, which resets the count, so 1 is expected each time and
            // not 1, 2, 3.
            var (button, paid) = offers[offer](game);
            game.Tap(button);
            if (!isWithoutAds)
                game.WatchAd();
            game.Run(3);
            Assert.Equal(1, paid());
        }

        // The fourth opening finds the button hidden. The limit also holds for a player without
        // ads, who was paid without watching.
        Assert.False(offers[offer](game).Button.Object.IsActive);
    }

    [Fact]
    public void Offers_that_an_earlier_version_has_hidden_come_back()
    {
        const string hidden = """{ "placementInfos": [{ "placement": "win_popup", "level": 1 }] }""";
        using var game = new GameRun(new() { Config = { ["cf_adreward_sys"] = hidden } });
        Assert.False(ConfigManager.Instance.IsEnableAdReward("win_popup"));

        // The new file no longer holds the entry that hid the offer, so after the restart nothing
        // of the earlier one may linger.
        SdkRun.WriteConfig("""{ "cf_show_langage": 0 }""");
        game.Restart();

        Assert.True(ConfigManager.Instance.IsEnableAdReward("win_popup"));
    }

    /// <summary>Watches an ad whose plugin does not say that it has been closed, and returns what says so later.</summary>
    static Action LoseEndOfAd(GameRun game, Button button)
    {
        game.WaitForGift();
        game.Tap(button);
        game.RunUntil(() => Placeholders.FullScreen is not null);
        var plugin = Placeholders[Placeholders.FullScreen!.Network];
        // Without this event the game stays paused after the ad, as asserted below. The callers
        // then find it running again after the three seconds, without having had the report.
        plugin.Omits.Add(AdEventKind.Dismissed);
        game.WatchAd();
        Assert.True(GameManager.IsPause);
        game.Run(3);
        plugin.Omits.Clear();

        // The late report is put together by hand from the placement and id of the latest gift
        // load, so that it can be matched to an ad.
        var ad = plugin.Loads.All.Last(load => load.Format == AdFormat.Gift);
        return () => plugin.Tell(new(AdEventKind.Dismissed, AdFormat.Gift, ad.Placement, ad.Id));
    }

    static GameRun Start(bool isGiftBoxDue)
    {
        var game = Road.InRoom(level: 10, prefs: [("cf_gift_box_win", isGiftBoxDue ? 1 : 0), ("gift_starx2", 1)]);
        // The connection is cut only once the room has been reached, so the offers themselves are
        // opened and paid offline.
        Device.Current.Reachability = Reachability.None;
        return game;
    }
}

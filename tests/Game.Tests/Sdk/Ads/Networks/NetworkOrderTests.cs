/*
 * Tests which network serves a banner, a gift or a full-screen ad under a given order, and what
 * happens when networks fail or are inactive. Start writes the order into the configuration,
 * starts a game at level 5 and runs it until the first loads are done, so a test can ask the
 * mediator for an ad straight away. In an order, the codes after "cir:" and "re:" pick networks
 * and formats, and the "re:" ones can serve when the "cir:" ones have nothing.
 */
using Nookery.Services;
using static Nookery.Game.AD_State;
using static Nookery.Game.AdFormat;
using static Nookery.Game.AdNetwork;
using static Nookery.Game.Tests.NetworkRun;

namespace Nookery.Game.Tests;

/// <summary>The whole game, with the networks asked by the mediator as the configuration orders them.</summary>
public sealed class NetworkOrderTests
{
    const float UntilLoaded = 12;

    /// <summary>
    /// Gives several networks new ids while an ad is on screen. The test looks for R-M-7-2 to know
    /// that they have arrived.
    /// </summary>
    const string NewUnits = """
        { "cf_ids_placement": { "cf_gift": { "gift_default": { "list": "ca-app-pub-1/new" } } },
          "mytarget_ad_placement": { "default": { "cf_full": "7000001", "cf_gift": "7000002" } },
          "yandex_ad_placement": { "default": { "cf_full": "R-M-7-1", "cf_gift": "R-M-7-2" } } }
        """;

    [Theory]
    [InlineData(false, Max)]
    [InlineData(true, AdMob)]
    public void As_shipped_a_heart_comes_from_max_or_else_from_admob_and_the_next_ad_is_soon_ready(bool maxFails, AdNetwork serving)
    {
        using var game = new GameRun(new() { BeforeStart = () => Placeholders[Max].FailsLoads = maxFails });
        game.Run(UntilLoaded);
        Assert.Empty(Placeholders.Showing);
        var rewards = 0;

        // The ad is closed after 5.3, 1 and 5.3 seconds. The middle one is too short for the
        // reward, which makes two rewards from three shows.
        foreach (var seconds in new[] { 5.3f, 1, 5.3f })
        {
            Assert.Equal(AdsHelper.Shown, GameManager.Instance.ShowAdsGift("buy_more_heart", 2, () => rewards++));
            game.Run(seconds);
            Assert.Equal(serving, Placeholders.Showing.Single().Network);
            game.Tap(Placeholders.FullScreen!.CloseButton);
            // Three seconds are all that the next ad gets to load before the following request
            // must answer Shown.
            game.Run(3);
        }

        Assert.Equal(2, rewards);
    }

    [Theory]
    [InlineData(0, AdMob, Gift)]
    [InlineData(20, AdMob, NtGift)]
    [InlineData(6, Max, Gift)]
    [InlineData(8, MyTarget, Gift)]
    [InlineData(9, Yandex, Gift)]
    [InlineData(0, AdMob, Full)]
    [InlineData(10, AdMobLow, Full)]
    [InlineData(6, Max, Full)]
    [InlineData(8, MyTarget, Full)]
    [InlineData(9, Yandex, Full)]
    [InlineData(20, AdMob, NativeIcFull)]
    [InlineData(24, AdMob, FullRwInter)]
    [InlineData(25, AdMob, FullRwRw)]
    [InlineData(26, AdMob, NtPgFull)]
    [InlineData(60, MaxPlugin, NativeFull)]
    [InlineData(70, Meta, NativeFull)]
    public void An_order_of_one_network_ends_once_although_new_units_arrive_during_the_ad(int code, AdNetwork network, AdFormat format)
    {
        var isGift = format is Gift or NtGift;
        var server = new SlowServer();
        // The list after "re:" is left empty, so the network under test has to serve by itself.
        // For instance, code 20 gives AdMob's NtGift as a gift but its NativeIcFull as a
        // full-screen ad.
        using var game = Start($"\"{(isGift ? "step_show_gift" : "step_show_full")}\": \"cir:{code}#re:\"", server);
        List<AD_State> heard = [];

        Assert.True(isGift
            ? Mediator.showGift("here", 5, false, heard.Add) == AdsHelper.Shown
            : Mediator.showFull("here", 5, 0, 0, 0, false, false, heard.Add, isCheckDeltaTime: false, isAllowShow2: false));
        game.Run(1);
        Assert.Equal((network, format), (Placeholders.FullScreen!.Network, Placeholders.FullScreen.Format));

        // The server's answer is held back until now, so that the ids are replaced under an ad
        // that is showing. Its callback must still hear the rest of its states, once each.
        server.Configuration.SetResult(new(NewUnits));
        game.Run(PlaceholderCountdown.Seconds);
        // Proves that the new units were applied before the ad is closed; without this the case
        // could pass untested.
        Assert.True(Adapter(Yandex).getPlGift("")!.containAdsId("R-M-7-2"));
        game.Tap(Placeholders.FullScreen.CloseButton);
        game.Run(1);

        Assert.Equal(AdFormatInfo.Of(format).IsRewarded ? [AD_SHOW, AD_REWARD_OK, AD_CLOSE] : [AD_SHOW, AD_CLOSE], heard);
    }

    /// <summary>
    /// In "cir:1#re:9" Meta has no banner and Yandex steps in. In "cir:3,12" neither network is
    /// active, which leads to Max.
    /// </summary>
    [Theory]
    [InlineData("cir:0", AdMob, Banner)]
    [InlineData("cir:20", AdMob, BnNt)]
    [InlineData("cir:6", Max, Banner)]
    [InlineData("cir:8", MyTarget, Banner)]
    [InlineData("cir:1#re:9", Yandex, Banner)]
    [InlineData("cir:3,12", Max, Banner)]
    public void A_waiting_banner_shows_once_from_the_first_network_that_has_one(string order, AdNetwork network, AdFormat format)
    {
        using var game = Start($"\"step_show_banner\": \"{order}\"");

        Assert.Equal((network, format), Placeholders.Showing.Select(ad => (ad.Network, ad.Format)).Single());
        // One load only: the banner that was waited for is shown without a second request.
        Assert.Single(Placeholders[network].Loads.All, load => load.Format == format);
    }

    [Fact]
    public void When_every_network_before_it_fails_the_last_one_serves()
    {
        // With Max, AdMob and MyTarget failing, both orders have to go down to their last code, 9,
        // which is Yandex.
        using var game = Start("""
            "step_show_banner": "cir:6#re:0,8,9", "step_show_gift": "cir:6#re:1,3,12,60,8,9"
            """, failing: [Max, AdMob, MyTarget]);

        Assert.Equal(AdsHelper.Shown, Mediator.showGift("here", 5, false, null));
        game.Run(0.5f);

        Assert.Equal([(Yandex, Banner), (Yandex, Gift)], Placeholders.Showing.Select(ad => (ad.Network, ad.Format)));
    }

    [Fact]
    public void An_order_of_inactive_networks_falls_back_on_max()
    {
        using var game = Start("\"step_show_gift\": \"cir:3,12\"");

        Assert.Equal(AdsHelper.Shown, Mediator.showGift("here", 5, false, null));
        game.Run(0.5f);

        Assert.Equal(Max, Placeholders.FullScreen!.Network);
    }

    [Fact]
    public void The_device_helpers_own_ad_greets_a_long_absence_and_no_change_of_focus()
    {
        using var game = Start("\"cf_open_ad_showat\": 1, \"cf_open_ad_show_firstopen\": 0, \"cf_open_ad_typen\": 0, "
            + "\"cf_open_ad_formatopen\": 0");
        var away = Mediator.currConfig.OpenAdTimeBg;

        // Losing focus for longer than the limit must bring no ad, since only a pause counts as an
        // absence.
        game.Host.SetFocus(false);
        game.Run(away + 1);
        game.Host.SetFocus(true);
        // Asks for the ad before the short pause, so that its not appearing is due to the length
        // of the absence and not to a missing ad.
        GameHelper.Instance.loadAppOpenAd();
        Minimise(away - 1);
        Assert.Null(Placeholders.FullScreen);

        foreach (var _ in new[] { "first", "next" })
        {
            // The second round follows directly on an ad, so the absence also covers
            // OpenAdDelTimeOpen.
            Minimise(away + Mediator.currConfig.OpenAdDelTimeOpen);
            Assert.Equal(OpenAd, Placeholders.FullScreen!.Format);
            game.Tap(Placeholders.FullScreen.CloseButton);
            game.Run(0.5f);
            // A hold on the clock left behind by the closed ad would freeze the game.
            Assert.Equal((false, 1), (Time.IsHeld, Time.Scale));
        }

        void Minimise(float seconds)
        {
            // The whole absence passes in one step while paused; the half second after the return
            // gives the ad time to appear.
            game.Host.SetPaused(true);
            game.Host.Step(seconds);
            game.Host.SetPaused(false);
            game.Run(0.5f);
        }
    }

    /// <summary>
    /// The rules are JSON members without outer braces, set into the default rule. Failing
    /// networks, the web and its address must be in place before the start, because loading begins
    /// with it; without a server the web is left as it is.
    /// </summary>
    static GameRun Start(string rules, IWeb? server = null, AdNetwork[]? failing = null)
    {
        var game = new GameRun(new()
        {
            Level = 5,
            Config = { [AdRuleMaps.MainKey] = $$"""{ "default": { "maskAdsStatus": 15, "cf_open_ad_showat": 0, {{rules}} } }""" },
            BeforeStart = () =>
            {
                GameRes.SetLevel(Level_type.Common, 5);
                Array.ForEach(failing ?? [], network => Placeholders[network].FailsLoads = true);
                if (server is null)
                    return;

                Web.Client = server;
                BuildSettings.Set(Setting.ConfigAddress, "https://config.example");
            },
        });
        game.Run(UntilLoaded);
        return game;
    }

    sealed class SlowServer : IWeb
    {
        public TaskCompletionSource<WebAnswer> Configuration { get; } = new();

        /// <summary>
        /// Each call shares the one task, so all of them wait until a test sets the result, and
        /// later calls get that same answer at once.
        /// </summary>
        public Task<WebAnswer> Send(WebCall call) => Configuration.Task;
    }
}

/*
 * Checks how banners of several formats load, show, hide and reload, with placeholder plugins in
 * place of the ad networks. Most tests call a network's adapter directly: Show answers whether an
 * ad was ready at once, and its callback collects the states that follow. The tests of collapsible
 * banners that give way go through the mediator instead, which must first be enabled and
 * initialised. Loads and timers move on only while the host runs, so each request is followed by a
 * Run before Showing or Asked is read.
 */
using static Nookery.Game.AD_State;
using static Nookery.Game.AdFormat;
using static Nookery.Game.AdNetwork;
using static Nookery.Game.Tests.NetworkRun;

namespace Nookery.Game.Tests;

public sealed class BannerAdTests
{
    /// <summary>
    /// Shared by the tests, which use a "with" copy when they need another setting, so that no test
    /// changes it for the rest.
    /// </summary>
    static readonly AdShow below = new() { Position = AD_BANNER_POS.BOTTOM };

    [Theory]
    [InlineData(AdMob, Banner)]
    [InlineData(AdMob, CollapseBanner)]
    [InlineData(AdMob, RectBanner)]
    [InlineData(AdMob, BnNt)]
    [InlineData(AdMob, RectNt)]
    [InlineData(Max, Banner)]
    [InlineData(MyTarget, Banner)]
    [InlineData(Yandex, Banner)]
    public void A_banner_goes_up_when_it_has_loaded_and_at_once_from_then_on(AdNetwork network, AdFormat format)
    {
        using var run = new NetworkRun();
        var adapter = Adapter(network);
        List<AD_State> heard = [];

        Placeholders[network].FailsLoads = true;
        Assert.False(adapter.Show(format, "here", below, heard.Add));
        run.Host.Run(1);
        Assert.Empty(Placeholders.Showing);

        Placeholders[network].FailsLoads = false;
        // The answer is still false, as nothing is ready at the time of the call. The banner goes
        // up by itself once the load arrives.
        Assert.False(adapter.Show(format, "here", below, heard.Add));
        run.Host.Run(1);
        Assert.Equal((network, format), Placeholders.Showing.Select(ad => (ad.Network, ad.Format)).Single());

        adapter.Hide(format);
        Assert.Empty(Placeholders.Showing);

        // Hiding has kept the loaded ad, so this call can answer true and show it at once.
        Assert.True(adapter.Show(format, "here", below, heard.Add));
        run.Host.Run(1);
        run.Tap(Assert.Single(Placeholders.Showing).Body);
        run.Close(Placeholders.Showing[0]);
        // One state for each of the three requests: the failed load, the good one, and the show
        // from stock. The tap and the closing add none.
        Assert.Equal([AD_LOAD_FAIL, AD_LOAD_OK, AD_SHOW], heard);
        Assert.Empty(Placeholders.Showing);
    }

    [Fact]
    public void A_banner_that_has_opened_out_stays_up_when_it_closes_again()
    {
        using var run = new NetworkRun();
        Adapter(AdMob).Show(Banner, "here", below, null);
        run.Host.Run(1);

        var ad = Placeholders[AdMob].Loads.All[^1];
        // The plugin reports an opening and a closing for a plain banner. Taken like the end of a
        // full-screen ad, this would remove a banner that is still in use.
        Placeholders[AdMob].Tell(new(AdEventKind.Showed, Banner, ad.Placement, ad.Id));
        Placeholders[AdMob].Tell(new(AdEventKind.Dismissed, Banner, ad.Placement, ad.Id));
        run.Host.Run(0.3f);

        Assert.Single(Placeholders.Showing);
    }

    [Theory]
    [InlineData(AdMob)]
    [InlineData(Max)]
    [InlineData(Yandex)]
    public void A_banner_that_is_hidden_during_its_walk_or_only_loaded_stays_down(AdNetwork network)
    {
        using var run = new NetworkRun();
        // Two ids of which the first fails, so the walk is still under way when the banner is
        // hidden. It goes on to the second id, but what that loads must not go up, nor what the
        // separate load brings.
        Adapter(network).Placements(Banner).SetDefault("first;second");
        Placeholders[network].FailingIds.Add("first");

        Adapter(network).Show(Banner, "here", below, null);
        Adapter(network).hideBanner();
        run.Host.Run(1);
        run.Load(network, Banner);

        Assert.Equal(["first", "second"], Asked(network).Take(2));
        Assert.Empty(Placeholders.Showing);
    }

    [Fact]
    public void A_collapsible_banner_opens_out_and_is_a_strip_once_it_is_closed()
    {
        using var run = new NetworkRun();
        Adapter(AdMob).Show(CollapseBanner, "here", below, null);
        run.Host.Run(1);
        // Opened out, the ad is a card and the mediator's flag is set. Closing it must change
        // both, while the same ad stays up as a strip.
        Assert.Equal((AdShape.Card, true), (Placeholders.Showing[0].Shape, Mediator.isBannerClExpand));

        run.Close(Placeholders.Showing[0]);

        Assert.Equal((AdShape.Strip, false), (Placeholders.Showing.Single().Shape, Mediator.isBannerClExpand));
    }

    [Theory]
    [InlineData("is closed")]
    [InlineData("has had its time")]
    [InlineData("does not load")]
    public void A_collapsible_banner_gives_way_to_a_plain_one_when_it(string happens)
    {
        using var run = new NetworkRun(() => Prefs.SetInt("cf_use_native_cl", 0));
        Mediator.IsDisabled = false;
        Mediator.currConfig.maskAdsStatus = 1;
        run.Host.RunUntil(() => Mediator.isInitSuc);
        // The id has to be made to fail before showBanner asks for it.
        if (happens == "does not load")
            Placeholders[AdMob].FailingIds.Add(Adapter(AdMob).dicPLCl.Find("cl_home")!.adECPM.list[0].adsId);

        Mediator.showBanner("home", AD_BANNER_POS.BOTTOM, default, flagCollapse: 1, dfFlagShow: 2);
        run.Host.Run(1);
        // If the load fails, the plain banner is there within the first second. Otherwise the
        // collapsible one shows first. Room is kept in either case.
        Assert.Equal((happens == "does not load" ? Banner : CollapseBanner, true), FormatAndRoom());

        if (happens == "is closed")
            run.Close(Placeholders.Showing[0]);
        // After a closing one second is enough. Without one, the change comes only after
        // timeChangeCl2Banner, and in the case of the failed load the plain banner must outlast
        // that time.
        run.Host.Run(happens == "is closed" ? 1 : Mediator.currConfig.timeChangeCl2Banner);
        Assert.Equal((Banner, true), FormatAndRoom());
    }

    [Theory]
    [InlineData(Banner)]
    [InlineData(BnNt)]
    public void After_a_request_for_high_priority_a_banners_walk_ends_with_the_head_of_its_waterfall(AdFormat format)
    {
        using var run = new NetworkRun();
        // This first request is what sets the high priority. It also uses up one load, which is
        // why the check below skips one id.
        Adapter(AdMob).Show(Banner, "here", below with { IsHighPriority = true }, null);
        run.Host.Run(1);
        Adapter(AdMob).addAdPlacement(format, "there,1,id-a;id-b;id-c", true);
        Placeholders[AdMob].FailsLoads = true;

        List<AD_State> heard = [];
        // The plain banner asks for high priority again, the native one does not, and yet both
        // stop after id-b and leave id-c untried. The earlier request therefore holds for the
        // later walk too.
        Adapter(AdMob).Show(format, "there", below with { IsHighPriority = format == Banner }, heard.Add);
        run.Host.Run(1);

        Assert.Equal([AD_LOAD_FAIL], heard);
        Assert.Equal(["id-a", "id-b"], Asked(AdMob).Skip(1));
    }

    [Fact]
    public void The_other_banners_go_down_as_soon_as_max_makes_its_own()
    {
        using var run = new NetworkRun();
        Adapter(AdMob).Show(Banner, "here", below, null);
        run.Host.Run(1);

        // AdMob's banner is not hidden by the test. Single below fails if it is still up beside
        // the new one.
        Adapter(Max).Show(Banner, "here", below, null);
        run.Host.Run(1);

        Assert.Equal(Max, Placeholders.Showing.Single().Network);
    }

    [Theory]
    [InlineData(Max, Banner, 0)]
    [InlineData(Max, Banner, 1)]
    [InlineData(AdMob, CollapseBanner, 0)]
    [InlineData(AdMob, CollapseBanner, 1)]
    public void A_banner_that_is_destroyed_while_it_loads_is_made_anew_by_the_next_show(
        AdNetwork network, AdFormat format, float secondsLater)
    {
        using var run = new NetworkRun();
        Adapter(network).Show(format, "here", below, null);
        // Discarded with its load still pending. With 0 seconds the next show comes before that
        // load can answer, with 1 second after it.
        Adapter(network).Discard(format);
        run.Host.Run(secondsLater);

        List<AD_State> heard = [];
        Adapter(network).Show(format, "here", below, heard.Add);
        run.Host.Run(1);

        // Exactly one state: the result of the discarded load must not reach the new asker as
        // well.
        Assert.Equal([AD_LOAD_OK], heard);
        Assert.Equal((network, format), Placeholders.Showing.Select(ad => (ad.Network, ad.Format)).Single());
    }

    [Fact]
    public void An_inactive_networks_late_banner_load_fails_once_for_the_latest_asker()
    {
        using var run = new NetworkRun();
        var iron = (AdsIron)Adapter(Iron);
        var placement = iron.dicPLBanner.SetDefault("id-a");
        List<AD_State> heard = [];

        // The second call replaces this callback, which fails the test if it is ever run. Both
        // waits are running by then, but only one failure may be told.
        iron.Run(iron.waitLoadBannerWhenDestroy("here", _ => Assert.Fail("A later load has taken its place.")));
        iron.Run(iron.waitLoadBannerWhenDestroy("here", heard.Add));
        Assert.Empty(heard);
        run.Host.Run(0.5f);

        Assert.Equal([AD_LOAD_FAIL], heard);
        // The placement must be released after the failure, or it would go on looking busy.
        Assert.False(placement.isLoading);
    }

    [Fact]
    public void What_a_plugin_does_to_renew_its_banner_neither_puts_off_the_reload_nor_bars_the_id()
    {
        using var run = new NetworkRun(() => Prefs.SetInt("cf_dt_load_ad_fail", 8000));
        Mediator.currConfig.timeAutoReloadBanner = 10;
        Adapter(AdMob).Show(Banner, "here", below, null);
        run.Host.Run(6);

        var ad = Placeholders[AdMob].Loads.All.Single();
        // Six seconds into an interval of ten the plugin reports a renewal, first as loaded, then
        // as failed. If the first restarted the interval, the reload would be due only at 16
        // seconds. The test looks at 12 and expects the same id to have been asked for twice.
        Placeholders[AdMob].Tell(new(AdEventKind.Loaded, Banner, ad.Placement, ad.Id));
        Placeholders[AdMob].Tell(new(AdEventKind.LoadFail, Banner, ad.Placement, ad.Id));
        run.Host.Run(6);

        Assert.Equal([ad.Id, ad.Id], Asked(AdMob));
    }

    [Fact]
    public void A_collapsible_native_ad_takes_the_banners_place_until_it_is_closed()
    {
        using var run = new NetworkRun(() => Prefs.SetInt("cf_use_native_cl", 1));
        Mediator.IsDisabled = false;
        Mediator.currConfig.maskAdsStatus = 1;
        run.Host.RunUntil(() => Mediator.isInitSuc);
        // The native ad must be in stock before showBanner, which otherwise would have none to put
        // in the banner's place.
        Assert.Equal([AD_LOAD_OK], run.Load(AdMob, NtCl));

        Mediator.showBanner("home", AD_BANNER_POS.BOTTOM, default, flagCollapse: 1);
        run.Host.Run(1);
        Assert.Equal((NtCl, true), FormatAndRoom());

        run.Close(Placeholders.Showing[0]);
        run.Host.Run(2);
        Assert.Equal((Banner, true), FormatAndRoom());
        // The ad that was shown is used up, yet another is ready for the next time.
        Assert.True(Adapter(AdMob).IsLoaded(NtCl, "cl_home"));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(16)]
    public void A_collapsible_native_ad_that_was_refused_gives_way_to_the_next(int loadAll)
    {
        using var run = new NetworkRun(() => Prefs.SetInt("cf_admob_load_all", loadAll));
        run.Load(AdMob, NtCl);
        Placeholders[AdMob].RefusesShows = true;
        Assert.False(Adapter(AdMob).Show(NtCl, "here", below, null));
        Placeholders[AdMob].RefusesShows = false;
        run.Host.Run(1);

        // The first load and one more: the refused ad is not kept for another try, and its
        // successor is asked for without a further call.
        Assert.Equal(2, Asked(AdMob).Length);
    }

    [Theory]
    [InlineData(4, 1)]
    [InlineData(10, 3)]
    public void A_banner_on_the_screen_is_loaded_again_at_its_interval(int interval, int loads)
    {
        using var run = new NetworkRun();
        // With 10 seconds the loads fall at about 0, 10 and 20 within the 25, which makes three.
        // An interval of 4 brings no reload at all. The 25 seconds after the hiding must add
        // nothing in either case.
        Mediator.currConfig.timeAutoReloadBanner = interval;

        Adapter(AdMob).Show(Banner, "here", below, null);
        run.Host.Run(25);
        Adapter(AdMob).hideBanner();
        run.Host.Run(25);

        Assert.Equal(loads, Asked(AdMob).Length);
    }

    [Theory]
    [InlineData(Banner, 1, 1)]
    [InlineData(Banner, 2, 0)]
    [InlineData(RectBanner, 1, 1)]
    [InlineData(RectBanner, 2, 0)]
    public void A_banner_that_was_hidden_and_shown_again_keeps_to_its_interval(AdFormat format, int loads, float secondsLater)
    {
        using var run = new NetworkRun();
        Mediator.currConfig.timeAutoReloadBanner = 10;
        Adapter(AdMob).Show(format, "here", below, null);
        // Places the hiding either one second after the first load or right at the moment of the
        // first reload.
        run.Host.RunUntil(() => Asked(AdMob).Length == loads);
        run.Host.Run(secondsLater);

        Adapter(AdMob).Hide(format);
        run.Host.Run(1);
        Adapter(AdMob).Show(format, "here", below, null);
        run.Host.Run(1);
        // Counted anew after the second show, so whatever that show asked for is left out. The
        // next ten seconds must then hold exactly one reload: none would mean a lost timer, two a
        // doubled one.
        loads = Asked(AdMob).Length;
        run.Host.Run(10);

        Assert.Equal(loads + 1, Asked(AdMob).Length);
    }

    [Fact]
    public void A_frame_with_a_strip_and_a_countdown_allocates_nothing()
    {
        using var run = new NetworkRun();
        // An empty painter keeps drawing out of the measurement.
        run.Host.Painter = _ => { };
        Mediator.currConfig.timeAutoReloadBanner = 60;
        Adapter(AdMob).Show(Banner, "here", below, null);
        run.Load(Max, Gift);
        run.Show(Max, Gift);
        // The run lets loading and showing finish first, as these may allocate. The 40 frames
        // measured afterwards must not.
        run.Host.Run(1.8f);

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var frame = 0; frame < 40; frame++)
            run.Host.Step();

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// Single throws unless exactly one ad is up, so each use also proves that the old and the new
    /// banner are not showing together.
    /// </summary>
    static (AdFormat, bool) FormatAndRoom() => (Placeholders.Showing.Single().Format, Mediator.NeedsBannerRoom);
}

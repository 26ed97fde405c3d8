/*
 * Takes full-screen ads through loading, showing, rewards, closing and failure, and compares the
 * states that the callbacks hear. xUnit creates the class anew for each case, so run is a freshly
 * started set of networks that Dispose ends. Load returns what was heard in a given time, while
 * the list from Show goes on filling, so it is compared after Watch and Close. Switches on the
 * placeholder plugins, such as FailsLoads, RefusesShows and Omits, decide what the next load or
 * show meets.
 */
using Nookery.Services;
using static Nookery.Game.AD_State;
using static Nookery.Game.AdFormat;
using static Nookery.Game.AdNetwork;
using static Nookery.Game.Tests.NetworkRun;

namespace Nookery.Game.Tests;

public sealed class FullScreenAdTests : IDisposable
{
    /// <summary>
    /// The text is the event that one completed show must log exactly once. Formats may share a
    /// name, as AdMob's NativeFull and NativeIcFull do, which is harmless because each row runs as
    /// a case of its own.
    /// </summary>
    static readonly (AdNetwork Network, AdFormat Format, string Counted)[] served =
    [
        (AdMob, OpenAd, "show_ads_full_imp_0_oad"), (AdMob, Full, "show_ads_full_imp_0"), (AdMob, NativeFull, "show_ads_full_imp_0_nt"),
        (AdMob, NativeIcFull, "show_ads_full_imp_0_nt"), (AdMob, NtPgFull, "show_ads_reward_imp_0_nt"),
        (AdMob, FullRwInter, "show_ads_full_rwin_imp_0"), (AdMob, FullRwRw, "show_ads_full_rwrw_imp_0"),
        (AdMob, Gift, "show_ads_reward_imp_0"), (AdMob, NtGift, "show_ads_reward_imp_0_nt"), (AdMobLow, Full, "show_ads_full_imp_10"),
        (Meta, NativeFull, "show_ads_full_imp_1_nt"), (Meta, NativeIcFull, "show_ads_full_imp_1_nt"), (Max, Full, "show_ads_full_imp_6"),
        (Max, Gift, "show_ads_reward_imp_6"), (MaxPlugin, OpenAd, "show_ads_full_imp_6_oad"),
        (MaxPlugin, NativeFull, "show_ads_full_imp_6_nt"), (MyTarget, Full, "ads_full_target_imp"), (MyTarget, Gift, "ads_gift_target_imp"),
        (Yandex, Full, "ads_full_yandex_imp"), (Yandex, Gift, "ads_gift_yandex_imp"),
    ];

    readonly NetworkRun run = new();

    public static TheoryData<AdNetwork, AdFormat, string> Served => new(served);

    public void Dispose() => run.Dispose();

    [Theory]
    [MemberData(nameof(Served))]
    public void Every_format_loads_shows_and_ends_once_however_it_goes(AdNetwork network, AdFormat format, string counted)
    {
        var (plugin, isRewarded) = (Placeholders[network], AdFormatInfo.Of(format).IsRewarded);
        // Nothing is loaded yet, so the refusal must come as the return value alone.
        Assert.False(Adapter(network).Show(format, "here", default, _ => Assert.Fail("A refusal has no callback.")));

        // A failing load may go through several ids before it gives up, so it gets four seconds
        // instead of the usual 0.3.
        plugin.FailsLoads = true;
        Assert.Equal([AD_LOAD_FAIL], run.Load(network, format, seconds: 4));
        plugin.FailsLoads = false;

        Assert.Equal([AD_LOAD_OK], run.Load(network, format));
        var watched = run.Show(network, format);
        Assert.Equal((network, format), (Placeholders.FullScreen!.Network, Placeholders.FullScreen.Format));
        // Waiting out the countdown is what earns the reward here; the second show below skips it.
        run.Watch();
        run.Close();
        Assert.Equal(isRewarded ? [AD_SHOW, AD_REWARD_OK, AD_CLOSE] : [AD_SHOW, AD_CLOSE], watched);
        Assert.Single(ShellRun.Events, counted);
        Assert.False(Adapter(network).IsLoaded(format, "here"));

        Assert.Equal([AD_LOAD_OK], run.Load(network, format));
        var cutShort = run.Show(network, format);
        run.Close();
        // Closed early, a rewarded ad reports AD_REWARD_FAIL before AD_CLOSE. NtGift is the
        // exception and pays even then.
        Assert.Equal(isRewarded ? [AD_SHOW, format == NtGift ? AD_REWARD_OK : AD_REWARD_FAIL, AD_CLOSE] : [AD_SHOW, AD_CLOSE], cutShort);

        run.Load(network, format);
        plugin.FailsShows = true;
        Assert.Equal(isRewarded ? [AD_REWARD_FAIL, AD_SHOW_FAIL] : [AD_SHOW_FAIL], run.Show(network, format));

        // A show that is put off and then refused is answered by its return value or by one final state, never by both or neither.
        run.Load(network, format);
        (plugin.FailsShows, plugin.RefusesShows) = (false, true);
        List<AD_State> refused = [];
        var hasStarted = Adapter(network).Show(format, "here", new() { Delay = 0.2f }, refused.Add);
        run.Host.Run(1);
        // Rewarded formats may add AD_REWARD_FAIL to the final state, so it is filtered out before
        // the two ways of refusing are compared.
        Assert.Equal(hasStarted ? [AD_SHOW_FAIL] : [], refused.Where(state => state != AD_REWARD_FAIL));
        Assert.Empty(Placeholders.Showing);

        // An ad that was refused has expired, and the next may load.
        plugin.RefusesShows = false;
        Assert.Equal([AD_LOAD_OK], run.Load(network, format));
    }

    [Theory]
    [MemberData(nameof(Served))]
    public void After_an_ad_whose_end_is_not_reported_others_load(AdNetwork network, AdFormat format, string _)
    {
        run.Load(network, format);
        // The adapter gets no word that the ad was closed. It has to give up the old show by other
        // means, or the load at the end would not answer AD_LOAD_OK.
        Placeholders[network].Omits.Add(AdEventKind.Dismissed);
        run.Show(network, format);
        run.Close();
        run.Host.Run(12);
        Placeholders[network].Omits.Clear();

        // The first show may find out that the ad is gone.
        Adapter(network).Show(format, "here", default, null);
        run.Host.Run(0.3f);

        Assert.Equal([AD_LOAD_OK], run.Load(network, format));
        run.Show(network, format);
    }

    [Theory]
    [InlineData(AdMob, Gift)]
    [InlineData(AdMob, FullRwInter)]
    [InlineData(Max, Gift)]
    [InlineData(Yandex, Gift)]
    public void A_reward_that_comes_late_pays_for_no_other_ad(AdNetwork network, AdFormat format)
    {
        run.Load(network, format);
        run.Show(network, format);
        run.Close();
        // The late reward carries the placement and id of the ad just closed, so it looks like a
        // genuine report. The next ad is closed unwatched and must still hear AD_REWARD_FAIL.
        var ad = Placeholders[network].Loads.All[^1];
        Placeholders[network].Tell(new(AdEventKind.Reward, format, ad.Placement, ad.Id));

        run.Load(network, format);
        var next = run.Show(network, format);
        run.Close();

        Assert.Equal([AD_SHOW, AD_REWARD_FAIL, AD_CLOSE], next);
    }

    [Theory]
    [InlineData(AdMob)]
    [InlineData(Max)]
    [InlineData(MyTarget)]
    public void An_ad_that_stays_long_keeps_its_answer_when_another_show_is_asked_for(AdNetwork network)
    {
        run.Load(network, Full);
        var first = run.Show(network, Full);
        run.Host.Run(12);

        List<AD_State> second = [];
        // A network may refuse the second show outright or accept it and then fail it. Either way
        // the second callback hears nothing of the first ad, whose own list ends with AD_CLOSE.
        var hasStarted = Adapter(network).showFull("there", 0, false, second.Add);
        run.Host.Run(0.3f);
        run.Close();

        Assert.Equal([AD_SHOW, AD_CLOSE], first);
        Assert.Equal(hasStarted ? [AD_SHOW_FAIL] : [], second);
    }

    [Fact]
    public void A_configured_placement_of_max_gets_its_own_ad_and_answers()
    {
        // The entry holds the placement's name, a priority index and its ids. It takes effect when
        // checkFloorInitRemote reads the configuration.
        Mediator.currConfig.maxAdCfPlacementGift = "gift_shop,-1,aaaaaaaaaaaaaaa1";
        Adapter(Max).checkFloorInitRemote();

        Assert.Equal([AD_LOAD_OK], run.Load(Max, Gift, "gift_shop"));
        Assert.False(Adapter(Max).IsLoaded(Gift, "gift_default"));
        var heard = run.Show(Max, Gift, "gift_shop");
        // A dismissal with a foreign id must not end this show, or the reward below would be lost.
        Placeholders[Max].Tell(new(AdEventKind.Dismissed, Gift, Id: "an id of nobody's"));
        run.Watch();
        run.Close();

        Assert.Equal([AD_SHOW, AD_REWARD_OK, AD_CLOSE], heard);
    }

    [Fact]
    public void Every_click_is_reported_and_attribution_hears_of_the_first()
    {
        run.Load(AdMob, NativeFull);
        run.Show(AdMob, NativeFull);
        run.Tap(Placeholders.FullScreen!.Body);
        run.Tap(Placeholders.FullScreen.Body);

        Assert.Equal(2, ShellRun.Events.Count(name => name == "show_ads_full_nt_click"));
        Assert.Single(((MemoryAttribution)AppsFlyerHelperScript.Service!).Events.All, entry => entry.Name == "ads_click");
        // Taps on the body count as clicks but leave the ad open.
        Assert.NotNull(Placeholders.FullScreen);
    }

    /// <summary>
    /// The plugin reports millionths, so 2,000,000 becomes 2 dollars. Null means that attribution
    /// gets no revenue entry, as with MyTarget.
    /// </summary>
    [Theory]
    [InlineData(AdMob, Full, 2_000_000, 2)]
    [InlineData(AdMobLow, Full, 2_000_000, 2)]
    [InlineData(Max, Gift, 2_000_000, 2)]
    [InlineData(MyTarget, Gift, 2_000_000, null)]
    public void Revenue_reaches_attribution_in_dollars(AdNetwork network, AdFormat format, long micros, int? dollars)
    {
        Placeholders[network].Micros = micros;
        run.Load(network, format);
        run.Show(network, format);

        var revenue = ((MemoryAttribution)AppsFlyerHelperScript.Service!).Revenue.All;
        // SingleOrDefault throws on a second entry, so this also checks that an ad's revenue is
        // reported no more than once.
        Assert.Equal(dollars, (int?)revenue.SingleOrDefault()?.Revenue);
    }

    [Fact]
    public void The_audience_networks_icon_ad_is_valued_at_a_share_of_what_the_last_native_one_paid()
    {
        // AdMob goes first because its payment is the basis: 2,500,000 micros are 2.5 dollars, and
        // the Meta icon ad is then valued at 0.125, a twentieth of that.
        Placeholders[AdMob].Micros = 2_500_000;
        foreach (var (network, format) in new[] { (AdMob, NativeFull), (Meta, NativeIcFull) })
        {
            run.Load(network, format);
            run.Show(network, format);
            run.Close();
        }

        Assert.Equal([2.5, 0.125], ((MemoryAttribution)AppsFlyerHelperScript.Service!).Revenue.All.Select(entry => entry.Revenue));
    }

    [Fact]
    public void Max_goes_by_the_name_of_the_network_whose_ad_would_show()
    {
        // The ad for id-b is reported last, yet id-a comes first in the list, so its source has to
        // be the name returned.
        Adapter(Max).Placements(Gift).SetDefault("id-a;id-b");
        Placeholders[Max].Tell(new(AdEventKind.Loaded, Gift, Id: "id-a") { Source = "best" });
        Placeholders[Max].Tell(new(AdEventKind.Loaded, Gift, Id: "id-b") { Source = "latest" });
        run.Host.Run(0.3f);

        Assert.Equal((1, "best"), (Adapter(Max).getGiftLoaded("here"), Adapter(Max).getGiftNetName()));
    }

    [Fact]
    public void A_paged_ad_tells_its_pages_apart()
    {
        Adapter(AdMob).addAdPlacement(NtPgFull, "here,-1,id-a;id-b", true);
        run.Load(AdMob, NtPgFull);
        run.Show(AdMob, NtPgFull);
        // This tap falls on page 1. Waiting out the countdown brings page 2, and the next tap is
        // logged with the numbers of that page.
        run.Tap(Placeholders.FullScreen!.Body);
        run.Watch();
        run.Tap(Placeholders.FullScreen.Body);

        Assert.Equal(["ntfullpg_imp_1_1", "ntfullpg_click_1_1", "ntfullpg_imp_2_2", "ntfullpg_click_2_2"],
            ShellRun.Events.Where(name => name.StartsWith("ntfullpg_")));
    }

    [Fact]
    public void The_game_stands_still_and_hears_no_touch_until_the_last_of_two_ads_is_closed()
    {
        Audio.Output = new();
        run.Load(Max, Gift);
        run.Load(AdMob, NativeFull);
        run.Show(Max, Gift);
        var heldAt = Time.Now;
        run.Show(AdMob, NativeFull, how: new() { IsSecond = true });
        // Set while both ads are up. The new scale must survive their closing and not be
        // overwritten by the one from before.
        Time.Scale = 2;

        run.Host.Press(new(500, 900));
        Assert.Empty(Input.Touches);
        run.Host.Release();
        run.Host.Run(30);
        run.Close();
        // Closing the top ad brings back the Max ad, which still holds the clock and the sound:
        // thirty seconds have passed for the host, but Time.Now has not moved.
        Assert.Equal((Max, heldAt, true), (Placeholders.FullScreen!.Network, Time.Now, Audio.Output.IsSuspended));

        run.Close();
        Assert.Equal((2, false), (Time.Scale, Audio.Output.IsSuspended));
        Assert.True(Time.Now > heldAt);
    }

    [Fact]
    public void The_countdown_stands_while_the_window_is_minimised()
    {
        run.Load(AdMob, Gift);
        var heard = run.Show(AdMob, Gift);

        run.Host.SetPaused(true);
        run.Host.Run(10);
        run.Host.SetPaused(false);
        // Neither the ten seconds in the background nor one long frame on return may use up the
        // countdown. Only the following second is watched, so no reward is due.
        run.Host.Step(10);
        run.Host.Run(1);
        run.Close();

        Assert.Equal([AD_SHOW, AD_REWARD_FAIL, AD_CLOSE], heard);
    }
}

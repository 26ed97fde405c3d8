/*
 * Tests the lists of ad ids behind a placement: reading them from text, finding a placement by
 * name, and going through the ids until one loads. The first tests use AdPlacements alone on a
 * bare host. The others start the networks, set ids through SetDefault or the configuration, steer
 * the answers with FailsLoads, FailingIds and Omits, and compare the ids that the plugin was asked
 * for, in order. Prefs that govern loading are set in the callback that runs before the start.
 */
using static Nookery.Game.AD_State;
using static Nookery.Game.AdFormat;
using static Nookery.Game.AdNetwork;
using static Nookery.Game.Tests.NetworkRun;

namespace Nookery.Game.Tests;

public sealed class WaterfallTests
{
    const string Three = "id-a;id-b;id-c";

    /// <summary>
    /// Entries are parted by "#" and their fields by commas: names, priority index, ids. Repeated
    /// ids and very short ones such as xy drop out, as do entries with an index that is no number,
    /// too little id text or a fourth field. For a paged format ";" parts the pages and "|" the ids
    /// of a page: "id-a;id-a|id-b;id-c" gives id-a, then id-a and id-b, and the third part is
    /// ignored. A single part serves both pages.
    /// </summary>
    [Theory]
    [InlineData(Full, "here,1,id-a;id-b;xy;id-a#there;at,-1,id-ccc", "here 1 id-a id-b, there -1 id-ccc")]
    [InlineData(Full, "here,first,id-aaa#there,0,id-bbb#short,0,id-c#many,0,id-ddd,more", "there 0 id-bbb")]
    [InlineData(NtGift, "here,0,id-a|id-b", "here 0 id-a id-b / id-a id-b")]
    [InlineData(NtGift, "here,0,id-a;id-a|id-b;id-c", "here 0 id-a / id-a id-b")]
    public void Entries_are_read_whole_and_the_same_text_twice_changes_nothing(AdFormat format, string text, string expected)
    {
        using var host = CoreRun.BareHost();
        var placements = new AdPlacements(format);

        placements.Add(text, isReplaceIds: true);
        // The repeat must neither double the ids nor add placements.
        placements.Add(text, isReplaceIds: true);

        Assert.Equal(expected, string.Join(", ", placements.All.Select(each => $"{each.placement} {each.adECPM.idxHighPriority} "
            + Ids(each.adECPM) + (each.adECPM2 is { } second ? " / " + Ids(second) : ""))));
    }

    [Fact]
    public void New_ids_go_first_and_the_ads_in_hand_are_kept()
    {
        using var host = CoreRun.BareHost();
        var placements = new AdPlacements(Full);
        placements.Add("here,-1,id-a;id-b", true);
        placements["here"]!.adECPM.list.ForEach(item => item.isLoaded = true);
        // The same ids in another order are no news; one unknown id is enough to make the text
        // news.
        Assert.False(placements.IsNews("here,-1,id-b;id-a"));
        Assert.True(placements.IsNews("here,-1,id-b;id-c"));

        placements.Add("here,-1,id-b;id-c", true);

        // The new text sets the order, id-b then id-c. The old id-a is no longer named but still
        // holds an ad, so it moves to the end instead of being dropped.
        Assert.Equal([("id-b", true), ("id-c", false), ("id-a", true)],
            placements["here"]!.adECPM.list.Select(item => (item.adsId, item.isLoaded)));
    }

    /// <summary>
    /// An unknown full_2_win falls back on full_2_default for Full, but on full_default for
    /// NtPgFull. NativeFull finds "win" as full_win, and OpenAd turns full_resume into
    /// openad_resume. Gift has no placement of its own here, not even a default, so it finds null.
    /// </summary>
    [Theory]
    [InlineData(Full, "full_2_win", "full_2_default")]
    [InlineData(Full, "win", "full_default")]
    [InlineData(NativeFull, "win", "full_win")]
    [InlineData(NtPgFull, "full_2_win", "full_default")]
    [InlineData(OpenAd, "full_resume", "openad_resume")]
    [InlineData(Gift, "win", null)]
    public void A_name_finds_its_placement_or_the_default(AdFormat format, string name, string? expected)
    {
        using var host = CoreRun.BareHost();
        var placements = new AdPlacements(format);
        placements.Add("full_default;full_2_default;full_win;openad_resume,-1,id-aaa", true);

        Assert.Equal(expected, placements.Find(name)?.placement);
    }

    /// <summary>
    /// The seconds are the time in which three failing ids are used up. For AdMob's Full nothing
    /// may be heard by 5.15 seconds, and the failure must be there by 5.6.
    /// </summary>
    [Theory]
    [InlineData(AdMob, Full, 5.3f)]
    [InlineData(AdMob, FullRwInter, 1.3f)]
    [InlineData(AdMobLow, Full, 1.3f)]
    [InlineData(Yandex, Gift, 1.3f)]
    [InlineData(Max, Banner, 0.3f)]
    public void A_walk_tries_each_id_once_at_its_formats_pace_and_is_not_disturbed(AdNetwork network, AdFormat format, float seconds)
    {
        using var run = new NetworkRun();
        Adapter(network).Placements(format).SetDefault(Three);
        Placeholders[network].FailsLoads = true;

        var heard = run.Load(network, format, seconds: seconds - 0.15f);
        Assert.Empty(heard);
        // A second load during the walk gets no answer at all, and the ids compared below show
        // that it asked for nothing either. Banners are left out of this check.
        if (format != Banner)
            Adapter(network).Load(format, "here", _ => Assert.Fail("The walk was still under way."));
        run.Host.Run(0.45f);

        Assert.Equal([AD_LOAD_FAIL], heard);
        Assert.Equal(Three.Split(';'), Asked(network));
    }

    [Theory]
    [InlineData(AdMob, Full, 0)]
    [InlineData(AdMob, Full, 1)]
    [InlineData(AdMob, NtGift, 0)]
    [InlineData(AdMob, Banner, 0)]
    [InlineData(Max, Banner, 0)]
    [InlineData(Max, Gift, 0)]
    [InlineData(Yandex, Gift, 0)]
    public void A_load_without_an_answer_fails_after_a_minute_and_the_next_begins(AdNetwork network, AdFormat format, int loadAll)
    {
        using var run = new NetworkRun(() => Prefs.SetInt("cf_admob_load_all", loadAll));
        Adapter(network).Placements(format).SetDefault(Three);
        var plugin = Placeholders[network];
        // With both outcomes withheld the load can end only by its own time limit, which lies
        // between 59 and 62 seconds.
        plugin.Omits.UnionWith([AdEventKind.Loaded, AdEventKind.LoadFail]);
        var heard = run.Load(network, format, seconds: 59);
        Assert.Empty(heard);

        run.Host.Run(3);
        Assert.Equal([AD_LOAD_FAIL], heard);
        Assert.Contains(Log.Lines, line => line.Level == LogLevel.Warning && line.Text.Contains("has not answered"));

        plugin.Omits.Clear();
        Assert.Equal([AD_LOAD_OK], run.Load(network, format));
    }

    [Fact]
    public void An_answer_that_comes_after_a_minute_serves_the_next_load_once()
    {
        using var run = new NetworkRun();
        var plugin = Placeholders[AdMob];
        plugin.Omits.Add(AdEventKind.Loaded);
        // This load runs past its limit and is given up; the next one is left waiting for its
        // answer.
        run.Load(AdMob, Gift, seconds: 62);
        var next = run.Load(AdMob, Gift);
        plugin.Omits.Clear();

        var asked = plugin.Loads.All[^1];
        // The same answer comes twice, as if both requests were served late. The waiting load must
        // take one and ignore the other.
        for (var answer = 0; answer < 2; answer++)
            plugin.Tell(new(AdEventKind.Loaded, Gift, asked.Placement, asked.Id));
        // Runs past the second load's limit as well: once answered, it must not fail afterwards or
        // lose its ad.
        run.Host.Run(62);

        Assert.Equal([AD_LOAD_OK], next);
        Assert.True(Adapter(AdMob).IsLoaded(Gift, "here"));
    }

    [Fact]
    public void Ids_that_failed_a_moment_ago_are_passed_over_down_to_the_last()
    {
        using var run = new NetworkRun(() => Prefs.SetInt("cf_dt_load_ad_fail", 60_000));
        var waterfall = Adapter(AdMob).Placements(Full).SetDefault(Three).adECPM;
        // Marks two ids as failed just now. Within the span set by cf_dt_load_ad_fail they are
        // skipped, so id-c is the first one asked for.
        waterfall.setTimeLoadFail("id-a");
        waterfall.setTimeLoadFail("id-b");

        Assert.Equal([AD_LOAD_OK], run.Load(AdMob, Full, seconds: 2));
        Assert.Equal(["id-c"], Asked(AdMob));
    }

    /// <summary>
    /// An id of the wrong form never reaches the plugin. The walk goes on to the next id, or fails
    /// if there is none.
    /// </summary>
    [Theory]
    [InlineData("wrong;ca-app-pub-1/2", AD_LOAD_OK)]
    [InlineData("wrong", AD_LOAD_FAIL)]
    public void A_native_id_of_the_wrong_form_counts_as_failed(string ids, AD_State expected)
    {
        using var run = new NetworkRun();
        Adapter(AdMob).Placements(NativeFull).SetDefault(ids);

        Assert.Equal([expected], run.Load(AdMob, NativeFull, seconds: 2));
        Assert.DoesNotContain("wrong", Asked(AdMob));
    }

    [Fact]
    public void Asking_for_all_ids_fills_up_the_better_ones_while_the_others_keep_their_ads()
    {
        using var run = new NetworkRun(() => Prefs.SetInt("cf_admob_load_all", 2));
        // Makes id-a the high-priority id. As it fails at first, getGiftLoaded answers 1 although
        // other ids have ads; it answers 2 once id-a has loaded, and 1 again after a show.
        Adapter(AdMob).Placements(Gift).SetDefault(Three).adECPM.idxHighPriority = 0;
        Placeholders[AdMob].FailingIds.Add("id-a");
        Assert.Equal([AD_LOAD_OK], run.Load(AdMob, Gift));
        Assert.Equal(1, Adapter(AdMob).getGiftLoaded("here"));

        Placeholders[AdMob].FailingIds.Clear();
        run.Load(AdMob, Gift);
        // The second load asks only for id-a, because id-b and id-c still hold their ads.
        Assert.Equal(["id-a", "id-b", "id-c", "id-a"], Asked(AdMob));
        Assert.Equal(2, Adapter(AdMob).getGiftLoaded("here"));

        run.Show(AdMob, Gift);
        run.Close();
        Assert.Equal(1, Adapter(AdMob).getGiftLoaded("here"));
    }

    /// <summary>
    /// The two ids are one page each. With id-b missing the first load fails although id-a is
    /// there, and the second asks for id-b alone, giving id-a, id-b, id-b.
    /// </summary>
    [Theory]
    [InlineData(0, "id-a")]
    [InlineData(0, "id-b")]
    [InlineData(8, "id-a")]
    [InlineData(8, "id-b")]
    public void A_paged_ad_needs_both_pages_and_keeps_the_one_that_it_has(int loadAll, string missing)
    {
        using var run = new NetworkRun(() => Prefs.SetInt("cf_admob_load_all", loadAll));
        Adapter(AdMob).addAdPlacement(NtGift, "here,-1,id-a;id-b", true);
        Placeholders[AdMob].FailingIds.Add(missing);
        Assert.Equal([AD_LOAD_FAIL], run.Load(AdMob, NtGift));
        Assert.False(Adapter(AdMob).IsLoaded(NtGift, "here"));

        Placeholders[AdMob].FailingIds.Clear();
        Assert.Equal([AD_LOAD_OK], run.Load(AdMob, NtGift));
        Assert.Equal(["id-a", "id-b", missing], Asked(AdMob));
    }

    [Theory]
    [InlineData(NtPgFull)]
    [InlineData(NtGift)]
    public void The_built_in_second_page_has_the_first_pages_id_and_one_in_reserve(AdFormat format)
    {
        using var run = new NetworkRun();
        var placement = Adapter(AdMob).Placements(format).Find("here")!;

        Assert.Equal(2, placement.adECPM2!.list.Count);
        // Comparing the joined ids with a single one also requires the first page to have just one
        // id.
        Assert.Equal(Ids(placement.adECPM), placement.adECPM2.list[0].adsId);
    }

    [Fact]
    public void An_empty_list_of_ids_gives_way_to_the_built_in_one()
    {
        using var run = new NetworkRun();
        (Mediator.currConfig.yandexStepFloorECPMFull, Mediator.currConfig.yandexStepFloorECPMGift) = ("x", "id-a");
        // The text "x" yields no usable id, so the built-in list takes its place, also in the
        // configuration itself, while id-a for gifts stands.
        Adapter(Yandex).checkFloorInitRemote();
        run.Load(Yandex, Full);
        run.Load(Yandex, Gift);

        Assert.Equal([AdIdsConfig.YandexFullFloor, "id-a"], Asked(Yandex));
        Assert.Equal(AdIdsConfig.YandexFullFloor, Mediator.currConfig.yandexStepFloorECPMFull);
    }

    [Fact]
    public void Ids_that_arrive_during_a_walk_are_tried_from_the_top()
    {
        using var run = new NetworkRun();
        Adapter(AdMob).Placements(Gift).SetDefault(Three);
        Placeholders[AdMob].FailingIds.Add("id-a");
        // With no time to run, id-a has been asked for but its failure has not been dealt with
        // when the new list arrives.
        var heard = run.Load(AdMob, Gift, seconds: 0);

        Mediator.currConfig.adCfPlacementGift = "gift_default,-1,id-new;id-a";
        Adapter(AdMob).checkFloorInitRemote();
        run.Host.Run(2);

        Assert.Equal([AD_LOAD_OK], heard);
        // The walk goes on with id-new, the top of the new list, and the callback hears only the
        // final success.
        Assert.Equal(["id-a", "id-new"], Asked(AdMob));
    }

    /// <summary>
    /// Over five loads the first id is asked for only up to the limit, while the last id is tried
    /// each time, so that a load never runs out of ids. The first id is named like the pref "coins"
    /// to show that the count of failures is kept under another key.
    /// </summary>
    [Theory]
    [InlineData(Max, Full, 2)]
    [InlineData(MaxPlugin, NativeFull, 3)]
    public void An_id_that_keeps_failing_is_left_out_and_its_memory_overwrites_no_other_pref(AdNetwork network, AdFormat format, int limit)
    {
        using var run = new NetworkRun(() => Prefs.SetInt("coins", 500));
        Adapter(network).Placements(format).SetDefault("coins;last");
        Placeholders[network].FailsLoads = true;

        for (var load = 0; load < 5; load++)
            run.Load(network, format, seconds: 2);

        Assert.Equal((limit, 5), (Asked(network).Count(id => id == "coins"), Asked(network).Count(id => id == "last")));
        Assert.Equal(500, Prefs.GetInt("coins"));
    }

    [Fact]
    public void A_load_for_which_no_id_may_be_asked_fails_at_once()
    {
        using var run = new NetworkRun(() => Prefs.SetInt("cf_dt_load_ad_fail", 60_000));
        Placeholders[Max].FailsLoads = true;
        // This failure marks the only id as just failed, so the next load has nothing left to ask
        // for.
        run.Load(Max, Gift);

        // Zero seconds means that the failure must be reported within the call, without waiting
        // for a frame or a time limit.
        Assert.Equal([AD_LOAD_FAIL], run.Load(Max, Gift, seconds: 0));
        Assert.Single(Asked(Max));
    }

    static string Ids(AdECPMs waterfall) => string.Join(' ', waterfall.list.Select(item => item.adsId));
}

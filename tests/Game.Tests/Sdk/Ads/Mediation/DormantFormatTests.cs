/*
 * Exercises audio ads and billboards directly through their helpers. Audio requests are observed
 * through the log, because the order of networks is what counts there. Billboards are spawned from
 * a small template and then scaled, moved, freed and handed on from network to network. The last
 * test covers how a click that leaves the game holds back the app-open ad on return.
 */
namespace Nookery.Game.Tests;

/// <summary>Audio ads and billboards, which the game starts and never asks for.</summary>
public sealed class DormantFormatTests
{
    /// <summary>
    /// The helper finds its billboard template by name. The frame starts at 2 by 3, so a test can
    /// tell scaling from the first size apart from scaling the current one.
    /// </summary>
    const string Network = """
        <object><AdInMoHelper templates="billboard" />
          <object name="billboard">
            <AdInMoObject listObBoard="board"><listAdInfo><face mesh="picture" isAdLoaded="true" /></listAdInfo></AdInMoObject>
            <object name="frame" scale="2 3 1"><object name="picture"><SpriteRenderer /></object></object>
            <object name="board" position="0 1 0" />
          </object>
        </object>
        """;

    /// <summary>
    /// The list is walked in order and starts over: 0,1,0 gives Odeeo, AudiomobAd, Odeeo and then
    /// Odeeo again from the top. An empty list falls back to taking turns, while one with only
    /// unusable entries asks nobody. Without an earlier interstitial nothing is asked either.
    /// </summary>
    [Theory]
    [InlineData("0,1,0", 1, "Odeeo AudiomobAd Odeeo Odeeo")]
    [InlineData(",,", 1, "Odeeo AudiomobAd Odeeo AudiomobAd")]
    [InlineData("5,x", 1, "")]
    [InlineData("0,1,0", 0, "")]
    public void Audio_networks_take_turns_once_an_interstitial_has_been_seen(string rotation, int interstitials, string asked)
    {
        using var run = new MediatorRun("", () => Prefs.SetString("cf_list_adaudio", rotation));
        Prefs.SetInt(AdsHelper.FullCountKey, interstitials);

        AdAudioHelper.show(0, 0, 50);
        for (var round = 0; round < 4; round++)
            AdAudioHelper.show(Scenes.Find<Canvas>()!, ShellRun.Shell.CanvasLoading.Rect!);

        // The network's name is the third word of log lines ending in show1 or show2, so a change
        // to that log text breaks this test.
        Assert.Equal(asked,
            string.Join(' ', Log.Lines.Where(line => line.Text.EndsWith(" show1") || line.Text.EndsWith(" show2"))
                .Select(line => line.Text.Split(' ')[2])));
    }

    [Fact]
    public void A_billboard_scales_from_its_first_size_follows_its_target_and_is_used_again()
    {
        using var run = new MediatorRun();
        var network = Template.Parse(Network).Spawn<AdInMoHelper>();
        network.onAwake();
        var target = new SceneObject("target");
        var request = new BillboardRequest(AdCanvasSize.Size6x5, "wall", new(0, 5, 0), target: target, isFloowY: true);
        Assert.Null(AdCanvasHelper.GenAd(request));

        var (first, second) = (network.MakeBillboard(request)!, network.MakeBillboard(request)!);
        first.setScaleAd(new(2, 2));
        first.setScaleAd(new(2, 2));
        // Scaling twice by 2 gives 4 by 6 and not 8 by 12, as the first size is the base each
        // time. The second billboard keeps its own size.
        Assert.Equal([new(4, 6, 1), new(2, 3, 1)], new[] { first, second }.Select(each => each.Object.Find("frame")!.LocalScale));

        // A rise of 0.5 leaves the billboard at 5, a rise of 1.5 takes it to 5 + 1.5 = 6.5, and
        // the target's return to 0 does not bring it down. The thirty updates let the movement
        // finish before the height is read.
        Assert.Equal([5, 6.5f, 6.5f], new[] { 0.5f, 1.5f, 0 }.Select(height =>
        {
            target.Position = new(0, height, 0);
            for (var frame = 0; frame < 30; frame++)
                first.onUpdate();
            return MathF.Round(first.Object.Position.Y, 1);
        }));

        network.freeAll();
        Assert.False(first.Object.IsActive);
        // After freeAll the request is served by an existing billboard and not by a new spawn.
        Assert.Same(second, network.MakeBillboard(request));
    }

    /// <summary>
    /// The budget counts networks asked, including Adverty, which has nothing to give. A budget of
    /// 5 asks GadsMe, Adverty, AdInMo, GadsMe and Adverty, so three billboards are served. An
    /// excluded network is passed over free of charge: 4 without GadsMe asks Adverty and AdInMo
    /// twice each.
    /// </summary>
    [Theory]
    [InlineData(0, -1, "")]
    [InlineData(2, -1, "GadsMe")]
    [InlineData(3, -1, "GadsMe AdInMo")]
    [InlineData(5, -1, "GadsMe AdInMo GadsMe")]
    [InlineData(4, 0, "AdInMo AdInMo")]
    public void A_billboard_without_an_ad_is_followed_by_the_next_networks_while_the_budget_lasts(int budget, int excluded, string served)
    {
        using var run = new MediatorRun();
        var manager = AdCanvasHelper.Instance;
        manager.listAdRes =
            [Willing(AdCanvasType.GadsMe), manager.listAdRes.OfType<AdvertyHelper>().Single(), Willing(AdCanvasType.AdInMo)];
        manager.initListAdcanvas("0,1,6");
        List<AdCanvasType> networks = [];
        BaseAdCanvasObject? next = null;

        var billboard = AdCanvasHelper.GenAdCircle(new(AdCanvasSize.Size6x5, "wall", default), budget, (_, newAd, oldAd) =>
        {
            // Guards against a second replacement for the same billboard, since the loop below
            // reports each failed load twice.
            Assert.Null(next);
            AdCanvasHelper.FreeAd(oldAd);
            next = newAd;
        }, excluded);
        // Moves on to the replacement and clears next in one step, so the guard in the callback
        // starts fresh for each billboard.
        for (; billboard is not null; (billboard, next) = (next, null))
        {
            networks.Add(billboard.adCanvasHelper!.TypeAdCanvas);
            billboard.ReportLoad(0);
            billboard.ReportLoad(0);
        }

        Assert.Equal(served, string.Join(' ', networks));

        static BaseAdCanvas Willing(AdCanvasType type)
        {
            var root = Template.Parse(Network).Spawn();
            var network = root.Add<WillingNetwork>();
            (network.TypeAdCanvas, network.templates) = (type, root.Get<AdInMoHelper>()!.templates);
            // Has to follow the assignment of type and templates, so that the network wakes with
            // both in place.
            network.onAwake();
            return network;
        }
    }

    [Fact]
    public void The_return_from_a_billboards_link_is_not_greeted_with_an_ad()
    {
        using var run = new MediatorRun();
        GoogleHelper.Instance!.onclickGoogle();
        run.Host.SetPaused(true);
        run.Host.Run(5);
        run.Host.SetPaused(false);
        run.Host.Run(0.2f);
        // Still blocked 0.2 seconds after the return, however long the player was away. Half a
        // second after it the block has to be gone.
        Assert.False(GameHelper.Instance.isAlowShowAppOpenAd);

        run.Host.Run(0.3f);

        Assert.True(GameHelper.Instance.isAlowShowAppOpenAd);
    }

    /// <summary>
    /// Stands in for a network that can serve each request from its template. The type passed here
    /// is only a start value, which Willing replaces.
    /// </summary>
    sealed class WillingNetwork() : BaseAdCanvas(AdCanvasType.AdMy, "cv_default")
    {
        public override BaseAdCanvasObject? genAd(BillboardRequest request) => MakeBillboard(request);
    }
}

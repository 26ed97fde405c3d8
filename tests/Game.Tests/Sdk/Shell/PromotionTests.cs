/*
 * Tests the promotion of other games: whose turn it is, the views and popups that show them, and
 * the downloads, picture cache and configured list behind them. WithGames stores a list before the
 * start and puts a real picture for each game in the cache, so views can show them without a
 * download. Spawn builds small templates on the loading canvas. Some rules go by the wall clock,
 * which tests move through Time.UtcNow or a restart, and others by frames, which need the host to
 * run.
 */
namespace Nookery.Game.Tests;

public sealed class PromotionTests
{
    /// <summary>
    /// One object carries image, button and view, and the view refers to its own object by name.
    /// Templates that embed it use the same name.
    /// </summary>
    const string View = """<object name="view"><Image /><Button /><PromoGame uiBt="view" uiImg="view" /></object>""";

    /// <summary>
    /// A property asks for the instance at each use, so lines after a restart do not hold on to an
    /// earlier one.
    /// </summary>
    static FIRhelper Promo => FIRhelper.Instance;

    [Fact]
    public void A_button_shows_the_next_game_only_when_it_comes_back_after_ninety_seconds()
    {
        using var run = WithGames("one", "two");
        var button = Spawn<WrapperBtOtherGame>($"""<object><WrapperBtOtherGame gameOther="view" />{View}</object>""");

        // The 90 seconds count from the last change, not from the last appearance: the button
        // returns at 89, 90, 179 and 180 seconds, and the game changes at 90 and 180, the second
        // time back to the first.
        Assert.Equal(["one", "two", "two", "one"], new[] { 89, 1, 89, 1 }.Select(ComeBackAfter));

        button.gameOther.uiBt.onClick.Invoke();
        Assert.Equal([Link("one")], Device.Current.OpenedLinks);

        // Hiding and showing is what triggers the check; the clock moves while the button is
        // hidden.
        string ComeBackAfter(int seconds)
        {
            button.Object.SetActive(false);
            Time.UtcNow += TimeSpan.FromSeconds(seconds);
            button.Object.SetActive(true);
            return button.gameOther.gameOb!.name;
        }
    }

    [Theory]
    [InlineData("", "")]
    [InlineData("one two", "one two")]
    [InlineData("one two three four", "one two three")]
    public void A_row_shows_up_to_three_games(string listed, string shown)
    {
        // Dropping empty entries turns the empty case into no games at all, not one game without a
        // name.
        using var run = WithGames(listed.Split(' ', StringSplitOptions.RemoveEmptyEntries));

        var row = Spawn<ListOtherGame>($"""
            <object><ListOtherGame obList="row" obPref="view" /><object name="row">{View}</object></object>
            """);

        // The view that serves as the pattern lies in the row too, so only active views count as
        // shown.
        var views = row.Object.GetAllInChildren<PromoGame>().FindAll(view => view.Object.IsActiveInScene);
        Assert.Equal(shown, string.Join(' ', views.Select(view => view.gameOb!.name)));
        // OfType drops missing pictures and Distinct drops shared ones, so the counts agree only
        // if each view has a picture of its own.
        Assert.Equal(views.Count, views.Select(view => view.uiImg.sprite).OfType<Sprite>().Distinct().Count());
    }

    [Fact]
    public void A_full_screen_promotion_cannot_be_closed_at_once_and_reports_its_end_once()
    {
        using var run = WithGames();
        var ad = new MyOpenAdsOb();
        // The ad goes through its own text form and back, so the link opened below also proves
        // that the text kept it.
        Assert.True(ad.fromString(new MyOpenAdsOb { idOb = 3, linkAds = "a.png", gameId = Link("one") }.ToString()));
        var popup = Content.Require<Template>("Popup/PopupMyOpenAds").Spawn<PopupMyOpenAds>(ShellRun.Shell.CanvasLoading);
        List<int> heard = [];
        popup.initAds(ad, heard.Add);
        popup.Object.SetActive(true);

        // This tap comes too early and must change nothing: only the 1 from the showing has been
        // heard.
        run.Tap<PopupMyOpenAds>("close");
        Assert.Equal([1], heard);
        run.Tap<PopupMyOpenAds>("picture");
        // The tap on the picture and the destruction could both report the end; 2 may be heard
        // just once.
        popup.Object.Destroy();

        Assert.Equal([1, 2], heard);
        Assert.Equal([Link("one")], Device.Current.OpenedLinks);
    }

    [Fact]
    public void A_still_promotion_gets_its_close_button_after_three_seconds()
    {
        using var run = WithGames("one");
        var popup = PopupManager.Instance.ShowPopup<MyOpenAdsStaticCtrl>();
        popup.initAds(close: true, Link("one") + ".png", Link("one"));

        // At 2.9 seconds the button is still hidden. The tap that follows has to close the popup
        // without opening the promoted link.
        run.Host.Run(2.9f);
        Assert.False(popup.btCclose.IsActive);
        run.Tap<MyOpenAdsStaticCtrl>("close");

        Assert.False(PopupManager.Instance.HasPopup());
        Assert.Empty(Device.Current.OpenedLinks);
    }

    [Fact]
    public void A_download_that_is_no_picture_does_not_stay_in_the_cache()
    {
        using var run = WithGames("one");
        var url = Link("one") + ".png";
        // Overwrites the valid picture that WithGames put at this very path.
        File.WriteAllText(DownLoadUtil.PathOf(url, DownLoadUtil.ImageData), "<html>Please sign in to this network.</html>");

        // A file that cannot be read as a picture is also removed, or it would go on counting as
        // cached.
        Assert.Null(ImageLoader.loadTexttureFromCache(url));
        Assert.False(ImageLoader.IsCached(url));
    }

    /// <summary>
    /// The extension comes from the end of the address only if it is plain: "png?v=2", a single
    /// letter, backslashes and the dot of the host name are refused. The kind decides then: 0 gives
    /// txt, 1 jpg and 2 dat. The name itself is 64 hex digits, so nothing else of the address gets
    /// into the path.
    /// </summary>
    [Theory]
    [InlineData("https://games.example/a.png", 0, "png")]
    [InlineData("https://games.example/a.png?v=2", 1, "jpg")]
    [InlineData("https://games.example/a.p", 0, "txt")]
    [InlineData("abc", 2, "dat")]
    [InlineData("https://games.e/a", 1, "jpg")]
    [InlineData("https://games.example/a.\\\\b", 0, "txt")]
    public void A_cached_file_has_a_plain_name_with_the_extension_of_its_address_or_its_kind(string url, int kind, string extension) =>
        Assert.Matches($@"^[0-9a-f]{{64}}\.{extension}$", ImageLoader.url2nameData(url, kind));

    [Fact]
    public void A_clicked_game_steps_back_for_a_day_and_only_fills_a_list_up()
    {
        using var run = WithGames("one", "two", "three");
        Assert.Equal(["one", "two"], [Promo.getGamePromo()!.name, Promo.nextGamePromo()!.name]);

        // The call before moved the turn to "two", so that is the game clicked here.
        Promo.onClickPromoGame(Promo.getGamePromo());
        // The turn moves on at once and then passes over "two": three, one, three.
        Assert.Equal(["three", "one", "three"], [Promo.getGamePromo()!.name, Promo.nextGamePromo()!.name, Promo.nextGamePromo()!.name]);
        // The clicked game still fills the list when three are wanted, but comes last.
        Assert.Equal(["one", "three", "two"], Promo.getListGamePromo(3).Select(game => game.name));
        Assert.True(Assert.Single(SdkRun.Attribution.CrossPromotions.All).IsClick);

        // After 25 hours the click no longer counts, and "two" is back in its place.
        run.Restart(TimeSpan.FromHours(25));
        Assert.Equal(["one", "two"], [Promo.getGamePromo()!.name, Promo.nextGamePromo()!.name]);
    }

    [Fact]
    public void The_pictures_of_a_button_take_turns_and_the_last_stays_longest()
    {
        using var run = WithGames();
        var view = Spawn<PromoGame>("""<object><Image /><Button /><PromoGame uiBt="." uiImg="." /></object>""");
        view.intitGame(new() { icons = $"{Game("one").icons},{Game("two").icons}" });
        view.show();
        var first = view.uiImg.sprite;

        // The checks fall at 0.2, 0.4, 3.9 and 4.25 seconds. The first picture gives way before
        // 0.4, while the second is still there at 3.9 and has handed back by 4.25.
        Assert.Equal([true, false, false, true], new[] { 0.2f, 0.2f, 3.5f, 0.35f }.Select(seconds =>
        {
            run.Host.Run(seconds);
            return view.uiImg.sprite == first;
        }));
    }

    [Fact]
    public void Native_slots_show_games_in_turn_and_only_the_top_one_can_be_clicked()
    {
        const string slot = """
            <object rect="fill"><AdsNativeWrapper adNativeObject="view" timeRefresh="10" />
              <object name="view" rect="fill"><Image /><Button /><AdsNativeObject contentImg="view" headlineTxt="title" bodyTxt="body" />
                <object name="title"><Text /></object><object name="body"><Text /></object>
              </object>
            </object>
            """;
        using var run = WithGames("one", "two");
        // Only games with a wide picture suit these slots, so "plain" must be passed over.
        PromoGameOb.WriteList("cf_game_promo", [Wide("one"), Game("plain"), Wide("two")]);
        // Both slots fill the same area, and the one spawned later covers the other.
        var (lower, upper) = (Spawn<AdsNativeWrapper>(slot).adNativeObject, Spawn<AdsNativeWrapper>(slot).adNativeObject);

        // Stops just short of the second ten-second refresh; the 3 seconds after the tap cross it
        // and bring the next game.
        run.Host.Run(19);
        Assert.Equal(("one", false, true), (lower.headlineTxt.text, lower.Get<Button>()!.Enabled, upper.Get<Button>()!.Enabled));

        // Destroys the whole upper slot, not just its content. The lower one then has to take taps
        // again.
        upper.Object.Parent!.Destroy();
        run.Host.Tap(Canvas.ScreenPointOf(lower.Object));
        run.Host.Run(3);
        Assert.Equal([Link("one")], Device.Current.OpenedLinks);
        Assert.Equal("two", lower.headlineTxt.text);

        static PromoGameOb Wide(string name)
        {
            var game = Game(name);
            game.imgH = game.icons;
            return game;
        }
    }

    [Fact]
    public void Downloads_run_one_at_a_time_in_order_and_a_failure_holds_up_no_other()
    {
        using var run = WithGames();
        List<TaskCompletionSource<byte[]>> asked = [];
        List<string> heard = [];
        // Each request waits until the test completes it by hand, which shows when the queue asks
        // for the next.
        DownloadQueue.Fetch = _ =>
        {
            asked.Add(new());
            return asked[^1].Task;
        };
        foreach (var name in new[] { "a", "b", "b" })
            DownLoadUtil.downloadText(Link(name), cb: result => heard.Add($"{name}{result}"));

        // Single proves that "b" has not been asked for while "a" is pending. The failure is then
        // reported as -1 and the queue moves on.
        Assert.Single(asked).SetException(new HttpRequestException("404"));
        run.Host.Run(0.1f);
        asked[1].SetResult("text"u8.ToArray());
        run.Host.Run(0.1f);

        // Both requests for "b" are answered with 1 from a single fetch, since only two were made
        // in all.
        Assert.Equal(["a-1", "b1", "b1"], heard);
        Assert.Equal((2, "text"), (asked.Count, File.ReadAllText(DownLoadUtil.PathOf(Link("b"), DownLoadUtil.TextData))));
    }

    [Fact]
    public void A_configured_list_replaces_the_stored_one_only_when_it_is_whole_and_brings_news()
    {
        const string offline = """ "name": "n", "appid": "a", "icon": "", "link": "", "des": "say \"hi\"" """;
        using var run = new MediatorRun(List(1, "game.a", "game.b"));
        Assert.Equal("game.a game.b", Stored());

        // The version is still 1, so the shorter list is no news and the stored one stays.
        run.Restart(List(1, "game.b"));
        Assert.Equal("game.a game.b", Stored());
        // The added entry has nothing but a package, which makes the whole list unfit, "game.c"
        // included.
        run.Restart(List(2, "game.c").Replace("]", """, { "pkg": "game.d" }]"""));
        Assert.Equal("game.a game.b", Stored());
        // Version 2 is accepted now, so the refused list cannot have left its version behind.
        run.Restart(List(2, "game.b"));
        Assert.Equal(("game.b", "say \"hi\""), (Stored(), Promo.getGamePromo()!.des));
        // A configuration without the list empties the stored one, unlike a damaged list, which
        // leaves it alone.
        run.Restart("");
        Assert.Equal("", Stored());

        static string Stored() => string.Join(' ', PromoGameOb.ReadList("cf_game_promo").Select(game => game.pkg));

        // With two dollar signs, only double braces insert values and the single ones stay part of
        // the JSON.
        static string List(int version, params string[] packages) => $$"""
            "cf_game_promo_android": { "ver": {{version}}, "games": [{{string.Join(',', packages.Select(Entry))}}] }
            """;

        static string Entry(string package) => $$"""{ "pkg": "{{package}}", {{offline}} }""";
    }

    /// <summary>A game whose picture lies in the cache.</summary>
    internal static PromoGameOb Game(string name)
    {
        Directory.CreateDirectory(DownLoadUtil.pathCache());
        // The file goes where the cache looks for the picture address used in the returned game.
        File.WriteAllBytes(DownLoadUtil.PathOf(Link(name) + ".png", DownLoadUtil.ImageData), new Texture(4, 4).ToPng());
        return new() { name = name, pkg = "game." + name, link = Link(name), icons = Link(name) + ".png" };
    }

    static string Link(string name) => $"https://games.example/{name}";

    /// <summary>
    /// The games are made inside the callback, so list and pictures are written before the start
    /// reads them.
    /// </summary>
    static ShellRun WithGames(params string[] names) =>
        new ShellRun(() => PromoGameOb.WriteList("cf_game_promo", [.. names.Select(Game)])).Begin();

    static T Spawn<T>(string template) where T : Component => Template.Parse(template).Spawn<T>(ShellRun.Shell.CanvasLoading);
}

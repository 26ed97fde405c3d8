namespace Nookery.Game.Tests;

public sealed class PromotionTests
{
    const string View = """<object name="view"><Image /><Button /><PromoGame uiBt="view" uiImg="view" /></object>""";

    [Fact]
    public void A_button_shows_the_next_game_only_when_it_comes_back_after_ninety_seconds()
    {
        using var run = WithGames("one", "two");
        var button = Spawn<WrapperBtOtherGame>($"""<object><WrapperBtOtherGame gameOther="view" />{View}</object>""");

        Assert.Equal(["one", "two", "two", "one"], new[] { 89, 1, 89, 1 }.Select(ComeBackAfter));

        button.gameOther.uiBt.onClick.Invoke();
        Assert.Equal([Link("one")], Device.Current.OpenedLinks);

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
        using var run = WithGames(listed.Split(' ', StringSplitOptions.RemoveEmptyEntries));

        var row = Spawn<ListOtherGame>($"""
            <object><ListOtherGame obList="row" obPref="view" /><object name="row">{View}</object></object>
            """);

        var views = row.Object.GetAllInChildren<PromoGame>().FindAll(view => view.Object.IsActiveInScene);
        Assert.Equal(shown, string.Join(' ', views.Select(view => view.gameOb!.name)));
        Assert.Equal(views.Count, views.Select(view => view.uiImg.sprite).OfType<Sprite>().Distinct().Count());
    }

    [Fact]
    public void A_full_screen_promotion_cannot_be_closed_at_once_and_reports_its_end_once()
    {
        using var run = WithGames();
        var ad = new MyOpenAdsOb();
        Assert.True(ad.fromString(new MyOpenAdsOb { idOb = 3, linkAds = "a.png", gameId = Link("one") }.ToString()));
        var popup = Content.Require<Template>("Popup/PopupMyOpenAds").Spawn<PopupMyOpenAds>(ShellRun.Shell.CanvasLoading);
        List<int> heard = [];
        popup.initAds(ad, heard.Add);
        popup.Object.SetActive(true);

        run.Tap<PopupMyOpenAds>("close");
        Assert.Equal([1], heard);
        run.Tap<PopupMyOpenAds>("picture");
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
        File.WriteAllText(DownLoadUtil.PathOf(url), "<html>Please sign in to this network.</html>");

        Assert.Null(ImageLoader.loadTexttureFromCache(url));
        Assert.False(ImageLoader.IsCached(url));
    }

    /// <summary>A game whose picture lies in the cache.</summary>
    internal static PromoGameOb Game(string name)
    {
        Directory.CreateDirectory(DownLoadUtil.pathCache());
        File.WriteAllBytes(DownLoadUtil.PathOf(Link(name) + ".png"), new Texture(4, 4).ToPng());
        return new() { name = name, pkg = "game." + name, link = Link(name), icons = Link(name) + ".png" };
    }

    static string Link(string name) => $"https://games.example/{name}";

    static ShellRun WithGames(params string[] names) =>
        new ShellRun(() => PromoGameOb.WriteList("cf_game_promo", [.. names.Select(Game)])).Begin();

    static T Spawn<T>(string template) where T : Component => Template.Parse(template).Spawn<T>(ShellRun.Shell.CanvasLoading);
}

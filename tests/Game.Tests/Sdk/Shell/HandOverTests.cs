/*
 * Follows the start from the splash through the first-run choices and the first ad until the game
 * scene is told to begin, which the run counts in Begun. Whatever is missing, slow or failing on
 * the way, that count has to reach one. Tests put stored values, a remote configuration or a
 * missing template in place before the start and then drive the clock. The language test builds
 * its hosts itself, because two of them have to share one data folder.
 */
using static Nookery.Game.Tests.ShellRun;

namespace Nookery.Game.Tests;

public class HandOverTests
{
    /// <summary>
    /// The cases cover a zero and a negative length, a single frame longer than the splash, and a
    /// splash whose template cannot be loaded.
    /// </summary>
    [Theory]
    [InlineData(5, 1 / 60f, null)]
    [InlineData(0, 1 / 60f, null)]
    [InlineData(-3, 1 / 60f, null)]
    [InlineData(1, 30, null)]
    [InlineData(5, 1 / 60f, "Popup/PopupSplashLoading")]
    public void The_game_scene_is_told_once_to_begin_whatever_the_splash(int seconds, float frame, string? missing)
    {
        using var run = new ShellRun(() => SetSplash(seconds), missing);

        // At 1/60 second, 400 frames make about 6.7 seconds, enough for the longest splash of 5
        // with time left to catch a second beginning.
        for (var i = 0; i < 400; i++)
            run.Host.Step(frame);

        Assert.Equal(1, run.Begun);
        Assert.Null(Scenes.Find<SplashLoadingCtr>());
    }

    [Fact]
    public void A_new_player_waits_no_more_than_two_seconds()
    {
        // Nine seconds are stored, but a player without earlier sessions is held to two.
        using var run = new ShellRun(() => Prefs.SetInt("time_splash_scr", 9));

        run.Host.RunUntil(() => run.Begun > 0);

        Assert.InRange(Time.Real, 1.3, 2);
    }

    /// <summary>
    /// The local configuration says 5 seconds, which the limit for a new player cuts to 2. A
    /// fetched length of 4 goes past that limit, while another fetched key leaves the 2 seconds
    /// alone.
    /// </summary>
    [Theory]
    [InlineData("cf_lv_checkcon", 2)]
    [InlineData("time_splash_scr", 4)]
    public void Only_a_fetched_length_changes_the_running_splash(string fetchedKey, int seconds)
    {
        using var run = new ShellRun(() => FIRhelper.RemoteConfig = new Fetching(fetchedKey, "4"));

        run.Host.RunUntil(() => run.Begun > 0);

        // Without this check the first case would also pass if the fetched values had never
        // arrived.
        Assert.True(FIRhelper.isFetchConfig);
        // The splash may end before its full length. The ranges are 1.3 to 2 and 2.6 to 4 seconds,
        // so they cannot be confused.
        Assert.InRange(Time.Real, seconds * 0.65, seconds);
    }

    [Fact]
    public void The_bar_fills_nine_tenths_in_three_quarters_of_the_time_and_can_be_cut_short()
    {
        using var run = new ShellRun(() => SetSplash(4));
        Shell.IndexSceneLoading = 0;
        var splash = Scenes.Find<SplashLoadingCtr>()!;

        // Three quarters of 4 seconds are 3; the extra 0.02 makes sure that the frame at that
        // point has passed.
        run.Host.Run(3.02f);
        Assert.Equal("90%", splash.txtFill.text);

        // About a second is left. A new length of 0 has to end the splash within the next frame.
        Shell.updateTimeSplash(0);
        run.Host.Step();
        Assert.True(Shell.isCallShowSplash);
    }

    /// <summary>
    /// The value 1 asks for the language, 2 for the age and 3 for both, language first.
    /// </summary>
    [Theory]
    [InlineData(1, true, false)]
    [InlineData(2, false, true)]
    [InlineData(3, true, true)]
    public void The_game_waits_for_the_choices_which_come_once(int wanted, bool asksLanguage, bool asksAge)
    {
        using var run = new ShellRun(() => Prefs.SetInt("cf_show_langage", wanted));
        run.Host.Run(4);

        if (asksLanguage)
        {
            // The game must not have begun while a question is open; the placement tells which one
            // it is.
            Assert.Equal((0, "choose_lang"), (run.Begun, Shell.currPlacement));
            run.Tap<WrapperChoiseLang>("panel/done");
        }

        if (asksAge)
        {
            Assert.Equal((0, "choose_age"), (run.Begun, Shell.currPlacement));
            run.Tap<WrapperChoiseAge>("panel/done");
        }

        run.Host.Run(1);
        Assert.Equal(1, run.Begun);

        // The answers were stored by the first run, so the next start goes straight to the game.
        run.Restart();
        run.Begin();
        Assert.Null(Scenes.Find<FirstRunChoice>());
    }

    [Fact]
    public void A_missing_choice_is_skipped()
    {
        using var run = new ShellRun(() => Prefs.SetInt("cf_show_langage", 1), missing: "Popup/UIChooseLanguage");

        Assert.Equal(1, run.Begin().Begun);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_marked_language_wins_over_the_country_and_lasts_also_when_the_window_is_closed_at_the_question(bool answers)
    {
        // Both hosts use this folder, so the second finds only what the first has written to disk.
        var folder = Directory.CreateTempSubdirectory("nookery-language-").FullName;
        using (var host = Start())
        {
            var popup = Scenes.Find<WrapperChoiseLang>()!;
            // Country and device language both point to Portuguese, so Thai can only come from the
            // tap that follows.
            Assert.Equal("pt", Languages.Current);

            host.Tap(Canvas.ScreenPointOf(popup.Object.Find("panel/languages/th")!));
            // In the other case the host is disposed with the question still open, so the mark
            // itself has to be saved and not only the closing of the popup.
            if (answers)
                host.Tap(Canvas.ScreenPointOf(popup.btClose.Object));
            host.Run(3);
        }

        using (Start())
        {
            Assert.Equal("th", Languages.Current);
            Assert.Equal(SupportedLanguage.Thai, DataManager.Instance.SelectedLanguage.SupportedLanguage);
        }

        Directory.Delete(folder, recursive: true);

        GameHost Start()
        {
            GameHost host = new(new()
            {
                Assemblies = [typeof(SDKManager).Assembly, typeof(Services.StandIns).Assembly],
                Content = new Bundles(),
                DataFolder = folder,
                Device = new() { Country = "BR", Language = "pt" },
            });
            // The services need the host to exist and must be in place before the start scene
            // loads and uses them.
            Services.StandIns.PlugIn();
            Scenes.Load("scenes/Start");
            host.Run(4);
            return host;
        }
    }

    /// <summary>
    /// After a touch the game has to be free within 4 seconds, without one within 61.
    /// </summary>
    [Theory]
    [InlineData(true, 4)]
    [InlineData(false, 61)]
    public void A_first_ad_that_never_ends_lets_the_game_go(bool touches, float seconds)
    {
        using var run = new ShellRun(() => Plugin.HasStuckAd = true);
        AdsHelper.Instance.currConfig.OpenAdFlagOpenFormat = 0;
        AdsHelper.Instance.currConfig.OpenAdShowat = 1;
        List<bool> pauses = [];
        Shell.CBPauseGame = pauses.Add;

        run.Begin().Host.Run(1);
        // Game time stands still while the ad is up, so the wait that ends it cannot depend on
        // scaled time.
        Assert.Equal(0, Time.Scale);

        if (touches)
            run.Host.Press(new(5, 5));
        run.Host.Run(seconds);

        Assert.Equal(1, Time.Scale);
        // The game hears one pause and one resume, although the ad itself never reports an end.
        Assert.Equal([true, false], pauses);
    }

    [Fact]
    public void A_broken_device_helper_does_not_stop_the_start()
    {
        // Both are set before the start: the plugin then throws from its first call, and the host
        // is told to expect the errors this logs.
        using var run = new ShellRun(() => (Plugin.Fails, GameHost.Current!.ExpectsErrors) = (true, true));

        run.Begin();

        // Each failed call falls back to a plain value: no country, the default language, -1 for
        // the notification and false for the rating.
        Assert.Equal(("", "default"), (GameHelper.Instance.countryCode, GameHelper.Instance.languageCode));
        Assert.Equal(-1, GameHelper.pushNotify(5, "Hello", "There"));
        Assert.False(GameHelper.Instance.rate());
        Assert.All(Log.TakeErrors(), line => Assert.StartsWith("tesskit GameHelperAndroid ", line));
    }

    /// <summary>
    /// Serves 5 seconds as the local splash length and one chosen key as the fetched answer,
    /// through a task that is already complete.
    /// </summary>
    sealed class Fetching(string key, string value) : IRemoteConfig
    {
        public IReadOnlyDictionary<string, string?> ReadLocal() => new Dictionary<string, string?> { ["time_splash_scr"] = "5" };

        public Task<IReadOnlyDictionary<string, string?>> Fetch() =>
            Task.FromResult<IReadOnlyDictionary<string, string?>>(new Dictionary<string, string?> { [key] = value });
    }
}

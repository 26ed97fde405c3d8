/*
 * Checks what the shell passes to the device and takes from it: links, ids, vibration, reminders,
 * sign-in, fonts, frame rate and language. Each test builds its own run, whose callback prepares
 * settings or device values before the shell starts, and disposes it at the end. Time moves only
 * as the test drives the host, so delays are crossed by running it for some seconds. Results are
 * read back from static recorders such as Plugin, Events and Screen, which is why a run must exist
 * before they are used.
 */
using static Nookery.Game.Tests.ShellRun;

namespace Nookery.Game.Tests;

public class DeviceTests
{
    [Theory]
    [InlineData("market://details?id=a.b", "https://store.example/store/apps/details?id=a.b")]
    [InlineData("https://example.org/help", "https://example.org/help")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("calc.exe", null)]
    public void Only_web_links_reach_the_opener(string link, string? opened)
    {
        // The market link has no web address of its own, so the store address must be set before
        // the link is opened; its id is then appended under the store's path.
        using var run = new ShellRun(() => BuildSettings.Set(Setting.StoreAddress, "https://store.example"));

        GameHelper.Instance.gotoLink(link);

        // SingleOrDefault gives null when nothing was opened, which matches the refused links, and
        // throws if one call opened two.
        Assert.Equal(opened, Device.Current.OpenedLinks.SingleOrDefault());
    }

    [Fact]
    public void Ids_are_kept_but_never_told()
    {
        // The plugin answers with id and tracking flag in one string, split at the semicolon: the
        // last assertion expects "feedbeef-1" and true from it.
        using var run = new ShellRun(() => Plugin.AdvertisingId = "feedbeef-1;true").Begin();
        var id = Shell.getDeviceId();
        GameHelper.Instance.SaveContent("This is a Test Ad;;;x");
        run.Host.Run(10);

        Assert.Contains("ads_test", Events);
        // Log lines are searched as well as events, and for both the advertising id and the device
        // id, so neither may leave by either way.
        Assert.DoesNotContain(Events.Concat(Log.Lines.Select(line => line.Text)), text => text.Contains("feedbeef") || text.Contains(id));
        Assert.False(Shell.isDeviceTest());

        // The id read in the first run must still be the device's id after the restart, or the
        // list would not match. It stands second, after a comma and a space, so entries have to be
        // split and trimmed.
        run.Restart(beforeStart: () => BuildSettings.Set(Setting.TestDevices, $"another, {id}"));
        Assert.Equal(("feedbeef-1", true, true), (GameHelper.Instance.AdsIdentify, GameHelper.Instance.isLAT, Shell.isDeviceTest()));
    }

    [Fact]
    public void Vibration_follows_its_setting()
    {
        using var run = new ShellRun();
        GameHelper.Instance.Vibrate(Type_vibreate.Vib_Light);
        GameHelper.ChangeSettingVibrate(false);
        GameHelper.Instance.Vibrate(Type_vibreate.Vib_Max);

        // The pair belongs to the light vibration. Had the strong one passed the switched-off
        // setting, it would have replaced this value.
        Assert.Equal((70, 40), Plugin.LastVibration);
    }

    [Fact]
    public void The_reminders_are_handed_over_once()
    {
        using var run = new ShellRun();
        run.Host.Run(11);
        // Only the beginning is compared, up to the repeat value, which the test leaves open.
        Assert.StartsWith("""[{"id":1,"hour":19,"minus":30,"repeat":""", Plugin.NotificationSchedule);

        run.Restart();
        // The second run gets the same 11 seconds that sufficed for the first hand-over, so an
        // empty schedule means an unchanged reminder was not handed over again.
        run.Host.Run(11);
        Assert.Empty(Plugin.NotificationSchedule);
    }

    [Fact]
    public void The_reminders_follow_the_language()
    {
        using var run = new ShellRun();
        run.Host.Run(11);
        Assert.Equal("An empty room is waiting for your touch.", Reminder());

        // No time passes between this change and the check: once reminders have been handed over,
        // a new language has to renew them at once.
        MutilLanguage.Instance().setLang("es");
        Assert.Equal("Un cuarto vacío espera tu toque.", Reminder());

        // A change before the hand-over of this run is not lost either.
        run.Restart();
        MutilLanguage.Instance().setLang("pt");
        run.Host.Run(11);
        Assert.Equal("Um cômodo vazio espera pelo seu toque.", Reminder());

        // Single also demands that a language change replaces the reminder and does not add a
        // second one.
        static string Reminder() => Json.ReadOrWarn<NotiData[]>(Plugin.NotificationSchedule, "")!.Single().msgNoti;
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(2, false)]
    [InlineData(-1, true)]
    public void Only_a_failed_sign_in_is_answered_after_the_wait(int state, bool isAnswered)
    {
        using var run = new ShellRun();
        var (social, answers) = (SocialHelper.Instance, 0);
        social.Run(social.authentSocialDelay((_, _, _, _) => answers++, 1));
        run.Host.Run(0.5f);
        // The state arrives halfway through the one-second wait. The answer depends on the state
        // found when the wait ends, so -1 is answered at that point while 0 and 2 stay silent.
        social.stateAuthent = state;
        Assert.Equal(0, answers);

        run.Host.Run(1);
        Assert.Equal(isAnswered ? 1 : 0, answers);
    }

    [Fact]
    public void The_game_services_are_the_plugins_and_their_failures_the_callers()
    {
        using var run = new ShellRun();
        SocialHelper.javaAuthen();
        SocialHelper.javaSubmitscore(12, "levels");
        // From here the plugin throws. The exception must reach the caller unchanged in type, and
        // the failed call leaves no third entry in the recorded list.
        Plugin.Fails = true;

        Assert.Throws<InvalidOperationException>(SocialHelper.javaShowLeaderboard);
        Assert.Equal(["sign in", "12 to levels"], Plugin.GameServiceCalls.All);
    }

    /// <summary>
    /// With a rate of 0.9 the size of 44 becomes 39.6, which is cut to 39. A text of fixed size
    /// takes the font but stays at 44.
    /// </summary>
    [Theory]
    [InlineData(false, 39)]
    [InlineData(true, 44)]
    public void A_text_takes_a_languages_font_and_size_and_gives_them_back(bool fixedSize, float size)
    {
        using var game = new GameRun();
        var thai = DataManager.Instance.selectableLanguages.GetSelectableLanguage(SupportedLanguage.Thai)!;
        (thai.Font, thai.FontSizeRate) = ("Thai Round", 0.9f);
        var text = new SceneObject("label").Add<Text>();
        text.SetText("claim", StateCapText.None);
        text.Get<TextMutil>()!.fixedSize = fixedSize;

        // Russian brings no font here, so the text must fall back to its own font and size. The
        // second Thai turn shows that the rate is applied to the original 44 and does not build
        // up.
        Assert.Equal([("Thai Round", size), ("", 44), ("Thai Round", size)], new[] { "th", "ru", "th" }.Select(code =>
        {
            MutilLanguage.Instance().setLang(code);
            return (text.font, text.size);
        }).ToList());
    }

    [Fact]
    public void The_game_keeps_the_frame_rate_of_a_weak_machine()
    {
        // The memory is set before the start because the check happens there. The cap of 30 has to
        // survive the rest of the game's own start.
        using var game = new GameRun(new()
        {
            Config = { ["cf_check_lowdevie_4ad"] = 1 },
            BeforeStart = () => Device.Current.MemoryMegabytes = 2000,
        });

        Assert.Equal(30, Screen.FrameCap);
    }

    /// <summary>
    /// With flag 2, memory gives verdict 1 and a listed model verdict 2, while two cores alone
    /// count only with flag 3. The model is found inside a longer name. Flag 100 yields no verdict
    /// even with 2048 megabytes and two cores.
    /// </summary>
    [Theory]
    [InlineData(2, 2900, 8, "Desktop", 1)]
    [InlineData(2, 3500, 8, "Acme sm-j250f", 2)]
    [InlineData(2, 3500, 2, "Desktop", 0)]
    [InlineData(3, 3500, 2, "Desktop", 3)]
    [InlineData(3, 3500, 4, "Desktop", 0)]
    [InlineData(100, 2048, 2, "Desktop", 0)]
    public void A_weak_machine_is_asked_for_less(int flag, int megabytes, int cores, string model, int verdict)
    {
        using var run = new ShellRun(() =>
        {
            Prefs.SetInt("flag_cde_4_ad", flag);
            (Device.Current.MemoryMegabytes, Device.Current.ProcessorCount, Device.Current.Model) = (megabytes, cores, model);
        }).Begin();

        Assert.Equal(verdict > 0 ? (30, 0.75f) : (60, 1), (Screen.FrameCap, Screen.PictureScale));
        Assert.Equal(verdict > 0, Events.Contains($"to_low_device_v2_{verdict}"));
        // A flag of 100 or more is passed on to the ad logic as 101 and leaves picture and frame
        // rate alone.
        Assert.Equal(flag >= 100 ? 101 : 0, AutoPerformanceOptimizer.isChangeLogicAdsLowRam);
    }

    [Theory]
    [InlineData(60, false)]
    [InlineData(12, true)]
    public void Slow_frames_give_a_weak_machine_away(float rate, bool isWeak)
    {
        using var run = new ShellRun();
        var watch = new FrameRateWatch();

        // The watch is fed frame lengths directly, without the host's clock: 500 frames make about
        // 8 seconds at 60 per second and about 42 at 12.
        for (var frame = 0; frame < 500; frame++)
            watch.CountFrame(1 / rate);

        Assert.Equal(isWeak, AutoPerformanceOptimizer.Instance.devicesIsLowEnd);
    }

    /// <summary>
    /// Codes match in either case, and unknown or empty ones give "default". A country with several
    /// languages gets one fixed answer, as "in" gives "gu".
    /// </summary>
    [Theory]
    [InlineData("vn", "vi")]
    [InlineData("BR", "pt")]
    [InlineData("es", "ca")]
    [InlineData("in", "gu")]
    [InlineData("xx", "default")]
    [InlineData("", "default")]
    public void A_country_suggests_a_language(string country, string language) =>
        Assert.Equal(language, CountryCodeUtil.getLanguageCodeFromCountryCode(country));

    /// <summary>
    /// FirstCap leaves the rest of the text alone, while FirstCapOnly lowers it. Capitals follow
    /// the rules of the language, so a Turkish i becomes İ. A key without a translation is shown as
    /// it stands.
    /// </summary>
    [Theory]
    [InlineData("default", "hELLO wORLD", StateCapText.FirstCap, "HELLO wORLD")]
    [InlineData("default", "hELLO wORLD", StateCapText.FirstCapOnly, "Hello world")]
    [InlineData("tr", "ipucu", StateCapText.AllCap, "İPUCU")]
    [InlineData("ru", "level_x", StateCapText.AllLow, "уровень 7")]
    public void Texts_take_their_casing_and_follow_the_language(string language, string key, StateCapText casing, string shown)
    {
        using var run = new ShellRun();
        var text = new SceneObject("label").Add<Text>();
        var words = text.Object.Add<TextMutil>();
        (words.stateCap, words.stateFormat, words.objectFormat) = (casing, FormatText.F_Int, "7");
        // The key is set before the language changes, so the shown text must be built again from
        // key, format and casing.
        words.setText(key);

        MutilLanguage.Instance().setLang(language);

        Assert.Equal(shown, text.text);
    }

    [Fact]
    public void Small_sums()
    {
        // The first value is the well-known CRC-32 check value for "123456789", written in
        // lower-case hex.
        Assert.Equal(["cbf43926", "352441c2", "00000000"], new[] { "123456789", "abc", "" }.Select(SdkUtil.ShortId));
        // Amounts are cut, not rounded: 2,999,999 gives 2M, and shortening starts at 10,000.
        Assert.Equal(["9999", "10K", "2M"], new long[] { 9999, 10_000, 2_999_999 }.Select(SdkUtil.convertMoneyToString));
        // Seconds and milliseconds are told apart by their size, so both numbers name the same
        // moment.
        Assert.Equal(SdkUtil.timeStamp2DateTime(1_704_069_000), SdkUtil.timeStamp2DateTime(1_704_069_000_000));
    }

    /// <summary>
    /// Stamps compare year and day: 365 × 2024 + 1 less 365 × 2023 + 365 is 1, though only an hour
    /// lies between. Dates count whole days, so that hour is 0 and the leap year 2024 is 366. One
    /// stamp is passed in milliseconds and the other in seconds, which must not matter.
    /// </summary>
    [Theory]
    [InlineData("2024-01-01 00:30", "2023-12-31 23:30", 1, 0)]
    [InlineData("2025-01-01 00:00", "2024-01-01 00:00", 365, 366)]
    public void Stamps_count_365_days_to_a_year_and_dates_the_real_ones(DateTime from, DateTime to, int ofStamps, int ofDates) =>
        Assert.Equal((ofStamps, ofDates),
            (SdkUtil.SubDay(SdkUtil.toTimestamp(from), SdkUtil.toTimestamp(to) / 1000), SdkUtil.SubDay(from, to)));
}

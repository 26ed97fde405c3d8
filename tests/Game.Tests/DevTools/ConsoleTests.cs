/*
 * Works the developer console as a tester would, through its config window, its clock panel and
 * its country field. Open taps a console button by name, Add and Edit go through the config
 * window, and SetClock fills the clock panel. Entries and clock are kept outside the running game,
 * so several tests restart it and read the values again. Each test has a game of its own, started
 * with the console enabled and the cheat code in the build settings.
 */
using System.Text;

namespace Nookery.Game.Tests;

public sealed class ConsoleTests : IDisposable
{
    const string Code = "00731942";

    /// <summary>
    /// The two configured values are those that entries have to beat. Once its entry is deleted,
    /// cf_tier_iap must come back as the 2 given here.
    /// </summary>
    readonly GameRun game = new(new()
    {
        Prefs = { ["enable_debug_system"] = 1 },
        Config = { ["cf_tier_iap"] = 2, ["cf_level_item_5036"] = "remote" },
        BeforeStart = () => BuildSettings.Set(Setting.CheatCode, Code),
    });

    static UIDeveloperConsolePanel Console => DebugSystem.Instance!.developerConsolePanel;

    static UIConfigWindow Window => Console.configWindow;

    static SDKToolConfigSystem Clock => Scenes.Find<SDKToolConfigSystem>()!;

    /// <summary>
    /// Read from the scene at each use, so Rows[0] is another row once the first has been deleted.
    /// </summary>
    static List<UIConfigElement> Rows => Window.content.GetAllInChildren<UIConfigElement>().FindAll(row => row.Object.IsActive);

    public void Dispose() => game.Dispose();

    [Fact]
    public void An_entry_beats_the_configuration_at_every_start_until_it_is_deleted()
    {
        Open("openConfig");
        Add("cf_tier_iap", "5");
        Add("cf_level_item_5036", "mine", EValueType.String);
        Edit(Rows[0], "7");
        Assert.Equal("Config changed!", Window.notifyText.text);

        game.Run(0.1f);
        game.Restart(killed: true);
        Assert.Equal((7, "mine"), Values());
        // Configuration that arrives while the game is running must not displace an entry either.
        FIRParserOtherConfig.parserInGameConfig(new Dictionary<string, string?> { ["cf_level_item_5036"] = "late" }, Console);
        game.Run(0.1f);
        Assert.Equal((7, "mine"), Values());

        Open("openConfig");
        game.Tap(Rows[0].deleteButton);
        Assert.Equal(("cf_level_item_5036", false), (Assert.Single(Rows).keyNameText.text, Prefs.Has("cf_tier_iap")));
        game.Restart();
        // Deleting an entry removes the stored value at once, and the configured 2 returns with
        // the next start. The entry that was kept still wins.
        Assert.Equal((2, "mine"), Values());

        static (int, string) Values() => (Prefs.GetInt("cf_tier_iap"), Prefs.GetString("cf_level_item_5036"));
    }

    [Fact]
    public void What_cannot_be_an_entry_is_refused_in_red_and_changes_nothing()
    {
        Open("openConfig");
        // A valid entry has to exist first, for the duplicate key and for the two edits of
        // Rows[0].
        Add("count", "3");
        (Action Try, string Message)[] attempts =
        [
            (() => Add("", "1"), "Key cannot be empty!"),
            (() => Add("other", ""), "Value cannot be empty!"),
            (() => Add("count", "x", EValueType.String), "Key already exists!"),
            (() => Add("other", "99999999999"), "Value is not a valid Int!"),
            (() => Add("other", "NaN", EValueType.Float), "Value is not a valid Float!"),
            (() => Add("cheat_allowed", "1"), "This key cannot be set!"),
            (() => Add("password_cheat", "731942"), "Wrong code!"),
            (() => Edit(Rows[0], "many"), "Value is not a valid Int!"),
            (() => Edit(Rows[0], ""), "Value cannot be empty!"),
        ];

        // The attempts run in order on the same window. 99999999999 does not fit an int, NaN is
        // refused although .NET can parse it as a float, and the code without its leading zeros is
        // wrong because it is compared as text.
        foreach (var (attempt, message) in attempts)
        {
            attempt();
            Assert.Equal((message, new Color(1, 0, 0)), (Window.notifyText.text, Window.notifyText.color));
        }

        Assert.Equal((3, false, false), (Prefs.GetInt("count"), Prefs.Has("other"), DebugSystem.ShowsCheats));
        // The file must still hold the first entry alone, with its old value, so neither a refused
        // addition nor a refused edit was saved.
        Assert.Equal("""{"configElements":[{"key":"count","value":"3","type":0}]}""", SaveSystem.LoadFile(UIConfigWindow.File));
    }

    [Fact]
    public void The_code_brings_both_cheat_controls_at_once_and_reaches_no_file()
    {
        var cheatButton = UIManager.Instance.GetScreen<UIMainMenuScreen>().cheatBtn.Object;
        Assert.False(cheatButton.IsActive);

        Open("openConfig");
        Add("password_cheat", Code);
        Assert.True(cheatButton.IsActive);
        Assert.Empty(Rows);
        Assert.DoesNotContain(Code, string.Join(' ', Log.Lines) + Window.valueInputField.text + SaveSystem.LoadFile(UIConfigWindow.File));
        // Latin1 turns every byte into one character, so files that are not text can be searched
        // for the code too.
        Assert.All(Directory.GetFiles(game.Folder), file => Assert.DoesNotContain(Code, File.ReadAllText(file, Encoding.Latin1)));

        game.Tap(Window.closeButton);
        game.StartRoom(2);
        Assert.True(game.Hud.cheatPanel.IsActive);
        // Leaving debug mode must hide both controls again, the one at home and the one in the
        // room.
        Open("leaveDebug");
        Assert.Equal((false, false), (cheatButton.IsActive, game.Hud.cheatPanel.IsActive));
    }

    [Theory]
    [InlineData(20)]
    [InlineData(30)]
    public void The_round_button_starts_clear_of_the_cheat_controls(int level)
    {
        DataManager.SetLevel(DataManager.curLevel = level);
        game.Restart();
        Open("openConfig");
        Add("password_cheat", Code);
        game.Tap(Window.closeButton);
        Console.OnCloseButtonClicked();
        game.ClosePopups();
        var pencil = UIManager.Instance.GetScreen<UIMainMenuScreen>().cheatBtn.Object;
        AssertClear(pencil);

        game.Tap(pencil);
        game.WaitForPopup<UICheatPanelPopup>();
        game.ClosePopups();
        game.StartRoom(2);
        AssertClear(game.Hud.cheatPanel);

        void AssertClear(SceneObject control)
        {
            game.Run(0.5f);
            var round = DebugSystem.Instance!.developerOpenButton.Object;
            var apart = Vector2.Abs(Canvas.ScreenPointOf(round) - Canvas.ScreenPointOf(control));
            // Half of the summed sizes is the distance at which the two rectangles touch. With
            // centres 100 apart and widths of 80 and 60, the gap is 100 - 70 = 30. A gap of 0 or
            // more on one axis is enough to keep them apart.
            var gap = apart - (round.Rect!.Extent + control.Rect!.Extent) / 2;
            Assert.True(round.IsActiveInScene && (gap.X >= 0 || gap.Y >= 0), $"{control.Name} is covered by {-gap}.");
        }
    }

    [Fact]
    public void A_clock_moved_sixty_days_on_survives_a_restart_and_the_toggle_takes_it_back()
    {
        DataManager.DecreaseHeart(3, "test");
        SetClock("3 5 2026 12 00");
        game.Restart(killed: true);
        game.Run(1);
        // The hearts taken above are back at 5, because the time by which the clock was moved
        // counts as time gone by, even across the restart.
        Assert.Equal((new DateTime(2026, 5, 3), 5), (TimeHelper.Now.Date, DataManager.Heart));

        Open("openTime");
        Assert.Equal((false, "5"), (Clock.toggleAutomaticTime.isOn, Clock.inputMonth.text));
        game.Tap(Clock.toggleAutomaticTime);
        Assert.Equal((0, "Set automatic time success !"), (GameHelper.flagCustomeTime, Clock._txtStatusNotification.text));
        // The status text clears itself after a while, so it has to be read before this wait.
        game.Run(1.6f);
        Assert.Equal("", Clock._txtStatusNotification.text);
    }

    /// <summary>
    /// Parts out of range move to the nearest possible value. 31 2 2027 -3 75 becomes 28 February
    /// at 00:59, which is 17:59 of the day before in UTC. In the second case x becomes day 1, month
    /// 13 becomes 12 and hour 24 becomes 23.
    /// </summary>
    [Theory]
    [InlineData("31 2 2027 -3 75", "2027-02-27 17:59")]
    [InlineData("x 13 2999 24 0", "2999-12-01 16:00")]
    [InlineData("1 1 1970 12 0", null)]
    [InlineData("1 1 3000 12 0", null)]
    public void A_typed_local_time_is_made_possible_but_a_far_year_is_refused(string typed, string? utc)
    {
        game.Host.ExpectsErrors = utc is null;
        // A fixed zone seven hours ahead of UTC keeps the expected times the same on every
        // machine.
        Time.Zone = TimeZoneInfo.CreateCustomTimeZone("east", TimeSpan.FromHours(7), null, null);
        SetClock(typed);

        Assert.Equal(utc is null ? "An error occurred" : "Change Time Success !", Clock._txtStatusNotification.text);
        // After a refusal the clock must still show the time at which the game started.
        Assert.Equal(utc ?? "2026-03-04 12:00", $"{TimeHelper.Now:yyyy-MM-dd HH:mm}");
    }

    [Fact]
    public void A_country_is_two_letters_and_brings_its_language_or_else_English()
    {
        Open("openTime");
        string Set(string typed)
        {
            Clock.inputCountryID.text = typed;
            game.Tap(Clock.btnSetCountryID);
            return $"{GameHelper.Instance.countryCode} {Prefs.GetString("mem_languageCode")} {Languages.Current}";
        }

        // Each step starts from what the one before left. a/ and usa are refused, so vn stays,
        // while KR is trimmed and lowered. Its language code becomes ko, but the language in use
        // falls back to default.
        Assert.Equal(["vn vi vi", "vn vi vi", "vn vi vi", "kr ko default"], new[] { "VN", "a/", "usa", " KR " }.Select(Set));
    }

    void Open(string button)
    {
        game.Tap(Console.Object.GetAllInChildren<Button>().Single(each => each.Name == button));
        game.Run(0.1f);
    }

    void Add(string key, string value, EValueType type = EValueType.Int)
    {
        (Window.keyInputField.text, Window.valueInputField.text, Window.typeDropdown.value) = (key, value, (int)type);
        game.Tap(Window.addButton);
        game.Run(0.1f);
    }

    /// <summary>
    /// The new value counts only when the edit ends, so setting the text alone would change nothing
    /// that the tests check.
    /// </summary>
    void Edit(UIConfigElement row, string value)
    {
        game.Tap(row.valueField);
        row.valueField.text = value;
        row.valueField.EndEdit();
    }

    /// <summary>
    /// The toggle is on in a fresh game, and the tap switches it off so that the typed time is
    /// used. The parts of the text are day, month, year, hour and minute, in this order.
    /// </summary>
    void SetClock(string typed)
    {
        Open("openTime");
        game.Tap(Clock.toggleAutomaticTime);
        game.Run(0.1f);
        TextInput[] fields = [Clock.inputDay, Clock.inputMonth, Clock.inputYear, Clock.inputHour, Clock.inputMinute];
        foreach (var (field, text) in fields.Zip(typed.Split(' ')))
            field.text = text;
        game.Tap(Clock.btnChange);
    }
}

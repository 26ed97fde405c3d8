/*
 * Drives the debug part as a tester would, with held keys, typed text, taps and a drag, and checks
 * whether the prompt or the console is visible. The way in leads from a long hold of Control and
 * Shift to the password prompt and from there to the console. Spawn comes after the settings,
 * flags and files a test prepares, because the part starts with them in place. The last test
 * covers how saved tester values meet the remote configuration.
 */
namespace Nookery.Game.Tests;

public sealed class DebugGateTests : IDisposable
{
    readonly GameHost host = new(new() { Assemblies = [typeof(DebugSystem).Assembly], Content = new Bundles() });

    static DebugSystem Gate => DebugSystem.Instance!;

    static bool Prompts => Gate.developerConsoleRequest.Object.IsActiveInScene;

    static bool ShowsConsole => Gate.developerConsolePanel.Object.IsActiveInScene;

    public void Dispose() => host.Dispose();

    [Fact]
    public void Only_an_unbroken_hold_opens_the_prompt()
    {
        Spawn();
        Hold(4.9f);
        // Together the two holds last 9.8 s, but the release between them starts the count afresh.
        // The limit lies between 4.9 and 5.1 s.
        Hold(4.9f);
        Assert.False(Prompts);

        Hold(5.1f);
        Assert.True(Prompts);
    }

    /// <summary>
    /// "Sesame" differs in one capital and is refused, so case counts. Enter and the button are
    /// both tried with the right password.
    /// </summary>
    [Theory]
    [InlineData("sesame", "sesame", false, true)]
    [InlineData("sesame", "sesame", true, true)]
    [InlineData("sesame", "Sesame", true, false)]
    [InlineData("", "", false, false)]
    public void Only_a_password_that_is_set_opens_the_console(string password, string typed, bool byKey, bool opens)
    {
        BuildSettings.Set(Setting.ConsolePassword, password);
        Spawn();
        Hold(5.1f);

        Input.FeedText(typed);
        host.Step();
        if (byKey)
            Press(Key.Enter);
        else
            Tap("apply");

        // A refused password leaves the prompt open for another try and the cheat flag unset.
        Assert.Equal((opens, opens, !opens), (DebugSystem.EnableCheat == 1, ShowsConsole, Prompts));
    }

    [Fact]
    public void The_console_hides_behind_a_button_that_a_drag_moves_and_a_tap_opens()
    {
        DebugSystem.EnableCheat = 1;
        Spawn();
        // With the flag set before the spawn, the console is open from the start, needing neither
        // hold nor password. Otherwise this tap would find no active "close".
        Tap("close");
        var button = Gate.developerOpenButton.Object;

        host.Drag(Canvas.ScreenPointOf(button), new(5, 1000));
        Assert.False(ShowsConsole);
        // The drag lets go at x = 5, yet the button comes to rest at about 62, so it does not stay
        // where it was dropped.
        Assert.Equal(62, Canvas.ScreenPointOf(button).X, tolerance: 1f);

        Tap("consoleButton");
        Tap("leaveDebug");
        Assert.Equal((0, false, false), (DebugSystem.EnableCheat, ShowsConsole, button.IsActive));
    }

    [Fact]
    public void A_testers_value_wins_over_the_configuration()
    {
        SaveSystem.SaveFile(UIConfigWindow.File, """
            {"configElements":[{"key":"cf_tier_iap","value":"7","type":0},{"key":"cf_tut_zoom","value":"many","type":0}]}
            """);
        Spawn();

        FIRParserOtherConfig.parserInGameConfig(new Dictionary<string, string?> { ["cf_tier_iap"] = "2", ["cf_tut_zoom"] = "1" }, Gate);

        // The tester's 7 beats the configured 2, but "many" is no number, so the configured 1
        // stands.
        Assert.Equal((7, 1), (Prefs.GetInt("cf_tier_iap"), Prefs.GetInt("cf_tut_zoom")));
    }

    void Spawn()
    {
        Content.Require<Template>("scenes/parts/debug").Spawn();
        host.Step();
    }

    void Hold(float seconds)
    {
        foreach (var isDown in new[] { true, false })
        {
            Input.FeedKey(Key.Control, isDown);
            Input.FeedKey(Key.Shift, isDown);
            // The 0.1 s after the release gives the part frames in which the keys are up, which
            // keeps two holds in a row apart.
            host.Run(isDown ? seconds : 0.1f);
        }
    }

    void Press(Key key)
    {
        Input.FeedKey(key, true);
        host.Step();
        Input.FeedKey(key, false);
    }

    void Tap(string name)
    {
        // Inactive parts are left out and First throws when nothing matches, so a tap also proves
        // that its target is showing.
        host.Tap(Canvas.ScreenPointOf(Scenes.FindAll<Component>(includeInactive: false).First(part => part.Name == name).Object));
        host.Step();
    }
}

/*
 * Drives the popup manager and its popups through simulated time and checks the order of what they
 * report. The constructor spawns the audio and interface templates, and Place adds a Note and
 * initializes the manager; tests that use only the curtain or the screen size call Initialize
 * themselves. Callbacks write into the shared list heard, so one comparison covers order, count
 * and missing calls. Times passed to host.Run are chosen to land inside or just after an
 * animation.
 */
namespace Nookery.Game.Tests;

public sealed class PopupStackTests : IDisposable
{
    readonly GameHost host = new(new() { Assemblies = [typeof(UIManager).Assembly, typeof(Note).Assembly], Content = new Bundles() });
    readonly List<string> heard = [];
    readonly UIManager ui;

    public PopupStackTests()
    {
        Content.Require<Template>("scenes/parts/audio").Spawn();
        ui = Content.Require<Template>("scenes/parts/interface").Spawn<UIManager>();
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The number is the expected length of the close. With 0.42 the list must still be empty at
    /// 0.39 seconds and complete at 0.45.
    /// </summary>
    [Theory]
    [InlineData("ScalePunch", "true", 0.42f)]
    [InlineData("MoveMent", "true", 0.32f)]
    [InlineData("ScalePunch", "false", 0.3f)]
    public void A_popup_runs_its_openers_action_when_its_close_has_ended(string animation, string animatesClose, float seconds)
    {
        var note = Place($"""animType="{animation}" isAniClose="{animatesClose}" """);
        PopupUI.OnHide += _ => heard.Add("hidden");
        PopupUI.OnDestroyPopup += _ => heard.Add("destroyed");
        ui.ShowPopup<Note>(() => heard.Add("action"));
        host.Run(1);

        note.Hide();
        // A second Hide during the close must change nothing; a repeated action would show up as
        // an extra entry in heard.
        note.Hide();
        host.Run(seconds - 0.03f);
        Assert.Empty(heard);

        host.Run(0.06f);
        Assert.Equal(["action", "hidden", "destroyed"], heard);
        Assert.Null(ui.GetPopupExist<Note>());
    }

    [Theory]
    [InlineData("true")]
    [InlineData("false")]
    public void A_popup_shown_while_it_closes_finishes_that_close_and_stays(string isKept)
    {
        var note = Place($"""animType="ScalePunch" isCache="{isKept}" """);
        // Hide starts the close at once, and 0.2 seconds later it is still running, as the closes
        // timed in the test above take 0.3 seconds or more.
        ui.ShowPopup<Note>(() => heard.Add("first")).Hide();
        host.Run(0.2f);

        ui.ShowPopup<Note>(() => heard.Add("second"));
        host.Run(1);

        // The interrupted close still owes the first action. The second belongs to the showing
        // that is now open, so it must not have run yet.
        Assert.Equal(["first"], heard);
        Assert.True(note.Object.IsActiveInScene);
        Assert.Equal(Vector3.One, note.mainPopUp!.Object.LocalScale);
        Assert.True(note.fadeBG!.Opacity > 0.5f);
    }

    [Fact]
    public void An_action_that_shows_its_own_popup_again_keeps_the_new_action()
    {
        var note = Place("");
        // The outer action runs as the close ends and shows the same popup again, so clearing the
        // stored action after calling it would lose the inner one.
        ui.ShowPopup<Note>(() => ui.ShowPopup<Note>(() => heard.Add("second"))).Hide();
        host.Run(1);
        Assert.True(note.Object.IsActiveInScene);

        note.Hide();
        host.Run(1);
        Assert.Equal(["second"], heard);
    }

    [Theory]
    [InlineData(0.5f, false)] // dropping
    [InlineData(1.2f, true)] // about to lift
    [InlineData(2f, false)] // half lifted
    [InlineData(2.6f, false)] // lifted, closing
    public void The_curtain_hides_a_second_swap_whenever_it_is_asked_for(float after, bool isAtOnce)
    {
        ui.Initialize();
        var curtain = ui.ShowPopup<UILoadingPopup>();
        // The callback records the curtain's height at the moment it runs; 0 is fully down, where
        // a swap behind it can't be seen.
        curtain.WhenDown(() => heard.Add($"first at {curtain.curtain.position.Y}"), lift: true);
        host.Run(after);

        ui.ShowPopup<UILoadingPopup>(() => heard.Add("gone"))
            .WhenDown(() => heard.Add($"second at {curtain.curtain.position.Y}"), lift: true);
        // Only at 1.2 seconds is the curtain already down, so only there have both callbacks run
        // by now. In the other cases the second has to wait for the curtain to come down.
        Assert.Equal(isAtOnce, heard.Count == 2);
        host.Run(3);

        Assert.Equal(["first at 0", "second at 0", "gone"], heard);
        Assert.False(curtain.Object.IsActive);
    }

    [Fact]
    public void A_curtain_told_to_stay_waits_until_it_is_lifted()
    {
        ui.Initialize();
        var curtain = ui.ShowPopup<UILoadingPopup>(() => heard.Add("gone"));
        // A null callback is accepted, and with lift false the curtain is still down after five
        // seconds.
        curtain.WhenDown(null, lift: false);
        host.Run(5);
        Assert.Equal(0, curtain.curtain.position.Y);

        curtain.FadeOut();
        host.Run(1.6f);
        curtain.Hide();
        host.Run(0.3f);
        Assert.Equal(["gone"], heard);
    }

    [Fact]
    public void A_change_of_height_alone_is_announced_and_refits_the_panels()
    {
        ui.Initialize();
        var panel = Template.Parse("""<object rect="fill"><SafeAreaPanel /></object>""").Spawn(ui.screenHolder);
        UIManager.OnChangeScreen += size => heard.Add($"{size.Y}");
        host.Run(0.1f);

        // The inset is set before the new size is announced, so the panel refits with both: 2400
        // less 120 leaves 2280.
        Screen.Insets = new(0, 0, 0, 120);
        Screen.Fit(1080, 2400);
        host.Run(0.1f);

        Assert.Equal(["2400"], heard);
        Assert.Equal(2280, panel.Rect!.Extent.Y, 0.1f);
    }

    /// <summary>
    /// A run of capitals stays together, so IOS becomes ios and UIWin becomes ui_win, while UiPopup
    /// gets no break at all and becomes uipopup.
    /// </summary>
    [Theory]
    [InlineData("UIWinPopup", "ui_win_popup")]
    [InlineData("UiPopupTimeOutMiniGame", "uipopup_time_out_mini_game")]
    [InlineData("UIIngameScreenIOS", "ui_ingame_screen_ios")]
    public void Placements_are_named_in_snake_case(string name, string placement) => Assert.Equal(placement, UIManager.PascalToSnake(name));

    /// <summary>
    /// The settings are pasted as attributes into the Note element. The note is spawned under
    /// popupHolder before Initialize, and ShowPopup then opens this very instance, which is why
    /// tests can watch the returned reference.
    /// </summary>
    Note Place(string settings)
    {
        var note = Template.Parse($"""<use template="ui/dialog"><Note mainPopUp="panel" fadeBG="shade" {settings} /></use>""")
            .Spawn<Note>(ui.popupHolder);
        ui.Initialize();
        return note;
    }

    public sealed class Note : PopupUI;
}

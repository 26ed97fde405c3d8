/*
 * Checks how mouse, wheel and keyboard in a real window reach the game as touches, pinches, pans
 * and text. Stage.Do sends the actions to the window, and an Ear in the scene notes what Input
 * reports on each frame. The tests then compare the notes with the expected gestures, in the
 * game's pixels.
 */
using Nookery.Engine.Windowing;

namespace Nookery.Desktop.Tests;

public class ControlsTests
{
    [Fact]
    public void A_press_and_release_between_two_frames_are_a_tap_where_they_happened()
    {
        using var stage = new Stage();
        var heard = new SceneObject("ear").Add<Ear>();

        // The window is 480 high and the game has four pixels for each of its own, counted from
        // the bottom: (100, 80) becomes (400, 1600). The touch keeps that place though the pointer
        // has moved on.
        stage.Do("mousemove 100 80 click 1 mousemove 200 400");

        Assert.Equal([(TouchPhase.Began, new(400, 1600)), (TouchPhase.Ended, new(400, 1600))], heard.Touches);
        Assert.Equal(new Vector2(800, 320), Input.Pointer);
    }

    [Fact]
    public void A_drag_counts_in_the_games_pixels_whatever_the_windows_shape()
    {
        using var stage = new Stage();
        var heard = new SceneObject("ear").Add<Ear>();
        // The picture stays 270 wide, which leaves a margin of 300 on either side. So x 310 is 10
        // into the picture, or 40 in the game's pixels.
        stage.Resize(870, 480);

        stage.Do("mousemove 310 470 mousedown 1");
        stage.Do("mousemove 435 240");
        stage.Do("mouseup 1");

        Assert.Equal(
            [(TouchPhase.Began, new(40, 40)), (TouchPhase.Moved, new(540, 960)), (TouchPhase.Ended, new(540, 960))],
            heard.Touches);
    }

    [Fact]
    public void A_touch_lost_with_the_focus_is_cancelled_and_its_release_means_nothing()
    {
        using var stage = new Stage();
        var heard = new SceneObject("ear").Add<Ear>();

        stage.Do("mousemove 100 80 mousedown 1");
        stage.Do("windowfocus 0");
        Assert.False(stage.Host.HasFocus);
        Assert.False(stage.Host.IsPaused);

        // This release belongs to the cancelled touch and must not add an Ended. The click after
        // it shows that new touches work again.
        stage.Do($"windowfocus {stage.WindowId} mouseup 1");
        stage.Do("click 1");

        Assert.Equal(
            [TouchPhase.Began, TouchPhase.Cancelled, TouchPhase.Began, TouchPhase.Ended],
            heard.Touches.Select(touch => touch.Phase));
    }

    [Fact]
    public void Wheel_right_button_and_chord_stand_in_for_fingers()
    {
        using var stage = new Stage();
        var heard = new SceneObject("ear").Add<Ear>();

        // Button 4 is the wheel turned up, which opens a pinch around the pointer.
        stage.Do("mousemove 100 80 click 4");
        Assert.True(heard.Pinch > 1);
        Assert.Equal(new Vector2(400, 1600), Input.PinchCenter);

        // The right button counts as two fingers. Moving 10 right and 20 down pans by (40, -80),
        // as y grows upwards in the game.
        stage.Do("mousedown 3 mousemove 110 100");
        Assert.Equal((2, new Vector2(40, -80)), (Input.FingerCount, heard.Pan));

        stage.Do("mouseup 3 keydown ctrl keydown shift");
        Assert.Equal(3, Input.FingerCount);

        stage.Do("keyup ctrl keyup shift");
        Assert.Equal(0, Input.FingerCount);
        // None of these gestures may also count as a touch, or panning would tap things.
        Assert.Empty(heard.Touches);
    }

    [Fact]
    public void Buttons_work_where_the_systems_events_cannot_be_watched()
    {
        using var stage = new Stage();
        var heard = new SceneObject("ear").Add<Ear>();
        // Turns off the watching of events, so that buttons have to arrive by the other way. Press
        // and release are sent in separate steps here, unlike in the tap test.
        ButtonWatcher.SeesEvents = false;

        stage.Do("mousemove 100 80 mousedown 1");
        stage.Do("mouseup 1 mousedown 3");
        stage.Do("mousemove 110 100");
        stage.Do("mouseup 3");

        Assert.Equal([(TouchPhase.Began, new(400, 1600)), (TouchPhase.Ended, new(400, 1600))], heard.Touches);
        Assert.Equal((0, new Vector2(40, -80)), (Input.FingerCount, heard.Pan));
    }

    [Fact]
    public void Quick_keys_and_typed_text_arrive_and_escape_closes_nothing()
    {
        using var stage = new Stage();
        var heard = new SceneObject("ear").Add<Ear>();

        stage.Do("key Escape");
        stage.Do("type \"Cat 7\"");

        // One key press must count once, not once for each frame, and must not leave the key held.
        Assert.Equal((1, "Cat 7"), (heard.Escapes, heard.Text));
        Assert.False(Input.IsHeld(Key.Escape));
        Assert.True(stage.Window.IsOpen);
    }

    /// <summary>
    /// Gathers input over all frames, because one call of Stage.Do may span several and Input
    /// speaks only for the current one.
    /// </summary>
    sealed class Ear : Component
    {
        public List<(TouchPhase Phase, Vector2 Position)> Touches { get; } = [];
        public float Pinch { get; private set; } = 1;
        public Vector2 Pan { get; private set; }
        public string Text { get; private set; } = "";
        public int Escapes { get; private set; }

        protected override void OnFrame()
        {
            // A resting finger is left out, or it would add an entry on each frame it is held.
            if (Input.First is { Phase: not TouchPhase.Still } touch)
                Touches.Add((touch.Phase, touch.Position));

            // Pinches are factors and multiply from 1, so two of 1.1 make 1.21, while pans add up
            // from zero.
            Pinch *= Input.Pinch;
            Pan += Input.Pan;
            Text += Input.TypedText;
            Escapes += Input.WasPressed(Key.Escape) ? 1 : 0;
        }
    }
}

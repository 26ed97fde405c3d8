/*
 * Feed runs once a frame, after the window has polled its events. It drains the queue of presses
 * first, then sends repeats and releases for the keys the game holds, then typed text, and last
 * hands a changed clipboard to the system. In that order a key tapped between two frames still
 * goes down and up.
 */
using Raylib_cs;

namespace Nookery.Engine.Windowing;

/// <summary>Feeds keys and typed text to the game, and keeps its clipboard in step with the system's.</summary>
sealed class Keyboard
{
    /// <summary>
    /// Built once, so a key without a real counterpart fails when the keyboard is created, not when
    /// it is pressed.
    /// </summary>
    readonly (Key Key, KeyboardKey[] Real)[] keys = [.. Enum.GetValues<Key>().Select(key => (key, RealKeysOf(key)))];
    /// <summary>
    /// The text last exchanged with the system; only a difference from it is written out.
    /// </summary>
    string clipboard = "";

    public void Feed()
    {
        // The queue of presses also holds the keys that are up again by now.
        for (KeyboardKey pressed; (pressed = (KeyboardKey)Raylib.GetKeyPressed()) != KeyboardKey.Null;)
        {
            foreach (var (key, real) in keys)
            {
                if (Array.IndexOf(real, pressed) >= 0)
                    Input.FeedKey(key, isDown: true);
            }

            // Control counts as held even if it came just before V in the same queue, as each
            // press is fed at once.
            if (pressed == KeyboardKey.V && Input.IsHeld(Key.Control))
                TakeClipboard();
        }

        foreach (var (key, real) in keys)
        {
            if (Input.IsHeld(key))
                FeedHeld(key, real);
        }

        for (int letter; (letter = Raylib.GetCharPressed()) != 0;)
        {
            // A code that is no valid character is dropped; one beyond U+FFFF is fed as a string
            // of two chars.
            if (System.Text.Rune.TryCreate(letter, out var rune))
                Input.FeedText(rune.ToString());
        }

        if (Device.Current.Clipboard != clipboard)
            Raylib.SetClipboardText(clipboard = Device.Current.Clipboard);
    }

    /// <summary>
    /// Keys not listed need a namesake in KeyboardKey, or Enum.Parse throws.
    /// </summary>
    static KeyboardKey[] RealKeysOf(Key key) => key switch
    {
        Key.Shift => [KeyboardKey.LeftShift, KeyboardKey.RightShift],
        Key.Control when OperatingSystem.IsMacOS() => [KeyboardKey.LeftControl, KeyboardKey.LeftSuper, KeyboardKey.RightSuper],
        Key.Control => [KeyboardKey.LeftControl, KeyboardKey.RightControl],
        Key.Alt => [KeyboardKey.LeftAlt, KeyboardKey.RightAlt],
        Key.BackQuote => [KeyboardKey.Grave],
        Key.Enter => [KeyboardKey.Enter, KeyboardKey.KpEnter],
        _ => [Enum.Parse<KeyboardKey>(key.ToString())],
    };

    /// <summary>
    /// Several real keys act as one: with both Shifts down, letting go of the left releases nothing
    /// until the right is up too.
    /// </summary>
    static void FeedHeld(Key key, KeyboardKey[] real)
    {
        var isDown = false;
        foreach (var one in real)
        {
            isDown |= Raylib.IsKeyDown(one);
            if (Raylib.IsKeyPressedRepeat(one))
                Input.FeedKey(key, isDown: true);
        }

        if (!isDown)
            Input.FeedKey(key, isDown: false);
    }

    // An empty clipboard is no fault, though the library warns of it.
    void TakeClipboard() => LibraryLog.Quietly(() => Device.Current.Clipboard = clipboard = Raylib.GetClipboardText_() ?? "");
}

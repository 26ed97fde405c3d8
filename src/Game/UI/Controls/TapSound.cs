namespace Nookery.Game;

/// <summary>The sound that every button makes.</summary>
public static class TapSound
{
    public static void Play() => AudioManager.Current?.PlayOneShot("ui_button_tap", 1);
}

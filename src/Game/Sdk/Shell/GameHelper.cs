namespace Nookery.Game;

/// <summary>The services of the device.</summary>
public sealed class GameHelper : Component
{
    /// <summary>The one clock of the game, in Unix milliseconds.</summary>
    public static long CurrentTimeMilisReal() => Time.UnixMilliseconds;
}

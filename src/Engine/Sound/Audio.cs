namespace Nookery.Engine;

/// <summary>All that the game plays.</summary>
public static class Audio
{
    /// <summary>The mixer that a sound device reads. Without one everything plays the same, unheard.</summary>
    public static Mixer? Output { get; set; }
}

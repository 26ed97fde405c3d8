/*
 * Finds a sound by its exact name; GetClip logs a miss, while Named stays silent so that
 * ItemAudioContainerSO can try further lists.
 */
namespace Nookery.Game;

/// <summary>A list of sounds that are asked for by name.</summary>
public sealed class AudioContainerSO : Record
{
    public Sound[] clips = [];

    public Sound? GetClip(string clipName)
    {
        var clip = Named(clips, clipName);
        if (clip is null)
            Log.Error("Clip not found: " + clipName);

        return clip;
    }

    /// <summary>
    /// A null list or an empty slot is passed over, and the first match wins.
    /// </summary>
    internal static Sound? Named(Sound[]? clips, string name)
    {
        foreach (var clip in clips ?? [])
        {
            if (clip?.Name == name)
                return clip;
        }

        return null;
    }
}

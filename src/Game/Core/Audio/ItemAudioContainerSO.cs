namespace Nookery.Game;

/// <summary>What an item is made of, as far as the ear can tell.</summary>
public enum SoundType { Other = -1, Box, Cloth, Glass, Wood, SmallWord, Metal, Plastic }

/// <summary>The sounds of placing an item, by its material.</summary>
public sealed class ItemAudioContainerSO : Record
{
    public Sound[] boxClips = [];
    public Sound[] clothClips = [];
    public Sound[] glassClips = [];
    public Sound[] woodClips = [];
    public Sound[] smallWordClips = [];
    public Sound[] metalClips = [];
    public Sound[] plasticClips = [];
    public Sound[] otherClips = [];

    /// <summary>Further sounds of the kind "other" that only a name finds, so that no item lands with a ticking clock.</summary>
    public Sound[] namedClips = [];

    Sound? Fallback => FindClipInArray(otherClips, "Normal");

    public static Sound? FindClipInArray(Sound[]? clips, string name) => AudioContainerSO.Named(clips, name) ?? clips?.FirstOrDefault();

    public Sound[]? GetClipsFromSoundType(SoundType soundType) => soundType switch
    {
        SoundType.Box => boxClips,
        SoundType.Cloth => clothClips,
        SoundType.Glass => glassClips,
        SoundType.Wood => woodClips,
        SoundType.SmallWord => smallWordClips,
        SoundType.Metal => metalClips,
        SoundType.Plastic => plasticClips,
        SoundType.Other => otherClips,
        _ => null,
    };

    public Sound? GetClip(SoundType soundType, int index) =>
        GetClipsFromSoundType(soundType) is { Length: > 0 } clips ? clips[Math.Abs(index % clips.Length)] : Fallback;

    public Sound? GetOtherClip(SoundType soundType, string clipName) =>
        AudioContainerSO.Named(GetClipsFromSoundType(soundType), clipName)
        ?? AudioContainerSO.Named(soundType == SoundType.Other ? namedClips : null, clipName)
        ?? Fallback;
}

/*
 * Looks up a sound in the normal or the VIP set and hands it to AudioManager. Item sounds of both
 * sets go out through AudioManager's own effect player, while PlayOtherSFX uses otherSound. Both
 * ways end in AudioManager.PlayOn, which drops a null clip and begins nothing while effects are
 * switched off.
 */
namespace Nookery.Game;

/// <summary>Picks and plays the sounds of items and rooms, from one set for normal rooms and another for VIP rooms.</summary>
public sealed class ItemAudioManager : Singleton<ItemAudioManager>
{
    public ItemAudioContainerSO itemSound;
    public ItemAudioContainerSO VIPItemSound;
    public SoundSource otherSound;

    /// <summary>
    /// The index wraps around the material's list: with three clips, 7 plays the one at place 1. An
    /// empty list falls back to a sound of otherClips.
    /// </summary>
    public void PlayItemSound(SoundType soundType, int index, float pitch = 1, float delay = 0) =>
        PlayItemSound(itemSound.GetClip(soundType, index), pitch, delay);

    /// <summary>
    /// A name that is not found still gives a sound: "Normal" from otherClips, or else the first
    /// one there.
    /// </summary>
    public void PlayItemSound(SoundType soundType, string clipName, float pitch = 1, float delay = 0) =>
        PlayItemSound(itemSound.GetOtherClip(soundType, clipName), pitch, delay);

    public void PlayItemSound(Sound? clip, float pitch = 1, float delay = 0) => AudioManager.Instance.PlayOneShot(clip, 1, pitch, delay);

    public void PlayVIPItemSound(SoundType soundType, int index, float pitch = 1, float delay = 0) =>
        PlayItemSound(VIPItemSound.GetClip(soundType, index), pitch, delay);

    public void PlayVIPItemSound(SoundType soundType, string clipName, float pitch = 1, float delay = 0) =>
        PlayItemSound(GetVIPSound(soundType, clipName), pitch, delay);

    /// <summary>
    /// The clip is played as it is; the VIP set matters only where a sound is looked up.
    /// </summary>
    public void PlayVIPItemSound(Sound? clip, float pitch = 1, float delay = 0) => PlayItemSound(clip, pitch, delay);

    public Sound? GetSound(string clipName) => itemSound.GetOtherClip(SoundType.Other, clipName);

    public Sound? GetVIPSound(SoundType soundType, string clipName) => VIPItemSound.GetOtherClip(soundType, clipName);

    public void PlayOtherSFX(string clipName, float pitch = 1, float delay = 0) =>
        AudioManager.PlayOn(otherSound, GetSound(clipName), 1, pitch, delay);

    public void PlaySFX(string clipName, float pitch = 1, float delay = 0) => PlayOtherSFX(clipName, pitch, delay);
}

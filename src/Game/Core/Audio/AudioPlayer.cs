/*
 * Plays its clip through a sound source on its own object, as music or as an effect depending on
 * playOneShot, and asks the matching player switch only at the moment of starting.
 */
namespace Nookery.Game;

/// <summary>Plays one clip on its own object: as music, or once as an effect.</summary>
public sealed class AudioPlayer : Component
{
    public bool playOnAwake = true;
    public bool playOneShot;
    public bool isLoop;
    public float volume = 1;
    public Sound? audioClip;

    SoundSource Source => field ??= Get<SoundSource>() ?? Object.Add<SoundSource>();

    protected override void OnCreated()
    {
        if (!playOnAwake)
            return;

        // Both are called, but playOneShot lets only one of them act.
        Play();
        PlayOneShot(volume);
    }

    public void Play()
    {
        if (playOneShot || !AudioManager.IsMusicOn)
            return;

        (Source.loop, Source.volume) = (isLoop, volume);
        Source.Play(audioClip);
    }

    public void PlayOneShot(float _volume)
    {
        if (playOneShot && AudioManager.IsSoundOn)
            Source.PlayOnce(audioClip, _volume);
    }

    public void Stop() => Source.Stop();

    /// <summary>
    /// Kept in the field too, so that the next Play does not bring back the old volume.
    /// </summary>
    public void AdjustVolume(float volume) => Source.volume = this.volume = volume;
}

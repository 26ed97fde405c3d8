/*
 * Plays the wave sound two seconds after the start and then at a fixed interval, with the default
 * at about 2, 10 and 18 seconds. Winning or destruction ends the repeats, and each repeat is
 * skipped while the sound is off or the level is paused or completed.
 */
namespace Nookery.Game;

/// <summary>Waves roll in again and again until the room is won. It stands on the same object as the level.</summary>
public sealed class Level33 : Component, IRoomScript
{
    public SoundSource wavesAS;
    public float timePlay = 8;

    Level level;
    Routine? replays;

    protected override void OnCreated() => level = Get<Level>()!;

    protected override void OnStarted()
    {
        level.OnWin += StopPlayWavesAS;
        UISettingPopup.OnChangeSoundSetting += OnChangeSoundSetting;
        this.Later(2, () =>
        {
            if (AudioManager.IsSoundOn)
                wavesAS.Play();
            replays = CallEvery(timePlay, PlayWavesAS);
        });
    }

    protected override void OnDestroyed()
    {
        StopPlayWavesAS();
        UISettingPopup.OnChangeSoundSetting -= OnChangeSoundSetting;
    }

    public void Declare(Needs needs) => needs.That(Get<Level>() is not null, "it must stand on the room itself");

    public void PlayWavesAS()
    {
        if (AudioManager.IsSoundOn && !level.IsPaused && !level.IsCompleted)
            wavesAS.Play();
    }

    /// <summary>
    /// Runs on the win and again on destruction; replays is still null if the first two seconds
    /// have not passed.
    /// </summary>
    public void StopPlayWavesAS()
    {
        wavesAS.Pause();
        replays?.Stop();
        level.OnWin -= StopPlayWavesAS;
    }

    public void OnChangeSoundSetting(bool isActive)
    {
        // Switching the sound on starts nothing here: the next repeat finds IsSoundOn true and
        // plays.
        if (!isActive)
            wavesAS.Pause();
    }
}

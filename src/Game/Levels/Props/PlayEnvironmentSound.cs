namespace Nookery.Game;

/// <summary>A sound of the surroundings that comes again and again, never quite on time.</summary>
public sealed class PlayEnvironmentSound : Component
{
    public Sound sound;

    /// <summary>The seconds between two soundings, give or take a fifth, and those before the first.</summary>
    public int timePlaySound = 20, startPlaySoundTime = 5;

    /// <summary>It is silent until <see cref="ActiveSound"/>.</summary>
    public bool isHaveActiveCondition;

    float timeToPlay;
    bool isActive;

    SoundSource Source => field ??= Get<SoundSource>() ?? Object.Add<SoundSource>();

    protected override void OnCreated()
    {
        (Source.playsWhenEnabled, Source.loop, Source.sound) = (false, false, sound);
        (isActive, timeToPlay) = (!isHaveActiveCondition, startPlaySoundTime);
    }

    protected override void OnEnabled()
    {
        OnChangeSoundSetting(AudioManager.IsSoundOn);
        UISettingPopup.OnChangeSoundSetting += OnChangeSoundSetting;
    }

    protected override void OnFixedStep()
    {
        if (!isActive || (timeToPlay -= Time.FixedDelta) >= 0)
            return;

        timeToPlay = timePlaySound + Dice.Range(-timePlaySound / 5, timePlaySound / 5);
        Source.Play();
    }

    protected override void OnDisabled() => UISettingPopup.OnChangeSoundSetting -= OnChangeSoundSetting;

    public void ActiveSound() => isActive = true;

    public void OnChangeSoundSetting(bool isOpen) => Source.volume = isOpen ? 1 : 0;
}

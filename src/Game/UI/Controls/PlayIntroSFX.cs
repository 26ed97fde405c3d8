namespace Nookery.Game;

/// <summary>Plays a sound once, a while after its object has started, and follows the sound switch meanwhile.</summary>
public class PlayIntroSFX : Component
{
    public Sound sound;
    public float delayTime;
    public float volume = 1;

    SoundSource audioSource;

    protected override void OnCreated()
    {
        audioSource = Object.GetOrAdd<SoundSource>();
        audioSource.playsWhenEnabled = false;
        audioSource.sound = sound;
    }

    protected override void OnEnabled()
    {
        FollowSwitch(AudioManager.SoundSetting == 1);
        UISettingPopup.OnChangeSoundSetting += FollowSwitch;
    }

    protected override void OnStarted() => Tween.Delay(delayTime, audioSource.Play).EndsWith(Object);

    protected override void OnDisabled() => UISettingPopup.OnChangeSoundSetting -= FollowSwitch;

    void FollowSwitch(bool isOn) => audioSource.volume = isOn ? volume : 0;
}

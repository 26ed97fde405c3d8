namespace Nookery.Game;

/// <summary>A thing's own sound, played beside all others and muted with the player's sound switch.</summary>
public sealed class PlayParallelAudio : Component
{
    public Sound? sound;

    /// <summary>On an item: this sound takes the place of its material's.</summary>
    public bool isOverridePlaceAudio = true;

    SoundSource Source => field ??= Get<SoundSource>() ?? Object.Add<SoundSource>();

    protected override void OnCreated() => Source.playsWhenEnabled = Source.loop = false;

    protected override void OnEnabled()
    {
        FollowSwitch(AudioManager.IsSoundOn);
        UISettingPopup.OnChangeSoundSetting += FollowSwitch;
    }

    protected override void OnDisabled() => UISettingPopup.OnChangeSoundSetting -= FollowSwitch;

    public void PlaySound() => PlaySound(sound);

    public void PlaySound(Sound? clip)
    {
        // A preview and a restored VIP room place all their items at once.
        if (GameManager.Current?.levelController.currentLevel is not ({ isPreview: true } or { IsStartMapVip: true }))
            Source.Play(clip);
    }

    void FollowSwitch(bool isOn) => Source.volume = isOn ? 1 : 0;
}

namespace Nookery.Game;

/// <summary>Keeps an object that makes a noise by itself switched on exactly while the player wants sound.</summary>
sealed class Ambience : Component
{
    SceneObject? noise;

    protected override void OnCreated() => UISettingPopup.OnChangeSoundSetting += FollowSwitch;

    protected override void OnDestroyed() => UISettingPopup.OnChangeSoundSetting -= FollowSwitch;

    public void Begin(SceneObject noise)
    {
        this.noise = noise;
        FollowSwitch(AudioManager.IsSoundOn);
    }

    void FollowSwitch(bool isOn) => noise.OrNull()?.SetActive(isOn);
}

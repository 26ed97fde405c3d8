namespace Nookery.Game;

/// <summary>Plays a sound when its object appears, or when an event asks for it.</summary>
public sealed class PlayOneSound : Component
{
    public Sound audioClip;
    public bool isOnEnable = true;

    protected override void OnEnabled()
    {
        if (isOnEnable)
            PlaySound();
    }

    public void PlaySound() => AudioManager.Instance.PlayOneShot(audioClip);
}

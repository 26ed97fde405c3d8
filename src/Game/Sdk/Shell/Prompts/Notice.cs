namespace Nookery.Game;

/// <summary>A prompt that needs no answer: its buttons put it away until the next time.</summary>
public sealed class Notice : Component
{
    public void Dismiss()
    {
        TapSound.Play();
        Object.SetActive(false);
    }
}

namespace Nookery.Game;

/// <summary>The shower can be heard running.</summary>
public sealed class Level3 : Component
{
    public SoundSource waterAudio;

    public void OnPlaceShower() => waterAudio.ShowIfAudible();
}

namespace Nookery.Game;

/// <summary>The shower can be heard running.</summary>
public sealed class Level3 : Component, IRoomScript
{
    public SoundSource waterAudio;

    public void Declare(Needs needs) => needs.Reaction(OnPlaceShower);

    public void OnPlaceShower() => waterAudio.ShowIfAudible();
}

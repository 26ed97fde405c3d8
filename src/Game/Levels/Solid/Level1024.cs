namespace Nookery.Game;

/// <summary>The car starts up when the last case is on its roof, and the washing flutters when the line is full.</summary>
public sealed class Level1024 : Component, IRoomScript
{
    public List<Item3D> carComponents = [];
    public List<Item3D> clothComponents = [];

    public void Declare(Needs needs)
    {
        needs.AtLeast(1, carComponents);
        needs.AtLeast(1, clothComponents);
        foreach (var item in carComponents.Concat(clothComponents))
        {
            if (needs.That(item.animationName.Count > 0, $"{item.Object.Path} needs an animationName"))
                needs.Player(item.animator).Clips(item.animationName[0]);
        }

        needs.Reaction(OnPlaceLuggage);
        needs.Reaction(OnPlaceCloth);
    }

    public void OnPlaceLuggage() => carComponents.ForEach(PlayFirstClip);

    public void OnPlaceCloth() => clothComponents.ForEach(PlayFirstClip);

    static void PlayFirstClip(Item3D item) => item.animator!.Play(item.animationName[0]);
}

namespace Nookery.Game;

/// <summary>Each corner of the pet clinic comes alive when all its things are there.</summary>
public sealed class Level187 : Component, IRoomScript
{
    public List<AnimationElements> animationElements = [];

    public void Declare(Needs needs) => AnimationElements.Declare(needs, CheckFullItem, animationElements);

    public void CheckFullItem(int index)
    {
        if (animationElements.ElementAtOrDefault(index) is { isDone: true } group)
            group.PlayAnim();
    }
}

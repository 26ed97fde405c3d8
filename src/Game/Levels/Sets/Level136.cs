namespace Nookery.Game;

/// <summary>In the bonsai court the maple and the bamboo each grow in two steps.</summary>
public sealed class Level136 : Component, IRoomScript
{
    public AnimationDoubleItem maple;
    public AnimationDoubleItem bamboo;

    readonly Relay mapleSteps = new(80, 81);
    readonly Relay bambooSteps = new(56, 75, secondOrder: 56);

    public void Declare(Needs needs)
    {
        needs.OnePlacingPhase();
        maple.Declare(needs);
        bamboo.Declare(needs);
        mapleSteps.Declare(needs, PlayAnimMaple);
        bambooSteps.Declare(needs, PlayAnimBamboo);
    }

    public void PlayAnimMaple(Item item) => maple.PlayDoubleItem(item, mapleSteps);

    public void PlayAnimBamboo(Item item) => bamboo.PlayDoubleItem(item, bambooSteps);
}

/// <summary>A figure for two items, with an arrival and a loop for each.</summary>
public sealed class AnimationDoubleItem
{
    public Skeleton animDoubleItem;
    public List<string> animNameItemStart = [];
    public List<string> animNameItemEnd = [];

    public void Declare(Needs needs) => needs.Figure(animDoubleItem).Clips(2, animNameItemStart).Clips(2, animNameItemEnd);

    public void PlayDoubleItem(Item item, Relay steps) =>
        steps.React(item, new(animDoubleItem, [.. animNameItemStart[..2], .. animNameItemEnd]));
}

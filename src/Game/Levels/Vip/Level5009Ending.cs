namespace Nookery.Game;

/// <summary>The end of the moon farm, which <see cref="Level_5009"/> shows, and its groups in the look of the chosen car.</summary>
public sealed class Level5009Ending : VipEnding
{
    public Level_5009 level5009;
    public List<AnimationElements> animationElements = [];
    public Item car;

    protected override int EndingNames => 0;

    protected override float WinDelay => 2;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        AnimationElements.Declare(needs, CheckFullItem, animationElements);
        foreach (var (index, group) in animationElements.Index())
        {
            needs.Figure(group.anims.FirstOrDefault()).Skins(car.itemVips.Count);
            needs.Reaction(CheckFullItem).With(index).ByLooksOf(car);
        }
    }

    public void CheckFullItem(int index)
    {
        if (animationElements[index] is not { isDone: true } group)
            return;

        group.anims[0].WearSkin(car.currentChoose);
        group.PlayAnim();
    }

    protected override void Show() => level5009.OnActionEndGame();
}

namespace Nookery.Game;

/// <summary>An ending with a second figure beside its own. Each of the two has a name that plays once, and a loop.</summary>
public abstract class DoubleEnding : VipEnding
{
    public Skeleton animEndingExtra;
    public List<string> animNameEndingExtra = [];

    protected override int EndingNames => 2;

    protected Act Extra => new(animEndingExtra, animNameEndingExtra);

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animEndingExtra).Clips(2, animNameEndingExtra);
    }
}

namespace Nookery.Game;

/// <summary>The trainer cannot stand still: after every third pass of his idle clip he does one of two exercises.</summary>
public sealed class Level1036 : Component, IRoomScript
{
    const int IdlePasses = 3;

    static readonly string[] exercises = ["1", "2"];

    public ClipPlayer animator;

    int timeIdle;

    public void Declare(Needs needs)
    {
        needs.Player(animator).Triggers(exercises);
        needs.Reaction(OnDoneIdle);
    }

    public void OnDoneIdle()
    {
        if (++timeIdle < IdlePasses)
            return;

        timeIdle = 0;
        animator.Trigger(Dice.Pick(exercises));
    }
}

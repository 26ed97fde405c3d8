namespace Nookery.Game;

/// <summary>Two items that one figure takes over in turn: the second arrives only when the first has.</summary>
public sealed class Relay(int firstId, int secondId, int? secondOrder = null)
{
    readonly Role first = Role.Arrives(firstId, 0);
    readonly Role second = Role.Arrives(secondId, 2, order: secondOrder);
    bool hasFirstArrived;

    public bool HasSecondArrived { get; private set; }

    public void Declare(Needs needs, Delegate reaction)
    {
        needs.Reaction(reaction).By(first, second);
        needs.Opens(firstId, secondId);
    }

    /// <summary>The act has four names: the first's arrival and loop, then the second's.</summary>
    public void React(Item item, Act act)
    {
        if (item.id == firstId)
        {
            hasFirstArrived = false;
            act.Play(first, () => hasFirstArrived = true);
            item.Vanish();
        }
        else if (item.id == secondId)
        {
            // Even the shortest wait would leave one frame without the item and without its figure.
            if (hasFirstArrived)
                Follow();
            else
                item.AsSoonAs(() => hasFirstArrived, Follow);
            item.Vanish();
        }

        void Follow() => act.Play(second, () => HasSecondArrived = true);
    }
}

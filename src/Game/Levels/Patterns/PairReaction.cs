namespace Nookery.Game;

/// <summary>Two items of one figure: the first to come is there alone, and the other joins it.</summary>
public sealed class PairReaction(int idA, int idB)
{
    bool areTogether;

    public void Declare(Needs needs, Delegate reaction, List<Placement> slots, Act both, List<string> soloA, List<string> soloB)
    {
        needs.Figure(both.Figure).Clips(3, both.Names, "the pair's list").Clips(2, soloA, "a solo list").Clips(2, soloB, "a solo list");
        needs.Reaction(reaction).ByGroup(slots, Role.Arrives(idA, 0), Role.Arrives(idB, 0));
    }

    /// <summary>The names of <paramref name="both"/> are their loop, A joining and B joining; a solo has an arrival and a loop.</summary>
    public void React(Item item, List<Placement> slots, Act both, List<string> soloA, List<string> soloB)
    {
        if (item.id != idA && item.id != idB)
            return;

        var solo = both with { Names = item.id == idA ? soloA : soloB };
        if (slots.AreDone())
        {
            both.Chain(item.id == idA ? 1 : 2, 0, item.id, () => areTogether = true);
        }
        else
        {
            solo.Once(0, item.id, () =>
            {
                if (!areTogether)
                    solo.Loop(1, item.id);
            });
        }

        item.Vanish();
    }
}

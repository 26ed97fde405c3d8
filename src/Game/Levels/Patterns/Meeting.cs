/*
 * Plays each item's arrival on its own track and notes when it ends; the item that fills the group
 * waits up to five seconds for both, then one loop replaces the two tracks.
 */
namespace Nookery.Game;

/// <summary>Two items that arrive on tracks of their own and, once both have, become one picture: the first name of their act.</summary>
public sealed class Meeting(int firstId, int secondId, int order)
{
    /// <summary>
    /// The first item has clips 1 and 2 on track 0, the second 3 and 4 on track 1.
    /// </summary>
    readonly Role[] roles = [Role.Arrives(firstId, 1), Role.Arrives(secondId, 3, track: 1)];
    readonly SlotGroup group = new();
    readonly HashSet<Role> arrived = [];

    public void Declare(Needs needs, Delegate reaction, List<Placement> slots) => needs.Reaction(reaction).ByGroup(slots, roles);

    public void React(Item item, List<Placement> slots, Act act)
    {
        if (!group.Collect(item, slots))
            return;

        // Fixed per call: an earlier item's callback still starts its loop if the group has filled
        // since.
        var isLast = group.IsComplete;
        if (Role.Of(item, roles) is { } role)
        {
            arrived.Remove(role);
            item.Vanish(0);
            act.Once(role.Clip, role.Order, track: role.Track, then: () =>
            {
                arrived.Add(role);
                if (!isLast)
                    act.Loop(role.Clip + 1, role.Order, role.Track);
            });
        }

        if (!isLast)
            return;

        item.Vanish();
        item.AsSoonAs(() => arrived.Count == roles.Length, () =>
        {
            act.Figure.ClearTracks();
            act.Loop(0, order);
        });
    }
}

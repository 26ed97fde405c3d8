namespace Nookery.Game;

/// <summary>What a figure plays for the item of one id: a loop, or an arrival and then the loop that is named next in its list.</summary>
public sealed record Role(int Id, int Clip, bool HasArrival, int Order, int Track)
{
    public static Role Arrives(int id, int clip, int track = 0, int? order = null) => new(id, clip, true, order ?? id, track);

    public static Role Loops(int id, int clip, int track = 0, int? order = null) => new(id, clip, false, order ?? id, track);

    public static Role? Of(Item item, params Role[] roles) => Array.Find(roles, role => role.Id == item.id);
}

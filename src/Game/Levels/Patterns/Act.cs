namespace Nookery.Game;

/// <summary>A figure with the authored names of its clips, which a script knows by their places in the list.</summary>
public readonly record struct Act(Skeleton Figure, List<string> Names)
{
    public void Loop(int clip, int order, int track = 0, float from = 0) =>
        LevelVipBase.PlaySkeletonAnimation(Figure, Names[clip], order, loop: true, from, trackIndex: track);

    public void Once(int clip, int order, Action? then = null, int track = 0) =>
        LevelVipBase.PlaySkeletonAnimation(Figure, Names[clip], order, loop: false, 0, then, track);

    /// <summary>One clip once, and then another over and over.</summary>
    public void Chain(int once, int loop, int order, Action? between = null, int track = 0)
    {
        var act = this;
        Once(once, order, track: track, then: () =>
        {
            between?.Invoke();
            act.Loop(loop, order, track);
        });
    }

    public void Play(Role role, Action? arrived = null)
    {
        if (role.HasArrival)
            Chain(role.Clip, role.Clip + 1, role.Order, arrived, role.Track);
        else
            Loop(role.Clip, role.Order, role.Track);
    }

    /// <summary>An item that has one of the roles gives way to the figure, at once or a moment later. False for any other item.</summary>
    public bool TakeOver(Item item, Role[] roles, float? after = null)
    {
        if (Role.Of(item, roles) is not { } role)
            return false;

        Play(role);
        item.Vanish(after);
        return true;
    }
}

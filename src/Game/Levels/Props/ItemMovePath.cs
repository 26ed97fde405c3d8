/*
 * Sends the root through the waypoints: a single run ends in Undo, which reports to the callback,
 * while a loop swings until its tweens are killed, for instance by calling Undo.
 */
namespace Nookery.Game;

/// <summary>Moves an object along waypoints, once or to and fro.</summary>
public sealed class ItemMovePath : Component
{
    public SceneObject root;
    public SceneObject[] paths = [];
    public float duration = 1;
    public bool isLoop;
    public bool isDoEnable;
    public Ease ease = Ease.Linear;

    Action? actionEnd;

    protected override void OnEnabled()
    {
        if (isDoEnable)
            Do();
    }

    public void SetActionEnd(Action? action) => actionEnd = action;

    public void SetPath(SceneObject[] paths, float duration) => (this.paths, this.duration) = (paths, duration);

    public void Do()
    {
        var move = root.FollowPath(paths.Select(waypoint => waypoint.Position), duration);
        if (isLoop)
            move.Eased(ease).Swing();
        else
            move.Then(Undo);
    }

    public void Undo()
    {
        // The callback is cleared before it runs, so it fires once and may itself set the next.
        root.KillTweens();
        (var ended, actionEnd) = (actionEnd, null);
        ended?.Invoke();
    }
}

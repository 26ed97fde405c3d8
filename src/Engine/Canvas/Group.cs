namespace Nookery.Engine;

/// <summary>Fades everything at and below its object as one, and can take all of it out of the player's reach.</summary>
public class Group : Component
{
    public float opacity = 1;

    /// <summary>Off: touches pass through to whatever lies behind.</summary>
    public bool takesTouches = true;

    /// <summary>Off: touches are still caught, but no widget answers them.</summary>
    public bool interactable = true;

    internal static Group? On(SceneObject obj) => obj.Get<Group>() is { Enabled: true } group ? group : null;

    internal static bool AllowsUse(SceneObject start)
    {
        for (var obj = start; obj is not null; obj = obj.Parent)
        {
            if (On(obj) is { interactable: false })
                return false;
        }

        return true;
    }
}

namespace Nookery.Game;

/// <summary>A piece of dirt. It needs a solid collider, also in a flat room, so that it never takes a touch from the tool.</summary>
public class MoveCleanTrash : Component
{
    public SolidCollider? collider;

    public bool IsClean { get; private set; }

    public void Clean()
    {
        if (IsClean)
            return;

        IsClean = true;
        (collider ?? Get<SolidCollider>())?.Enabled = false;
        Get<Renderer>()?.FadeTo(0, seconds: 0.25f);
    }
}

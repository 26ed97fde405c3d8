namespace Nookery.Game;

/// <summary>A slot in a solid room.</summary>
public class Placement3D : PlacementBase
{
    protected override Renderer AddLikeness(SceneObject ghost, ItemBase item)
    {
        var likeness = ghost.Add<MeshRenderer>();
        likeness.mesh = ((Item3D)item).meshRenderer.mesh;

        // What is see-through shows only what was drawn before it.
        likeness.sortingOrder = 1;
        return likeness;
    }
}

namespace Nookery.Engine;

/// <summary>Shows a solid shape under the <see cref="Sun"/>. Its colour tints the mesh's own; its material can outline it.</summary>
public class MeshRenderer : Renderer
{
    public Mesh? mesh;

    /// <summary>Further materials; the mesh is drawn once more with each.</summary>
    public List<Material> overlays = [];

    public override Bounds LocalBounds => Shown?.Bounds ?? default;

    /// <summary>The mesh as it looks at this moment.</summary>
    protected virtual Mesh? Shown => mesh;

    public override void Draw(DrawList list)
    {
        if (Object.WorldScale is { X: 0 } or { Y: 0 } || Shown is not { } shown)
            return;

        list.Mesh(shown, Object.ToWorld, color, material.Look);
        foreach (var overlay in overlays)
            list.Mesh(shown, Object.ToWorld, color, overlay.Look);
    }
}

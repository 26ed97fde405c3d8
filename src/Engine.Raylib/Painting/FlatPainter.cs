/*
 * Draws runs of flat commands from triangles uploaded once a frame, so BeginFrame must come before
 * Paint, and EndFrame after the last Paint lets the texture cache age. Paint sets the clip and the
 * look only where they change between commands, then binds a texture and draws a range of indices.
 * An outlined command first goes as a silhouette into a mask, from which a ring is painted beneath
 * it. The targets cache is shared and is disposed by its owner.
 */
using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Nookery.Engine.Windowing;

/// <summary>Paints the flat triangles of a list: sprites, figures, letters, and the outlines round them.</summary>
sealed class FlatPainter(GpuCache<Texture, Surface> targets) : IDisposable
{
    readonly GpuProgram plain = new("flat.vert", "flat.frag");
    readonly GpuProgram withLook = new("flat.vert", "look.frag");
    readonly GpuProgram silhouette = new("flat.vert", "silhouette.frag");
    readonly GpuProgram ring = new("whole.vert", "ring.frag");
    /// <summary>
    /// The offsets follow the layout of Vertex: twelve bytes of floats, eight more, then four
    /// single bytes from 20. A change to Vertex must be matched here.
    /// </summary>
    readonly GpuTriangles triangles = new(Unsafe.SizeOf<Vertex>(), (3, Gl.Float, 0), (2, Gl.Float, 12), (4, Gl.UnsignedByte, 20));
    readonly GpuCache<Texture, GpuTexture> textures = new(texture => new(texture));
    Surface? mask;

    public int TextureCount => textures.Count;

    /// <summary>Hands the whole frame's triangles over at once.</summary>
    public void BeginFrame(DrawList list) => triangles.Upload(list.Vertices, list.Indices, Gl.StreamDraw);

    public void EndFrame() => textures.EndFrame();

    public void Paint(DrawList list, ReadOnlySpan<DrawCommand> commands, in Matrix4x4 viewProjection, Surface surface)
    {
        // A uniform belongs to its program, so all three need the matrix before a command picks
        // one of them.
        foreach (var program in (ReadOnlySpan<GpuProgram>)[plain, withLook, silhouette])
        {
            program.Use();
            program.Set("toPicture", viewProjection * Surface.TopFirst);
        }

        for (var i = 0; i < commands.Length; i++)
        {
            ref readonly var command = ref commands[i];
            var isOutlined = command.Look.OutlineWidth > 0;
            if (isOutlined)
                PaintOutline(list, command, viewProjection, surface);

            // PaintOutline leaves its own clip and program behind, so both are set again after it,
            // as for the first command, which has no predecessor to compare with.
            if (i == 0 || isOutlined || command.Clip != commands[i - 1].Clip)
                surface.Clip(command.Clip);
            if (i == 0 || isOutlined || command.Look != commands[i - 1].Look)
                Use(command.Look);

            Bind(command.Texture);
            triangles.Draw(command.FirstIndex, command.IndexCount);
        }
    }

    public void Dispose()
    {
        plain.Dispose();
        withLook.Dispose();
        silhouette.Dispose();
        ring.Dispose();
        triangles.Dispose();
        textures.Dispose();
        mask?.Dispose();
    }

    /// <summary>The share of the picture that a command's triangles reach.</summary>
    static Rect AreaOf(DrawList list, in DrawCommand command, in Matrix4x4 viewProjection)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var index in list.Indices.Slice(command.FirstIndex, command.IndexCount))
        {
            // Moves -1..1 to 0..1: a coordinate of -1 becomes 0, and 0 becomes 0.5.
            var point = (Vector3.Transform(list.Vertices[index].Position, viewProjection).XY() + Vector2.One) / 2;
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        }

        return Rect.Between(min, max);
    }

    void Use(in Look look)
    {
        if (look is { Grey: 0, Ghost: 0, Additive: false })
        {
            plain.Use();
            return;
        }

        withLook.Use();
        withLook.Set("look", look);
    }

    void Bind(Texture? texture)
    {
        // Targets are asked before the ordinary cache, because what was painted into them exists
        // only on the card and not in the texture's own pixels.
        if (texture is null)
            Rlgl.EnableTexture(Rlgl.GetTextureIdDefault());
        else if (targets.Has(texture))
            Rlgl.EnableTexture(targets.Get(texture).TextureId);
        else
            textures.Get(texture).Bind(texture);
    }

    // By way of a mask: that needs no spare room in an atlas, and the outline of something see-through is still only a ring.
    unsafe void PaintOutline(DrawList list, in DrawCommand command, in Matrix4x4 view, Surface surface)
    {
        // The length of a matrix column is the most that one unit of the world can move a point
        // across or down. The picture spans 2 in these coordinates, hence the halving: 0.1 per
        // unit and a width of 0.5 reach 0.025 of the picture.
        var perUnit = new Vector2(new Vector3(view.M11, view.M21, view.M31).Length(), new Vector3(view.M12, view.M22, view.M32).Length());
        var reach = perUnit * command.Look.OutlineWidth / 2;
        var area = AreaOf(list, command, view);
        var margin = MathF.Max(reach.X, reach.Y) + 2f / surface.Width;

        var shape = Surface.Fit(ref mask, surface.Width, surface.Height);
        shape.Begin();
        // Twice the margin is cleared, so that a ring pixel at the edge of its area, looking as
        // far as the reach, meets no remains of an earlier outline.
        shape.Clip(area.Grown(2 * margin));
        Gl.ClearColor(0, 0, 0, 0);
        Gl.Clear(Gl.ColorBit);

        Bind(command.Texture);
        silhouette.Use();
        // The maximum keeps overlapping triangles from adding up: 0.6 over 0.6 stays 0.6, where
        // ordinary blending would give 0.84. Add must be restored for whatever is painted next.
        Gl.BlendEquation(Gl.Max);
        triangles.Draw(command.FirstIndex, command.IndexCount);
        Gl.BlendEquation(Gl.Add);

        surface.Resume();
        surface.Clip(area.Grown(margin).Intersect(command.Clip ?? new(0, 0, 1, 1)));
        ring.Use();
        ring.Set("reach", reach);
        ring.Set("colour", command.Look.OutlineColor);
        Rlgl.EnableTexture(shape.TextureId);
        Rlgl.DrawVertexArray(0, 3);
    }
}

using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Nookery.Engine.Windowing;

/// <summary>Paints the meshes of a list under the sun, with their shadows and outlines.</summary>
sealed unsafe class SolidPainter : IDisposable
{
    const int ShadowSlot = 1;

    readonly GpuProgram lit = new("solid.vert", "solid.frag");
    readonly GpuProgram plain = new("solid.vert", "plain.frag");
    readonly GpuCache<Mesh, GpuMesh> meshes = new(_ => new());

    // One for each pass of a frame that has shadows, so that each can be kept for the next frame.
    readonly List<ShadowMap> shadowMaps = [];
    int shadowMapsUsed;
    ShadowMap? shadows;

    public void EndFrame()
    {
        meshes.EndFrame();
        shadowMapsUsed = 0;
    }

    /// <summary>Brings the shadows of a pass up to date. Painting may be directed elsewhere afterwards.</summary>
    public void CastShadows(ReadOnlySpan<DrawCommand> pass)
    {
        HashCode state = default;
        Bounds? bounds = null;
        foreach (ref readonly var command in pass)
        {
            if (!Sun.IsBlockedBy(command))
                continue;

            state.Add(HashCode.Combine(RuntimeHelpers.GetHashCode(command.Mesh), command.Mesh!.Version, command.ToWorld));
            var own = command.Mesh.Bounds.Transformed(command.ToWorld);
            bounds = bounds?.Including(own) ?? own;
        }

        shadows = null;
        if (bounds is null)
            return;

        if (shadowMapsUsed == shadowMaps.Count)
            shadowMaps.Add(new());

        shadows = shadowMaps[shadowMapsUsed++];
        var casters = state.ToHashCode();
        if (shadows.Casters == casters)
            return;

        plain.Use();
        plain.Set("toPicture", shadows.Begin(casters, bounds.Value));
        plain.Set("grow", 0f);
        SetSolid(true);
        foreach (ref readonly var command in pass)
        {
            // This projection is not turned over as a surface's is, so the sides change places.
            if (Sun.IsBlockedBy(command))
                Draw(plain, command, backs: true);
        }

        SetSolid(false);
    }

    /// <summary>Paints meshes that follow one another: first the opaque ones, then those through which the others show.</summary>
    public void Paint(ReadOnlySpan<DrawCommand> commands, in Matrix4x4 viewProjection, Surface surface)
    {
        plain.Use();
        plain.Set("toPicture", viewProjection * Surface.TopFirst);
        lit.Use();
        lit.Set("toPicture", viewProjection * Surface.TopFirst);
        lit.Set("toSun", shadows?.ToMap ?? default);
        lit.Set("shadowMap", ShadowSlot);
        Rlgl.ActiveTextureSlot(ShadowSlot);
        Rlgl.EnableTexture(shadows?.TextureId ?? 0);
        Rlgl.ActiveTextureSlot(0);
        SetSolid(true);

        foreach (ref readonly var command in commands)
        {
            if (IsOpaque(command))
                PaintMesh(command, surface);
        }

        foreach (ref readonly var command in commands)
        {
            if (IsOpaque(command))
                continue;

            // Its depth alone comes first: a fading chair shows its outside, not its own legs through its seat.
            surface.Clip(command.Clip);
            if (!CopyOf(command).HasClearParts && !command.Look.Additive)
                PaintPlain(command, Color.Clear, grow: 0);

            PaintMesh(command, surface);
        }

        foreach (ref readonly var command in commands)
        {
            if (command.Look is not { OutlineWidth: > 0 } look)
                continue;

            surface.Clip(command.Clip);
            PaintPlain(command, look.OutlineColor.WithAlpha(look.OutlineColor.A * command.Tint.A), look.OutlineWidth);
        }

        SetSolid(false);
    }

    public void Dispose()
    {
        lit.Dispose();
        plain.Dispose();
        meshes.Dispose();
        shadowMaps.ForEach(map => map.Dispose());
    }

    static void SetSolid(bool isSolid)
    {
        if (isSolid)
        {
            Rlgl.EnableDepthTest();
            Rlgl.EnableBackfaceCulling();
        }
        else
        {
            Rlgl.DisableDepthTest();
            Rlgl.DisableBackfaceCulling();
        }
    }

    bool IsOpaque(in DrawCommand command) => Sun.IsOpaque(command) && !CopyOf(command).HasClearParts;

    GpuMesh CopyOf(in DrawCommand command) => meshes.Get(command.Mesh!).Follow(command.Mesh!);

    void PaintMesh(in DrawCommand command, Surface surface)
    {
        surface.Clip(command.Clip);
        lit.Use();
        lit.Set("tint", command.Tint);
        lit.Set("look", command.Look);
        lit.Set("sunScale", command.Clip is null ? shadows?.Scale ?? 0 : 0);
        Draw(lit, command, backs: false);
    }

    void PaintPlain(in DrawCommand command, Color color, float grow)
    {
        plain.Use();
        plain.Set("tint", color);
        plain.Set("grow", grow);
        Draw(plain, command, backs: grow > 0);
    }

    void Draw(GpuProgram program, in DrawCommand command, bool backs)
    {
        // Cross products keep normals upright on a stretched mesh and, unlike an inverse, also on one squashed flat.
        Vector3 x = command.ToWorld.X.AsVector3(), y = command.ToWorld.Y.AsVector3(), z = command.ToWorld.Z.AsVector3();
        var isMirrored = Vector3.Dot(Vector3.Cross(x, y), z) < 0;
        var normalToWorld = Matrix4x4.Create(
            Vector3.Cross(y, z).AsVector4(), Vector3.Cross(z, x).AsVector4(), Vector3.Cross(x, y).AsVector4(), Vector4.UnitW);

        program.Set("toWorld", command.ToWorld);
        program.Set("normalToWorld", isMirrored ? -normalToWorld : normalToWorld);
        Gl.FrontFace(isMirrored == backs ? Gl.Anticlockwise : Gl.Clockwise);
        CopyOf(command).Draw();
    }
}

/*
 * Paints one frame of a list: first each texture that passes draw into, then the screen, which can
 * show those textures. PaintPasses gathers all passes of one target onto its surface, and
 * PaintCommands splits each pass into runs of meshes for the solid painter and runs of flat
 * triangles for the flat one. Both kinds share the blending state set in Paint. The caches age
 * once a frame, after everything has been painted.
 */
using Raylib_cs;

namespace Nookery.Engine.Windowing;

/// <summary>Paints a <see cref="DrawList"/> on the graphics card.</summary>
sealed unsafe class GpuPainter : IDisposable
{
    readonly GpuCache<Texture, Surface> targets = new(texture => new(texture.Width, texture.Height), keepsUnused: true);
    readonly SolidPainter solids = new();
    readonly FlatPainter flats;

    /// <summary>
    /// Made here because a field initialiser cannot refer to another field of the instance; the
    /// flat painter has to see the same targets that are painted here.
    /// </summary>
    public GpuPainter() => flats = new(targets);

    /// <summary>How many of the game's textures the card holds.</summary>
    public int TextureCount => flats.TextureCount + targets.Count;

    public void Paint(DrawList list, Surface screen)
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        // Colours are taken as premultiplied throughout, which is why Fill multiplies by alpha
        // too.
        Gl.BlendFunc(Gl.One, Gl.OneMinusSourceAlpha);
        Gl.DepthFunc(Gl.LessOrEqual);
        flats.BeginFrame(list);

        // Textures before the screen, which then shows them as they are in this frame.
        for (var i = 0; i < list.Passes.Length; i++)
        {
            // All passes of a target are painted together at its first one. With targets A,
            // screen, A, the turn of 0 paints both passes of A and the turn of 2 does nothing.
            if (list.Passes[i].Target is { } target && FirstPassOf(list, target) == i)
                PaintPasses(list, target, targets.Get(target), Color.Clear);
        }

        PaintPasses(list, null, screen, Color.Black);
        flats.EndFrame();
        solids.EndFrame();
        targets.EndFrame();
    }

    public void Dispose()
    {
        flats.Dispose();
        solids.Dispose();
        targets.Dispose();
    }

    static int FirstPassOf(DrawList list, Texture target)
    {
        var index = 0;
        // The search has no end check, so the target must come from one of the list's own passes.
        while (list.Passes[index].Target != target)
            index++;

        return index;
    }

    static ReadOnlySpan<DrawCommand> CommandsOf(DrawList list, in DrawPass pass) =>
        list.Commands.Slice(pass.FirstCommand, pass.CommandCount);

    static bool HasMeshes(ReadOnlySpan<DrawCommand> commands)
    {
        foreach (ref readonly var command in commands)
        {
            if (command.Mesh is not null)
                return true;
        }

        return false;
    }

    static void Fill(Surface surface, Color color)
    {
        // Clearing obeys the clip, so it is lifted first to reach the whole surface.
        surface.Clip(null);
        Gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        Gl.Clear(Gl.ColorBit);
    }

    void PaintPasses(DrawList list, Texture? target, Surface surface, Color empty)
    {
        // The surface must know at Begin whether meshes will come, so all passes of this target
        // are looked through beforehand.
        var withSolids = false;
        foreach (ref readonly var pass in list.Passes)
            withSolids |= pass.Target == target && HasMeshes(CommandsOf(list, pass));

        surface.Begin(withSolids);
        Fill(surface, empty);

        foreach (ref readonly var pass in list.Passes)
        {
            if (pass.Target != target)
                continue;

            var commands = CommandsOf(list, pass);
            if (withSolids && HasMeshes(commands))
            {
                // Casting shadows draws elsewhere, so the surface is taken up again. The depth is
                // then cleared, lest solids of an earlier pass hide those of this one.
                solids.CastShadows(commands);
                surface.Resume();
                surface.Clip(null);
                Gl.Clear(Gl.DepthBit);
            }

            if (pass.Background is { } background)
                Fill(surface, background);

            PaintCommands(list, commands, pass.ViewProjection, surface);
        }

        surface.End();
    }

    void PaintCommands(DrawList list, ReadOnlySpan<DrawCommand> commands, in Matrix4x4 viewProjection, Surface surface)
    {
        while (!commands.IsEmpty)
        {
            var isSolid = commands[0].Mesh is not null;
            var length = 1;
            // Runs keep the list's order, on which the layering depends: mesh, mesh, sprite, mesh
            // makes runs of 2, 1 and 1.
            while (length < commands.Length && commands[length].Mesh is not null == isSolid)
                length++;

            if (isSolid)
                solids.Paint(commands[..length], viewProjection, surface);
            else
                flats.Paint(list, commands[..length], viewProjection, surface);

            commands = commands[length..];
        }
    }
}

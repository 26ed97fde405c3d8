/*
 * Walks the commands of one pass in order and hands their triangles to the sheet, which paints
 * them later. Paint lays the background, builds one shadow map from all casters, then takes turns
 * between a run of mesh commands and a single flat one. Within a run, every solid comes before the
 * first outline. Solids and outlines share the depth of the pass, while flat commands ignore depth
 * and rely on their order alone.
 */
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>Turns the commands of one camera into triangles on a sheet.</summary>
sealed class PassPainter(DrawList list, int passIndex, Sheet sheet)
{
    readonly DrawPass pass = list.Passes[passIndex];
    /// <summary>
    /// Vectors multiply from the left, so the steps apply in reading order: x from -1..1 becomes
    /// 0..width, and y is turned over, so that 1 becomes row 0 and -1 the full height.
    /// </summary>
    readonly Matrix4x4 toPixels = list.Passes[passIndex].ViewProjection * Matrix4x4.CreateTranslation(1, -1, 0)
        * Matrix4x4.CreateScale(sheet.Target.Width / 2f, sheet.Target.Height / -2f, 1);

    public void Paint()
    {
        if (pass.Background is { } background)
            sheet.Add(sheet.Whole, Brush.Unpack(background.ToPremultiplied()), new Brush(sheet.Whole) { Replaces = true });

        var commands = list.Commands.Slice(pass.FirstCommand, pass.CommandCount).ToArray();
        var shadows = CastShadows([.. commands.Where(command => Sun.IsBlockedBy(command))]);
        for (var next = 0; next < commands.Length;)
        {
            var solids = commands.Skip(next).TakeWhile(command => command.Mesh is not null).ToList();
            // False sorts before true, so opaque solids come first and see-through ones blend over
            // them. The sort is stable and keeps the list's order within each group.
            foreach (var solid in solids.OrderBy(command => !Sun.IsOpaque(command)))
                AddSolid(solid, shadows);
            foreach (var solid in solids.Where(command => command.Look.OutlineWidth > 0))
                AddOutline(solid);

            next += solids.Count;
            if (next < commands.Length)
                AddFlat(commands[next++]);
        }
    }

    static ShadowMap? CastShadows(List<DrawCommand> casters)
    {
        // With no casters, DefaultIfEmpty supplies empty bounds so that Aggregate does not throw,
        // and the test below then returns null. Written as a negation, that test also turns away
        // NaN.
        var all = casters.Select(caster => caster.Mesh!.Bounds.Transformed(caster.ToWorld))
            .DefaultIfEmpty().Aggregate((a, b) => a.Including(b));
        if (!(all.Extents.Length() > 0))
            return null;

        var shadows = new ShadowMap(all.Center, all.Extents.Length());
        foreach (var caster in casters)
        {
            var points = Array.ConvertAll(caster.Mesh!.Vertices, vertex => Vector3.Transform(vertex.Position, caster.ToWorld));
            // Cast drops triangles by their winding, which mirroring reverses. A mirrored caster
            // therefore passes its corners as 0, 2, 1 instead of 0, 1, 2.
            var (indices, second) = (caster.Mesh.Indices, IsMirrored(caster) ? 2 : 1);
            for (var i = 0; i + 2 < indices.Length; i += 3)
                shadows.Cast(points[indices[i]], points[indices[i + second]], points[indices[i + 3 - second]]);
        }

        return shadows;
    }

    static bool IsMirrored(in DrawCommand command) => command.ToWorld.GetDeterminant() < 0;

    void AddFlat(in DrawCommand command)
    {
        // Indices count from the start of the whole list, so they are rebased onto the slice in
        // use: 40, 41, 43 become 0, 1, 3 on vertices 40 to 43. The command needs at least one
        // index, or Min throws.
        var indices = list.Indices.Slice(command.FirstIndex, command.IndexCount).ToArray();
        var (first, last) = (indices.Min(), indices.Max());
        indices = Array.ConvertAll(indices, index => index - first);
        var corners = Array.ConvertAll(list.Vertices[first..(last + 1)].ToArray(),
            vertex => new Corner(Vector3.Transform(vertex.Position, toPixels), Brush.Unpack(vertex.Color), vertex.Uv));
        bool IsInDepth(int index) => MathF.Abs(corners[index].At.Z) <= 1;
        indices = [.. indices.Chunk(3).Where(triangle => triangle.Any(IsInDepth)).SelectMany(triangle => triangle)];

        var brush = new Brush(ClipOf(command)) { Look = command.Look, Texture = command.Texture };
        sheet.Add(corners, indices, brush);

        // The first column tells how far pixel x moves for a step along each world axis, so its
        // length is the scale. At 800 pixels across 10 units it is 80, and an outline 0.05 wide
        // becomes 4 pixels.
        var pixelsPerUnit = new Vector3(toPixels.M11, toPixels.M21, toPixels.M31).Length();
        if (command.Look.OutlineWidth > 0)
            FlatOutline.Add(sheet, corners, indices, brush, command.Look.OutlineWidth * pixelsPerUnit);
    }

    void AddSolid(in DrawCommand command, ShadowMap? shadows)
    {
        var corners = CornersOf(command, grow: 0);
        var front = IsMirrored(command) ? -1 : 1;
        var brush = new Brush(ClipOf(command)) { Depth = DepthUse.TestAndWrite, Pass = passIndex };

        // Depth goes first: each pixel is then lit once, and of a see-through solid only the nearest surface shows.
        if (!command.Look.Additive)
            sheet.Add(corners, command.Mesh!.Indices, brush with { Depth = DepthUse.WriteOnly }, front);

        // The second round passes the depth test where its depth equals what the first one wrote,
        // so both must use the same corners. A clipped solid is lit without shadows.
        brush = brush with { Look = command.Look, IsLit = true, Shadows = command.Clip is null ? shadows : null };
        sheet.Add(corners, command.Mesh!.Indices, brush, front);
    }

    /// <summary>The inside of a grown copy shows only around the mesh itself.</summary>
    void AddOutline(in DrawCommand command)
    {
        var colour = Brush.Unpack(command.Look.OutlineColor.ToPremultiplied()) * command.Tint.A;
        var corners = Array.ConvertAll(CornersOf(command, command.Look.OutlineWidth), corner => corner with { Colour = colour });
        var brush = new Brush(ClipOf(command)) { Depth = DepthUse.TestAndWrite, Pass = passIndex };
        // The side is the opposite of the one AddSolid keeps. These far faces lie behind the mesh,
        // so the depth test hides them except past its silhouette.
        sheet.Add(corners, command.Mesh!.Indices, brush, side: IsMirrored(command) ? 1 : -1);
    }

    Corner[] CornersOf(in DrawCommand command, float grow)
    {
        var toWorld = command.ToWorld;
        // The inverse transpose keeps normals upright on unevenly scaled surfaces: stretched by 2
        // along x, the normal (1, 1, 0) turns to (0.5, 1, 0).
        var forNormals = Matrix4x4.Invert(toWorld, out var inverse) ? Matrix4x4.Transpose(inverse) : toWorld;
        var tint = Brush.Unpack(command.Tint.ToPremultiplied());
        return Array.ConvertAll(command.Mesh!.Vertices, vertex =>
        {
            var normal = Vector3.TransformNormal(vertex.Normal, forNormals);
            // A zero normal stays zero, because normalizing it would give NaN and spoil the
            // position below.
            normal = normal == default ? normal : Vector3.Normalize(normal);
            var world = Vector3.Transform(vertex.Position, toWorld) + normal * grow;
            return new Corner(Vector3.Transform(world, toPixels), Brush.Unpack(vertex.Color) * tint, default, world, normal);
        });
    }

    SKRectI ClipOf(in DrawCommand command)
    {
        if (command.Clip is not { } clip)
            return sheet.Whole;

        var (width, height) = (sheet.Target.Width, sheet.Target.Height);
        // The clip is in fractions from the lower left, pixels from the upper left. On a target
        // 100 high, a clip from 0 to 0.25 covers rows 75 to 100.
        var pixels = new SKRect(clip.X * width, (1 - clip.Max.Y) * height, clip.Max.X * width, (1 - clip.Y) * height);
        return SKRectI.Round(SKRect.Intersect(pixels, sheet.Whole));
    }
}

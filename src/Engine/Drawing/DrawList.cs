using System.Runtime.InteropServices;

namespace Nookery.Engine;

/// <summary>A corner of a flat triangle, in the world. Its colour is in the form of <see cref="Color.ToPremultiplied"/>.</summary>
public record struct Vertex(Vector3 Position, Vector2 Uv, uint Color);

/// <summary>What one camera draws: a run of the list's commands. Each pass starts with empty depth.</summary>
public readonly record struct DrawPass(Matrix4x4 ViewProjection, Color? Background, Texture? Target, int FirstCommand, int CommandCount);

/// <summary>
/// A solid <see cref="Mesh"/>, tested against the depth of the pass's other meshes; or else a run of the list's indices: flat
/// triangles with one texture (none is white), seen from both sides and painted over whatever is there.
/// </summary>
public struct DrawCommand
{
    public Look Look;

    /// <summary>Nothing is painted outside this share of the picture, from (0, 0) at the lower left to (1, 1).</summary>
    public Rect? Clip;

    public Texture? Texture;
    public int FirstIndex;
    public int IndexCount;

    public Mesh? Mesh;
    public Matrix4x4 ToWorld;
    public Color Tint;
}

/// <summary>One frame's picture as plain data. Renderers fill it; a painter, with or without a graphics card, only paints it.</summary>
public sealed class DrawList
{
    readonly List<DrawPass> passes = [];
    readonly List<DrawCommand> commands = [];
    readonly List<Vertex> vertices = [];
    readonly List<int> indices = [];
    int passStart;

    public ReadOnlySpan<DrawPass> Passes => CollectionsMarshal.AsSpan(passes);
    public ReadOnlySpan<DrawCommand> Commands => CollectionsMarshal.AsSpan(commands);
    public ReadOnlySpan<Vertex> Vertices => CollectionsMarshal.AsSpan(vertices);
    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(indices);

    /// <summary>The camera of the pass that is being filled.</summary>
    public Camera Camera { get; private set; }

    /// <summary>Multiplied into all that is added. Whoever changes it puts it back.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>All that is added is at least this grey. Whoever changes it puts it back.</summary>
    public float Grey { get; set; }

    /// <summary>Cuts quads and sprites down to a filled share. Whoever sets it takes it away again.</summary>
    public FillCut? Cut { get; set; }

    /// <summary>Cuts all that is added, in viewport shares. Whoever changes it puts it back.</summary>
    public Rect? Clip { get; set; }

    /// <summary>Lets a renderer add itself; a fault in it is logged and the picture goes on.</summary>
    public void Draw(Renderer renderer)
    {
        var (opacity, grey, clip) = (Opacity, Grey, Clip);
        try
        {
            renderer.Draw(this);
        }
        catch (Exception error)
        {
            (Opacity, Grey, Clip, Cut) = (opacity, grey, clip, null);
            Log.Exception(error, renderer);
        }
    }

    /// <summary>Adds triangles given around an object.</summary>
    public void Triangles(Texture? texture, ReadOnlySpan<Vertex> corners, ReadOnlySpan<int> order, in Matrix4x4 toWorld, Color tint,
        in Look look = default)
    {
        tint = Faded(tint);
        if (tint.A <= 0 || order.IsEmpty)
            return;

        var packed = tint.ToPremultiplied();
        Extend(texture, Greyed(look), order);
        foreach (var corner in corners)
            vertices.Add(new(Vector3.Transform(corner.Position, toWorld), corner.Uv, Multiply(corner.Color, packed)));
    }

    /// <summary>Adds a rectangle given around an object; the Min of <paramref name="uv"/> lands on the Min of the area.</summary>
    public void Quad(Texture? texture, Rect area, Rect uv, in Matrix4x4 toWorld, Color color, in Look look = default) =>
        QuadBetween(texture, area.Min, area.Max, uv, toWorld, color, look);

    /// <summary>
    /// Adds a sprite that fills an area. With a <paramref name="borderScale"/> (the area's measure for one drawing pixel)
    /// a sprite with a border is nine-sliced.
    /// </summary>
    public void Sprite(Sprite sprite, Rect area, in Matrix4x4 toWorld, Color color, Material material, float borderScale = 0)
    {
        if (borderScale > 0 && sprite.Border != default)
            Sliced(sprite, area, toWorld, color, material.Look, borderScale);
        else if (material.offset != default || material.scroll != default)
            Slid(sprite, area, toWorld, color, material.Look, material.CurrentOffset);
        else
            Quad(sprite.Texture, area, sprite.Uv, toWorld, color, material.Look);

        if (material.radius is > 0 and < 0.5f)
            Ring(sprite, area, toWorld, color, material.radius);
    }

    public void Mesh(Mesh mesh, in Matrix4x4 toWorld, Color tint, in Look look = default)
    {
        if (tint.A * Opacity > 0)
            commands.Add(new() { Mesh = mesh, ToWorld = toWorld, Tint = Faded(tint), Look = Greyed(look), Clip = Clip });
    }

    /// <summary>Makes a pass of all that was added since the last one. A tool calls this for a picture without a scene.</summary>
    public void EndPass(in Matrix4x4 viewProjection, Color? background = null, Texture? target = null)
    {
        passes.Add(new(viewProjection, background, target, passStart, commands.Count - passStart));
        passStart = commands.Count;
    }

    internal void Clear()
    {
        passes.Clear();
        commands.Clear();
        vertices.Clear();
        indices.Clear();
    }

    internal void BeginPass(Camera camera) => (Camera, passStart, Opacity, Clip) = (camera, commands.Count, 1, null);

    internal void EndPass() => EndPass(Camera.ViewProjection, Camera.background, Camera.Target);

    static uint Multiply(uint a, uint b)
    {
        if (a == uint.MaxValue || b == uint.MaxValue)
            return a & b;

        uint product = 0;
        for (var shift = 0; shift < 32; shift += 8)
            product |= ((a >> shift & 255) * (b >> shift & 255) + 127) / 255 << shift;
        return product;
    }

    static Rect Part(Rect whole, Vector2 from, Vector2 to) => new(whole.At(from), whole.Size * (to - from));

    Color Faded(Color color) => color.WithAlpha(color.A * Opacity);

    Look Greyed(in Look look) => look.Grey < Grey ? look with { Grey = Grey } : look;

    // Joins the last command where nothing about the painting differs: that is all the batching there is.
    void Extend(Texture? texture, in Look look, ReadOnlySpan<int> order)
    {
        if (commands.Count == passStart || Commands[^1] is not { Mesh: null } last || last.Texture != texture || last.Clip != Clip ||
            last.Look != look)
        {
            commands.Add(new() { Texture = texture, Look = look, Clip = Clip, FirstIndex = indices.Count });
        }

        CollectionsMarshal.AsSpan(commands)[^1].IndexCount += order.Length;
        foreach (var index in order)
            indices.Add(vertices.Count + index);
    }

    // Each corner is transformed by itself, so that neighbours agree to the last bit and no row of pixels falls between them.
    void QuadBetween(Texture? texture, Vector2 min, Vector2 max, Rect uv, in Matrix4x4 toWorld, Color color, in Look look)
    {
        if (color.A * Opacity <= 0 || min.X == max.X || min.Y == max.Y)
            return;

        if (Cut is { } cut)
        {
            cut.Quad(this, texture, new(min, max - min), uv, toWorld, color, look);
            return;
        }

        var packed = Faded(color).ToPremultiplied();
        Extend(texture, Greyed(look), [0, 1, 2, 0, 2, 3]);
        vertices.Add(new(Vector3.Transform(new(min.X, min.Y, 0), toWorld), uv.Min, packed));
        vertices.Add(new(Vector3.Transform(new(max.X, min.Y, 0), toWorld), new(uv.Max.X, uv.Y), packed));
        vertices.Add(new(Vector3.Transform(new(max.X, max.Y, 0), toWorld), uv.Max, packed));
        vertices.Add(new(Vector3.Transform(new(min.X, max.Y, 0), toWorld), new(uv.X, uv.Max.Y), packed));
    }

    // A band of the sprite itself, added to it: so the light keeps to the sprite's shape, and every painter can draw it.
    void Ring(Sprite sprite, Rect area, in Matrix4x4 toWorld, Color color, float radius)
    {
        const int Segments = 32;
        const float HalfWidth = 0.14f;

        ReadOnlySpan<float> radii = [MathF.Max(radius - HalfWidth, 0), radius, MathF.Min(radius + HalfWidth, 0.5f)];
        Span<Vertex> corners = stackalloc Vertex[6];
        var light = color.WithAlpha(color.A * (1 - MathF.Pow(2 * radius, 6)));
        for (var segment = 0; segment < Segments; segment++)
        {
            for (var i = 0; i < corners.Length; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * (segment + i % 2) / Segments);
                var at = new Vector2(0.5f) + new Vector2(cos, sin) * radii[i / 2];
                corners[i] = new(area.At(at).WithZ(0), sprite.Uv.At(at), i / 2 == 1 ? uint.MaxValue : 0);
            }

            Triangles(sprite.Texture, corners, [0, 1, 3, 0, 3, 2, 2, 3, 5, 2, 5, 4], toWorld, light, new Look { Additive = true });
        }
    }

    void Sliced(Sprite sprite, Rect area, in Matrix4x4 toWorld, Color color, in Look look, float borderScale)
    {
        Vector2 low = new(sprite.Border.X, sprite.Border.Y), high = new(sprite.Border.Z, sprite.Border.W);
        var size = Vector2.Abs(area.Size);
        if (size.X == 0 || size.Y == 0)
            return;

        // Borders that do not fit shrink on both axes alike, so that round corners stay round.
        var room = size / Vector2.Max(low + high, new(1e-3f));
        var share = new Vector2(MathF.Min(borderScale, MathF.Min(room.X, room.Y))) / size;
        ReadOnlySpan<Vector2> cuts = [default, low * share, Vector2.One - high * share, Vector2.One];
        ReadOnlySpan<Vector2> uvCuts = [default, low / sprite.Size, Vector2.One - high / sprite.Size, Vector2.One];
        Grid(sprite, area, cuts, uvCuts[..3], uvCuts[1..], toWorld, color, look);
    }

    void Slid(Sprite sprite, Rect area, in Matrix4x4 toWorld, Color color, in Look look, Vector2 offset)
    {
        var seam = new Vector2(Maths.Wrap(offset.X, 1), Maths.Wrap(offset.Y, 1));
        Grid(sprite, area, [default, seam, Vector2.One], [Vector2.One - seam, default], [Vector2.One, Vector2.One - seam], toWorld, color,
            look);
    }

    void Grid(Sprite sprite, Rect area, ReadOnlySpan<Vector2> cuts, ReadOnlySpan<Vector2> uvFrom, ReadOnlySpan<Vector2> uvTo,
        in Matrix4x4 toWorld, Color color, in Look look)
    {
        for (var y = 0; y < uvFrom.Length; y++)
        {
            for (var x = 0; x < uvFrom.Length; x++)
            {
                Vector2 min = area.At(new(cuts[x].X, cuts[y].Y)), max = area.At(new(cuts[x + 1].X, cuts[y + 1].Y));
                var uv = Part(sprite.Uv, new(uvFrom[x].X, uvFrom[y].Y), new(uvTo[x].X, uvTo[y].Y));
                QuadBetween(sprite.Texture, min, max, uv, toWorld, color, look);
            }
        }
    }
}

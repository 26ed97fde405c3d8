namespace Nookery.Engine;

/// <summary>Makes the sprite shown on its object a layer of dust or dirt that can be wiped away.</summary>
public sealed class Cover : Component, IChecked
{
    /// <summary>Its opacity is the shape that is wiped; without one, a disc with a soft edge.</summary>
    public Sprite? brush;

    /// <summary>In drawing pixels of the cover.</summary>
    public Vector2 brushSize = new(160);

    /// <summary>A pixel counts as gone when less than this share of it is left.</summary>
    public float cutOff = 0.33f;

    /// <summary>Raised with <see cref="Gone"/> whenever that has changed.</summary>
    public Signal<float> onWiped = new();

    // Fainter pixels cannot be seen, so nobody can be asked to wipe them.
    const uint FaintestCounted = 24;

    Sprite? wipeable;
    uint[] whole = [];
    byte[] left = [];
    int counted;
    int gone;
    Stamp? stamp;

    /// <summary>The share of the painted pixels that has been wiped away, from 0 to 1.</summary>
    public float Gone => counted == 0 ? 0 : (float)gone / counted;

    Sprite? Shown
    {
        get => Get<SpriteRenderer>()?.sprite ?? Get<Image>()?.sprite;
        set
        {
            Get<SpriteRenderer>()?.sprite = value;
            Get<Image>()?.sprite = value;
        }
    }

    /// <summary>The point of the cover at a place in the world: pixels of its picture, from the upper left.</summary>
    public Vector2 PointAt(Vector3 world)
    {
        if (!Prepare())
            return default;

        var area = Get<Renderer>()!.LocalBounds.Flat;
        var share = (Object.ToLocalPoint(world).XY() - area.Min) / area.Size;
        var sprite = Get<SpriteRenderer>();
        return new Vector2(sprite is { flipX: true } ? 1 - share.X : share.X, sprite is { flipY: true } ? share.Y : 1 - share.Y)
            * wipeable!.Area.Size;
    }

    /// <summary>The point of the cover under a point of the screen.</summary>
    public Vector2 PointAtScreen(Vector2 screen)
    {
        if (Camera.Seeing(Object.Layer) is not { } camera)
            return default;

        var (eye, sight, normal) = (camera.ScreenToWorld(screen), camera.Object.Forward, Object.Forward);
        return PointAt(eye + sight * (Vector3.Dot(Object.Position - eye, normal) / Vector3.Dot(sight, normal)));
    }

    /// <summary>The place in the world of some painted pixel that has not been wiped; none when all are gone.</summary>
    public Vector3? FindLeft()
    {
        if (!Prepare())
            return null;

        // From the middle row on, so that a whole cover is not met at its very rim.
        var width = wipeable!.Texture.Width;
        var middle = wipeable.Texture.Height / 2 * width + width / 2;
        for (var step = 0; step < left.Length; step++)
        {
            var index = (middle + step) % left.Length;
            if (left[index] < cutOff * byte.MaxValue || whole[index] >> 24 < FaintestCounted)
                continue;

            var (share, sprite) = (new Vector2(index % width, index / width) / wipeable.Area.Size, Get<SpriteRenderer>());
            share = new(sprite is { flipX: true } ? 1 - share.X : share.X, sprite is { flipY: true } ? share.Y : 1 - share.Y);
            return Object.ToWorldPoint(Get<Renderer>()!.LocalBounds.Flat.At(share).WithZ(0));
        }

        return null;
    }

    public void WipeHole(Vector2 point) => WipeStroke(point, point);

    /// <summary>Wipes a band without gaps between two points of the cover.</summary>
    public void WipeStroke(Vector2 from, Vector2 to)
    {
        var length = Vector2.Distance(from, to);
        if (!Prepare() || !float.IsFinite(length))
            return;

        var size = Vector2.Max(brushSize * wipeable!.Density, Vector2.One);
        if (stamp is null || stamp.Brush != brush || stamp.Size != size)
            stamp = new(brush, size);

        var goneBefore = gone;
        var steps = (int)MathF.Ceiling(length / Math.Max(1, Math.Min(size.X, size.Y) / 10));
        for (var i = 0; i <= steps; i++)
            Press(stamp, Vector2.Lerp(from, to, i / Math.Max(1f, steps)));

        if (gone != goneBefore)
            onWiped.Invoke(Gone);
    }

    /// <summary>Brings the whole cover back.</summary>
    public void Restore()
    {
        if (!Prepare())
            return;

        whole.CopyTo(wipeable!.Texture.Pixels, 0);
        wipeable.Texture.MarkChanged();
        Array.Fill(left, byte.MaxValue);

        if (gone == 0)
            return;

        gone = 0;
        onWiped.Invoke(0);
    }

    public IEnumerable<string> Check() =>
        Shown is null ? ["a Cover needs a SpriteRenderer or an Image with a sprite on its object"] : [];

    // The drawn sprite shares its texture with others, so the cover works on a picture of its own.
    bool Prepare()
    {
        if (Shown is not { } source || source == wipeable)
            return Shown is not null;

        var (width, height) = ((int)source.Area.Width, (int)source.Area.Height);
        var texture = new Texture(width, height);
        for (var y = 0; y < height; y++)
        {
            var rowStart = ((int)source.Area.Y + y) * source.Texture.Width + (int)source.Area.X;
            Array.Copy(source.Texture.Pixels, rowStart, texture.Pixels, y * width, width);
        }

        whole = [.. texture.Pixels];
        left = new byte[whole.Length];
        Array.Fill(left, byte.MaxValue);
        (counted, gone) = (whole.Count(static pixel => pixel >> 24 >= FaintestCounted), 0);

        Shown = wipeable = new(texture) { Density = source.Density, Pivot = source.Pivot, Outline = source.Outline };
        return true;
    }

    void Press(Stamp stamp, Vector2 middle)
    {
        var texture = wipeable!.Texture;
        var pixels = texture.Pixels;
        var corner = Vector2.Round(middle - stamp.Size / 2);
        var area = new Rect(corner.X, corner.Y, stamp.Width, stamp.Height).Intersect(wipeable.Area);
        var threshold = Math.Max(1, cutOff * byte.MaxValue);
        var hasChanged = false;

        for (var y = (int)area.Y; y < area.Max.Y; y++)
        {
            var row = stamp.Row(y - (int)corner.Y);
            for (var x = (int)area.X; x < area.Max.X; x++)
            {
                var index = y * texture.Width + x;
                var spared = row[x - (int)corner.X];
                if (spared >= left[index])
                    continue;

                if (spared < threshold && left[index] >= threshold && whole[index] >> 24 >= FaintestCounted)
                    gone++;

                left[index] = spared;
                pixels[index] = Thinned(whole[index], spared);
                hasChanged = true;
            }
        }

        if (hasChanged)
            texture.MarkChanged(area);
    }

    // Two channels at a time.
    static uint Thinned(uint pixel, uint share) =>
        ((pixel & 0xFF00FF) * share >> 8 & 0xFF00FF) | ((pixel >> 8 & 0xFF00FF) * share & 0xFF00FF00);

    /// <summary>The brush at the size at which it is used: for each pixel, how much of the cover it spares.</summary>
    sealed class Stamp
    {
        readonly byte[] spared;

        public Stamp(Sprite? brush, Vector2 size)
        {
            (Brush, Size) = (brush, size);
            spared = new byte[Width * Height];

            for (var i = 0; i < spared.Length; i++)
            {
                var share = new Vector2((i % Width + 0.5f) / Width, (i / Width + 0.5f) / Height);
                spared[i] = (byte)(byte.MaxValue - StrengthAt(share));
            }
        }

        public Sprite? Brush { get; }
        public Vector2 Size { get; }
        public int Width => (int)Size.X;
        public int Height => (int)Size.Y;

        public ReadOnlySpan<byte> Row(int y) => spared.AsSpan(y * Width, Width);

        uint StrengthAt(Vector2 share)
        {
            if (Brush is null)
                return (uint)(byte.MaxValue * Maths.InverseLerp(0.5f, 0.42f, Vector2.Distance(share, new(0.5f))));

            var point = Brush.Area.At(share);
            return Brush.Texture.Pixels[(int)point.Y * Brush.Texture.Width + (int)point.X] >> 24;
        }
    }
}

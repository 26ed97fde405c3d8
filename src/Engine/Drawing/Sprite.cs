namespace Nookery.Engine;

/// <summary>A piece of a texture with a pivot. Its sizes are in drawing pixels, of which 100 make a unit.</summary>
[AssetKind("sprite")]
public sealed class Sprite(Texture texture, Rect area) : Asset
{
    public Sprite(Texture texture) : this(texture, new(0, 0, texture.Width, texture.Height))
    {
    }

    public Texture Texture => texture;

    /// <summary>In pixels of the texture, counted from its upper left corner.</summary>
    public Rect Area => area;

    /// <summary>Pixels of the texture for each drawing pixel.</summary>
    public float Density { get; init; } = 1;

    /// <summary>As a share of the size, from the lower left corner.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f);

    /// <summary>The edges that nine-slice drawing does not stretch: left, bottom, right, top.</summary>
    public Vector4 Border { get; init; }

    /// <summary>The traced shape in units around the pivot; empty where none was traced.</summary>
    public Vector2[] Outline { get; init; } = [];

    public Vector2 Size => area.Size / Density;

    /// <summary>The texture coordinates: Min belongs to the sprite's lower left corner, so the height is negative.</summary>
    public Rect Uv => new(area.X / texture.Width, area.Max.Y / texture.Height, area.Width / texture.Width, -area.Height / texture.Height);

    public static Sprite Read(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        Vector2 Pair() => new(reader.ReadSingle(), reader.ReadSingle());

        return new(Content.Require<Texture>(reader.ReadString()), new(Pair(), Pair()))
        {
            Density = reader.ReadSingle(),
            Pivot = Pair(),
            Border = new(Pair(), reader.ReadSingle(), reader.ReadSingle()),
            Outline = [.. Enumerable.Range(0, reader.ReadUInt16()).Select(_ => Pair())],
        };
    }

    /// <summary>The bundle entry of a sprite that lies in the texture with the given key.</summary>
    public static byte[] Write(string textureKey, Rect area, float density, Vector2 pivot, Vector4 border, ReadOnlySpan<Vector2> outline)
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(textureKey);
        float[] numbers = [area.X, area.Y, area.Width, area.Height, density, pivot.X, pivot.Y, border.X, border.Y, border.Z, border.W];
        foreach (var number in numbers)
            writer.Write(number);

        writer.Write((ushort)outline.Length);
        foreach (var point in outline)
        {
            writer.Write(point.X);
            writer.Write(point.Y);
        }

        return bytes.ToArray();
    }
}

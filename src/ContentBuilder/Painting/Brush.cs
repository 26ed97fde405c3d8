using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>What a triangle does about the depth of the solids before it.</summary>
enum DepthUse { None, TestAndWrite, WriteOnly }

/// <summary>A corner as the picture sees it: <paramref name="At"/> is in pixels from the upper left, with the depth as z.</summary>
readonly record struct Corner(Vector3 At, Vector4 Colour, Vector2 Uv = default, Vector3 World = default, Vector3 Normal = default);

/// <summary>How a run of triangles is coloured.</summary>
sealed record Brush(SKRectI Clip)
{
    const int MostTaps = 6;

    readonly uint[]? texels;

    public Look Look { get; init; }

    public Texture? Texture
    {
        get;
        init => (field, texels) = (value, value?.Pixels);
    }

    public DepthUse Depth { get; init; }

    /// <summary>Solids of different passes do not hide one another.</summary>
    public int Pass { get; init; }

    /// <summary>Takes the place of what is there instead of lying over it.</summary>
    public bool Replaces { get; init; }

    public bool IsLit { get; init; }

    public ShadowMap? Shadows { get; init; }

    public static Vector4 Unpack(uint colour) =>
        Vector128.ConvertToSingle(Vector128.WidenLower(Vector128.WidenLower(Vector128.CreateScalar(colour).AsByte())).AsInt32())
            .AsVector4() * (1 / 255f);

    public static uint Pack(Vector4 colour)
    {
        var bytes = Vector4.Clamp(colour, Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
        return (uint)bytes.X | (uint)bytes.Y << 8 | (uint)bytes.Z << 16 | (uint)bytes.W << 24;
    }

    /// <summary>How many looks at the texture, along each side, a pixel needs so that a shrunken picture does not break up.</summary>
    public int TapsFor(Vector2 uvPerX, Vector2 uvPerY)
    {
        var size = new Vector2(Texture?.Width ?? 0, Texture?.Height ?? 0);
        return Math.Clamp((int)(MathF.Max((uvPerX * size).Length(), (uvPerY * size).Length()) + 0.7f), 1, MostTaps);
    }

    public Vector4 Sample(Vector2 uv, Vector2 uvPerX, Vector2 uvPerY, int taps)
    {
        if (taps == 1)
            return Sample(uv);

        var sum = Vector4.Zero;
        for (var y = 0.5f; y < taps; y++)
        {
            for (var x = 0.5f; x < taps; x++)
                sum += Sample(uv + uvPerX * (x / taps - 0.5f) + uvPerY * (y / taps - 0.5f));
        }

        return sum / (taps * taps);
    }

    public Vector4 Light(Vector4 colour, Vector3 point, Vector3 normal)
    {
        normal = normal.Unit();
        var lit = Vector3.Dot(normal, Sun.Direction) > 0 ? Shadows?.Lit(point, normal) ?? 1 : 0;
        return Vector4.Min(colour * new Vector4(Sun.Shade(normal, lit), 1), new(colour.W));
    }

    Vector4 Sample(Vector2 uv)
    {
        var (width, height) = (Texture!.Width, Texture.Height);
        var at = Vector2.ClampNative(uv * new Vector2(width, height) - new Vector2(0.5f), Vector2.Zero, new(width - 1, height - 1));
        var (x, y) = ((int)at.X, (int)at.Y);
        var (right, above, below) = (Math.Min(x + 1, width - 1), y * width, Math.Min(y + 1, height - 1) * width);
        return Vector4.Lerp(
            Vector4.Lerp(Unpack(texels![above + x]), Unpack(texels[above + right]), at.X - x),
            Vector4.Lerp(Unpack(texels[below + x]), Unpack(texels[below + right]), at.X - x),
            at.Y - y);
    }
}

/*
 * Converts colours between float parts for arithmetic, hex text and packed bytes. Parse wraps
 * TryParse, which turns digits into bytes and those into floats through FromBytes; ToString and
 * ToPremultiplied go back through ToByte. Arithmetic keeps parts outside 0 to 1, and only the way
 * to bytes clamps them.
 */
using System.Globalization;

namespace Nookery.Engine;

/// <summary>A colour with straight (not premultiplied) opacity, each part from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static Color White => new(1, 1, 1);
    public static Color Black => new(0, 0, 0);
    public static Color Clear => new(0, 0, 0, 0);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color FromBytes(byte r, byte g, byte b, byte a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    public static Color FromVector4(Vector4 parts) => new(parts.X, parts.Y, parts.Z, parts.W);

    /// <summary>Not clamped, so that an overshooting ease overshoots.</summary>
    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException("expected a colour such as #F6A92E or #F6A92E80");

    /// <summary>Reads #RGB, #RGBA, #RRGGBB and #RRGGBBAA.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = default;
        if (text is not ['#', .. var digits] || digits.Length is not (3 or 4 or 6 or 8))
            return false;

        var width = digits.Length > 4 ? 2 : 1;
        // Opacity starts at 255, so text with three parts comes out opaque.
        Span<byte> parts = [0, 0, 0, 255];
        for (var i = 0; i * width < digits.Length; i++)
        {
            if (!byte.TryParse(digits.Slice(i * width, width), NumberStyles.AllowHexSpecifier, null, out parts[i]))
                return false;
            // Doubles the single digit: 8 becomes 0x88, since 8 * 17 = 136, so #F80 reads the same
            // as #FF8800.
            if (width == 1)
                parts[i] *= 17;
        }

        color = FromBytes(parts[0], parts[1], parts[2], parts[3]);
        return true;
    }

    public Vector4 ToVector4() => new(R, G, B, A);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>The form that vertices and textures hold: opacity multiplied in, red in the lowest byte.</summary>
    public uint ToPremultiplied()
    {
        // Clamped before it multiplies, so that an opacity above 1 cannot brighten the colour. Red
        // at half opacity, (1, 0, 0, 0.5), gives 0x80000080.
        var a = Maths.Clamp01(A);
        return ToByte(R * a) | ToByte(G * a) << 8 | ToByte(B * a) << 16 | ToByte(a) << 24;
    }

    public override string ToString() => $"#{ToByte(R):X2}{ToByte(G):X2}{ToByte(B):X2}{ToByte(A):X2}";

    /// <summary>
    /// The cast cuts off the fraction, so adding 0.5 rounds to the nearest: 0.5 gives 127.5 + 0.5 =
    /// 128.
    /// </summary>
    static uint ToByte(float part) => (uint)(Maths.Clamp01(part) * 255 + 0.5f);
}

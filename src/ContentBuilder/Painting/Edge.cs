using System.Runtime.Intrinsics;

namespace Nookery.ContentBuilder;

/// <summary>One side of a triangle in whole fractions of a pixel, so that two neighbours never share a sample and never miss one.</summary>
readonly struct Edge
{
    const int Steps = 256;
    const float Furthest = 1 << 21;

    // Four samples to a pixel on a slanted grid, as graphics cards place them.
    static readonly Vector256<long> SampleX = Vector256.Create(-32L, 96, -96, 32);
    static readonly Vector256<long> SampleY = Vector256.Create(-96L, -32, 32, 96);

    readonly long perX;
    readonly long perY;
    readonly long atFirstPixel;
    readonly long reach;
    readonly Vector256<long> samples;

    public Edge(Vector3 from, Vector3 to)
    {
        var (x, y) = (Snap(from.X), Snap(from.Y));
        var (a, b) = (y - Snap(to.Y), Snap(to.X) - x);
        var ownsItsLine = a > 0 || (a == 0 && b > 0);

        perX = a * Steps;
        perY = b * Steps;
        atFirstPixel = a * (Steps / 2 - x) + b * (Steps / 2 - y);
        reach = (Math.Abs(a) + Math.Abs(b)) * Steps / 2;
        samples = SampleX * a + SampleY * b - Vector256.Create(ownsItsLine ? 0L : 1);
    }

    /// <summary>Twice the area on the scale of <see cref="At"/>; positive for corners that run clockwise in the picture.</summary>
    public static long Area(Vector3 a, Vector3 b, Vector3 c) =>
        (Snap(b.X) - Snap(a.X)) * (Snap(c.Y) - Snap(a.Y)) - (Snap(b.Y) - Snap(a.Y)) * (Snap(c.X) - Snap(a.X));

    /// <summary>Grows with the distance of a pixel's middle from the edge, and is negative outside.</summary>
    public long At(int x, int y) => atFirstPixel + perX * x + perY * y;

    /// <summary>The same for the pixel's four samples.</summary>
    public Vector256<long> Samples(long middle) => samples + Vector256.Create(middle);

    /// <summary>Shortens a run of pixels to those that may have a sample inside.</summary>
    public void Narrow(int y, ref int left, ref int right)
    {
        var start = At(0, y) + reach;
        if (perX > 0)
            left = (int)Math.Clamp(-start / perX, left, int.MaxValue);
        else if (perX < 0)
            right = (int)Math.Clamp(start / -perX + 1, int.MinValue, right);
    }

    static long Snap(float pixels) => (long)MathF.Round(Math.Clamp(pixels, -Furthest, Furthest) * Steps);
}

/*
 * Rasterizes triangles into a band of rows held as four colours and four depths per pixel. Load
 * unpacks the band, Fill is called for each triangle in painting order, and Store averages the
 * samples back into the pixels. Fill finds the covered samples with three edges, lets TestDepth
 * strike out hidden ones, works out one colour at the pixel's middle and passes it to Blend. An
 * instance serves one band at a time and is loaded anew for the next.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Nookery.ContentBuilder;

/// <summary>A few rows of a picture at four samples to a pixel. A colour is worked out once for all four.</summary>
sealed class Strip(uint[] pixels, int width)
{
    public const int Height = 8;

    const int Samples = 4;

    /// <summary>
    /// The same places as in Edge, in pixels instead of 256ths: -32 there is -1/8 here. Order and
    /// values must agree, or depths would belong to other samples than the cover does.
    /// </summary>
    static readonly Vector128<float> SampleX = Vector128.Create(-1f, 3, -3, 1) / 8;
    static readonly Vector128<float> SampleY = Vector128.Create(-3f, -1, 1, 3) / 8;

    readonly Vector4[] colours = new Vector4[width * Height * Samples];
    readonly Vector128<float>[] depths = new Vector128<float>[width * Height];
    int top;
    int bottom;
    /// <summary>
    /// Null after Load, so the first triangle that uses depth clears what the band before left
    /// behind.
    /// </summary>
    int? pass;

    public void Load(int firstRow)
    {
        (top, bottom, pass) = (firstRow, Math.Min(firstRow + Height, pixels.Length / width), null);
        for (var i = 0; i < (bottom - top) * width; i++)
            colours.AsSpan(i * Samples, Samples).Fill(Brush.Unpack(pixels[top * width + i]));
    }

    public void Store()
    {
        for (var i = 0; i < (bottom - top) * width; i++)
        {
            var first = i * Samples;
            pixels[top * width + i] = Brush.Pack((colours[first] + colours[first + 1] + colours[first + 2] + colours[first + 3]) / Samples);
        }
    }

    /// <summary>The corners run clockwise.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Fill(in Corner a, in Corner b, in Corner c, Brush brush)
    {
        if (brush.Depth != DepthUse.None && pass != brush.Pass)
        {
            pass = brush.Pass;
            Array.Fill(depths, Vector128.Create(float.PositiveInfinity));
        }

        // No camera has perspective, so everything changes evenly across the picture. b and c weigh by the edges opposite them.
        var (facingA, facingB, facingC) = (new Edge(b.At, c.At), new Edge(c.At, a.At), new Edge(a.At, b.At));
        // Sheet.Add lets through only triangles with an area and turns them clockwise, so this is
        // finite and positive.
        var perArea = 1f / Edge.Area(a.At, b.At, c.At);
        // How much the weights of b and c change for one pixel to the right; a has what is left of
        // 1.
        var perX = new Vector2(facingB.At(1, 0) - facingB.At(0, 0), facingC.At(1, 0) - facingC.At(0, 0)) * perArea;
        var perY = new Vector2(facingB.At(0, 1) - facingB.At(0, 0), facingC.At(0, 1) - facingC.At(0, 0)) * perArea;
        var uvPerX = (b.Uv - a.Uv) * perX.X + (c.Uv - a.Uv) * perX.Y;
        var uvPerY = (b.Uv - a.Uv) * perY.X + (c.Uv - a.Uv) * perY.Y;
        var taps = brush.TapsFor(uvPerX, uvPerY);
        var rise = new Vector2(b.At.Z - a.At.Z, c.At.Z - a.At.Z);
        // Holds a's depth plus each sample's offset from the middle. Adding the slope at a pixel's
        // weights then gives all four depths at once.
        var sampleDepths = SampleX * Vector2.Dot(rise, perX) + SampleY * Vector2.Dot(rise, perY) + Vector128.Create(a.At.Z);
        var look = brush.Look;
        var isPlain = look is { Grey: 0, Ghost: 0, Additive: false };

        var clip = brush.Clip;
        // Bounds are cut to both the clip and this band, as the triangle may also be listed in
        // others. If nothing is left, the loops do not run.
        var min = Vector3.Max(Vector3.Min(a.At, Vector3.Min(b.At, c.At)), new(clip.Left, Math.Max(top, clip.Top), 0));
        var max = Vector3.Min(Vector3.Max(a.At, Vector3.Max(b.At, c.At)), new(clip.Right - 1, Math.Min(bottom, clip.Bottom) - 1, 0));
        for (var y = (int)min.Y; y <= max.Y; y++)
        {
            // Floor matters left of the picture: a furthest x of -0.5 gives -1 and an empty row,
            // where a plain cast would give pixel 0.
            var (left, right) = ((int)min.X, (int)MathF.Floor(max.X) + 1);
            facingA.Narrow(y, ref left, ref right);
            facingB.Narrow(y, ref left, ref right);
            facingC.Narrow(y, ref left, ref right);
            for (var x = left; x < right; x++)
            {
                var (u, v, w) = (facingA.At(x, y), facingB.At(x, y), facingC.At(x, y));
                // A set bit marks a sample outside some edge. Masks 0001, 0000 and 1000 join to
                // 1001, which leaves 0110, the samples 1 and 2.
                var covered = ~(facingA.Samples(u) | facingB.Samples(v) | facingC.Samples(w)).ExtractMostSignificantBits() & 15;
                var pixel = (y - top) * width + x;
                var weights = new Vector2(v, w) * perArea;
                // Depth is tested before any colour is worked out, so hidden pixels skip the
                // texture and the light.
                if (covered != 0 && brush.Depth != DepthUse.None)
                    covered = TestDepth(pixel, covered, sampleDepths + Vector128.Create(Vector2.Dot(rise, weights)), brush.Depth);
                if (covered == 0)
                    continue;

                // The middle of a pixel on an edge may lie outside the triangle, where its values make no sense.
                if ((u | v | w) < 0)
                {
                    // Weights of -0.1 and 0.6 become 0 and 0.6, while 0.8 and 0.4 are scaled down
                    // to about 0.67 and 0.33, which puts the point back on the triangle.
                    weights = Vector2.Max(weights, Vector2.Zero);
                    weights /= MathF.Max(1, weights.X + weights.Y);
                }

                var (toB, toC) = (weights.X, weights.Y);
                var colour = a.Colour + (b.Colour - a.Colour) * toB + (c.Colour - a.Colour) * toC;
                if (brush.Texture is not null)
                    colour *= brush.Sample(a.Uv + (b.Uv - a.Uv) * toB + (c.Uv - a.Uv) * toC, uvPerX, uvPerY, taps);
                if (brush.IsLit)
                {
                    colour = brush.Light(colour, a.World + (b.World - a.World) * toB + (c.World - a.World) * toC,
                        a.Normal + (b.Normal - a.Normal) * toB + (c.Normal - a.Normal) * toC);
                }

                Blend(pixel, covered, isPlain ? colour : look.Apply(colour), brush.Replaces);
            }
        }
    }

    /// <summary>Which of the covered samples are to be coloured.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    uint TestDepth(int pixel, uint covered, Vector128<float> depth, DepthUse use)
    {
        // Spreads the four bits over four lanes, each all ones or all zeros, to match the
        // comparisons below.
        var isCovered = Vector128.GreaterThan(Vector128.Create(covered) & Vector128.Create(1u, 2, 4, 8), Vector128<uint>.Zero).AsSingle();
        // Equal depth passes, so a solid can be coloured after its own depth was written. Depths
        // beyond -1 to 1 lie outside the camera's range and are cut sample by sample.
        var isSeen = isCovered & Vector128.LessThanOrEqual(depth, depths[pixel])
            & Vector128.LessThanOrEqual(Vector128.Abs(depth), Vector128<float>.One);
        depths[pixel] = Vector128.ConditionalSelect(isSeen, depth, depths[pixel]);

        // Returning no samples makes Fill skip the colour, so only the depth remains.
        return use == DepthUse.WriteOnly ? 0 : isSeen.ExtractMostSignificantBits();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    void Blend(int pixel, uint covered, Vector4 colour, bool replaces)
    {
        // Colours are premultiplied, so only what lies beneath is scaled. Half-clear red (0.5, 0,
        // 0, 0.5) on solid blue gives (0.5, 0, 0.5, 1).
        var kept = replaces ? 0 : 1 - colour.W;
        // The lowest bit belongs to the pixel's first sample, and the loop ends once no set bits
        // remain.
        for (var sample = pixel * Samples; covered != 0; sample++, covered >>= 1)
        {
            if ((covered & 1) != 0)
                colours[sample] = Vector4.MinNative(colour + colours[sample] * kept, Vector4.One);
        }
    }
}

/*
 * Keeps, for each texel of a square seen from the sun, the smallest depth of the triangles drawn
 * there. Cast must have run for all casters before Lit is asked, since Cast writes the depths
 * without locking, while Lit only reads them and is called from several threads during painting.
 */
namespace Nookery.ContentBuilder;

/// <summary>How near to the sun the solids of one pass come, texel by texel.</summary>
sealed class ShadowMap
{
    const int Size = Sun.ShadowMapSize;

    readonly float[] depths = new float[Size * Size];
    readonly Matrix4x4 toMap;
    readonly float spacing;
    readonly float bias;

    public ShadowMap(Vector3 centre, float radius)
    {
        toMap = Sun.ViewOf(centre, radius) * Matrix4x4.CreateTranslation(1, 1, 0) * Matrix4x4.CreateScale(Size / 2, Size / 2, 1);
        // Turns a distance in the world into texels, so that the softness of a shadow does not
        // depend on the radius. The radius must be above zero.
        spacing = Sun.ShadowSpacing * Size / (2 * radius);
        bias = Sun.ShadowBias / (2 * radius);
        // A texel that nothing is cast on stays infinitely far, and so counts as lit.
        Array.Fill(depths, float.PositiveInfinity);
    }

    public void Cast(Vector3 a, Vector3 b, Vector3 c)
    {
        (a, b, c) = (Vector3.Transform(a, toMap), Vector3.Transform(b, toMap), Vector3.Transform(c, toMap));

        // Solids are closed, so the sides that face the sun are enough.
        var area = Edge.Area(a, c, b);
        if (area <= 0)
            return;

        // Each edge lies opposite the corner it is named for. The three values at a point add up
        // to the area, so divided by it they are the corners' weights.
        var (facingA, facingB, facingC) = (new Edge(c, b), new Edge(a, c), new Edge(b, a));
        var min = Vector3.Max(Vector3.Min(a, Vector3.Min(b, c)), Vector3.Zero);
        var max = Vector3.Min(Vector3.Max(a, Vector3.Max(b, c)), new(Size - 1));
        for (var y = (int)min.Y; y <= max.Y; y++)
        {
            var (left, right) = ((int)min.X, (int)max.X + 1);
            facingA.Narrow(y, ref left, ref right);
            facingB.Narrow(y, ref left, ref right);
            facingC.Narrow(y, ref left, ref right);
            for (var x = left; x < right; x++)
            {
                var (u, v, w) = (facingA.At(x, y), facingB.At(x, y), facingC.At(x, y));
                // The combined number is negative as soon as one of the three is, so a single test
                // covers all edges.
                if ((u | v | w) >= 0)
                    depths[y * Size + x] = MathF.Min(depths[y * Size + x], (u * a.Z + v * b.Z + w * c.Z) / area);
            }
        }
    }

    /// <summary>The share of the sun's light that reaches a point of a surface.</summary>
    public float Lit(Vector3 point, Vector3 normal)
    {
        const int Taps = 2 * Sun.ShadowTaps + 1;

        // Lifting the point off its surface, together with the bias, keeps the surface from
        // shadowing itself.
        var at = Vector3.Transform(point + normal * Sun.ShadowLift, toMap);
        var lit = 0;
        for (var row = -Sun.ShadowTaps; row <= Sun.ShadowTaps; row++)
        {
            var start = Texel(at.Y + row * spacing) * Size;
            for (var column = -Sun.ShadowTaps; column <= Sun.ShadowTaps; column++)
                lit += at.Z - bias <= depths[start + Texel(at.X + column * spacing)] ? 1 : 0;
        }

        return lit / (float)(Taps * Taps);
    }

    static int Texel(float at) => Math.Clamp((int)at, 0, Size - 1);
}

namespace Nookery.Engine;

/// <summary>The one soft light of solid rooms: every painter takes its numbers from here, so that all draw the same picture.</summary>
public static class Sun
{
    /// <summary>Texels along each side of the shadow map.</summary>
    public const int ShadowMapSize = 2048;

    /// <summary>A shadow is the mean of 5 × 5 samples: this many to each side of the middle one.</summary>
    public const int ShadowTaps = 2;

    /// <summary>World units between two samples of a shadow; it sets how soft the edge is.</summary>
    public const float ShadowSpacing = 0.02f;

    /// <summary>A point is lifted this far along its normal before it is looked up, so that no surface shades itself.</summary>
    public const float ShadowLift = 0.06f;

    /// <summary>World units by which something must be nearer to the sun than a point to shade it.</summary>
    public const float ShadowBias = 0.02f;

    /// <summary>From a surface towards the sun: up, left, and on the viewer's side.</summary>
    public static readonly Vector3 Direction = Vector3.Normalize(new(-0.46f, 0.85f, -0.66f));

    public static readonly Vector3 Light = new(0.36f, 0.34f, 0.27f);
    public static readonly Vector3 AmbientAbove = new(0.76f, 0.76f, 0.81f);
    public static readonly Vector3 AmbientBelow = new(0.80f, 0.70f, 0.63f);

    /// <summary>What a surface's colour is multiplied by. <paramref name="lit"/> runs from 0 in full shadow to 1.</summary>
    public static Vector3 Shade(Vector3 normal, float lit) =>
        Vector3.Lerp(AmbientBelow, AmbientAbove, normal.Y * 0.5f + 0.5f) + Light * (MathF.Max(Vector3.Dot(normal, Direction), 0) * lit);

    /// <summary>Whether a command casts a shadow: opaque solids do, unless they are clipped to a part of a canvas.</summary>
    public static bool IsBlockedBy(in DrawCommand command) =>
        command is { Mesh: not null, Clip: null } && IsOpaque(command);

    /// <summary>Of a run of meshes, the opaque ones are painted first; of the others only the nearest surface shows.</summary>
    public static bool IsOpaque(in DrawCommand command) => command is { Tint.A: >= 1, Look: { Ghost: <= 0, Additive: false } };

    /// <summary>Turns world points into the sun's view of a ball: x and y from -1 to 1, z from 0 (nearest to the sun) to 1.</summary>
    public static Matrix4x4 ViewOf(Vector3 centre, float radius) =>
        Matrix4x4.CreateLookToLeftHanded(centre + Direction * radius, -Direction, Vector3.UnitY)
        * Matrix4x4.CreateOrthographicLeftHanded(2 * radius, 2 * radius, 0, 2 * radius);
}

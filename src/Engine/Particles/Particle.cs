using System.Runtime.CompilerServices;

namespace Nookery.Engine;

/// <summary>One live particle. It moves in the plane that faces the camera, around the point in the world where it was born.</summary>
struct Particle
{
    public const int TrailPoints = 6;

    public Vector3 Origin;
    public Vector2 Offset;
    public Vector2 Velocity;
    public Vector2 Size;
    public float Age;
    public float Life;
    public float Angle;
    public float Spin;
    public float Tumble;
    public float Phase;
    public Color Color;
    public Sprite? Sprite;

    /// <summary>Earlier offsets, the youngest first.</summary>
    public PastOffsets Past;
    public float SincePast;

    [InlineArray(TrailPoints)]
    public struct PastOffsets
    {
        Vector2 first;
    }
}

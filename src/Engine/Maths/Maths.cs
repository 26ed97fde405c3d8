namespace Nookery.Engine;

/// <summary>The small sums that games do all day. Angles are in degrees.</summary>
public static class Maths
{
    public const float PixelsPerUnit = 100;
    public const float ToRadians = MathF.PI / 180;
    public const float ToDegrees = 180 / MathF.PI;

    public static float Clamp01(float value) => Math.Clamp(value, 0, 1);

    /// <summary>Never fails: where the limits cross, the lower one wins.</summary>
    public static float Clamp(float value, float min, float max) => MathF.Max(min, MathF.Min(max, value));

    public static float Lerp(float a, float b, float t) => a + (b - a) * Clamp01(t);

    public static float InverseLerp(float a, float b, float value) => a == b ? 0 : Clamp01((value - a) / (b - a));

    public static bool Near(float a, float b, float tolerance = 1e-5f) => MathF.Abs(a - b) <= tolerance;

    /// <summary>The value brought into 0 to <paramref name="length"/>, also from below.</summary>
    public static float Wrap(float value, float length) => value - MathF.Floor(value / length) * length;

    /// <summary>The shortest turn from one angle to another, from -180 to 180.</summary>
    public static float TurnBetween(float from, float to) => Wrap(to - from + 180, 360) - 180;

    public static float MoveTowards(float value, float target, float step) => value + Clamp(target - value, -step, step);

    /// <summary>One step of a critically damped spring that takes about <paramref name="seconds"/> to arrive.</summary>
    public static Vector3 Follow(Vector3 value, Vector3 target, ref Vector3 velocity, float seconds, float delta)
    {
        var stiffness = 2 / MathF.Max(seconds, 1e-4f);
        var decay = MathF.Exp(-stiffness * delta);
        var offset = value - target;
        var push = (velocity + offset * stiffness) * delta;
        velocity = (velocity - push * stiffness) * decay;
        return target + (offset + push) * decay;
    }

    public static float Follow(float value, float target, ref float velocity, float seconds, float delta)
    {
        var speed = new Vector3(velocity);
        var next = Follow(new Vector3(value), new Vector3(target), ref speed, seconds, delta);
        velocity = speed.X;
        return next.X;
    }

    /// <summary>A turn about z, then x, then y.</summary>
    public static Quaternion Euler(Vector3 angles) =>
        Quaternion.CreateFromYawPitchRoll(angles.Y * ToRadians, angles.X * ToRadians, angles.Z * ToRadians);

    public static Quaternion Euler(float x, float y, float z) => Euler(new Vector3(x, y, z));

    /// <summary>The angles of a turn, each from -180 to 180.</summary>
    public static Vector3 ToEuler(this Quaternion turn)
    {
        var m = Matrix4x4.CreateFromQuaternion(turn);
        var pitch = MathF.Asin(Clamp(-m.M32, -1, 1));
        return ToDegrees * (MathF.Abs(m.M32) < 0.99999f
            ? new Vector3(pitch, MathF.Atan2(m.M31, m.M33), MathF.Atan2(m.M12, m.M22))
            : new Vector3(pitch, MathF.Atan2(-m.M13, m.M11), 0));
    }

    /// <summary>The vector with length 1, or zero where it has no direction.</summary>
    public static Vector3 Unit(this Vector3 v) => v.LengthSquared() > 1e-12f ? Vector3.Normalize(v) : Vector3.Zero;

    public static Vector2 Unit(this Vector2 v) => v.WithZ(0).Unit().XY();

    public static Vector2 XY(this Vector3 v) => new(v.X, v.Y);

    public static Vector3 WithZ(this Vector2 v, float z) => new(v, z);

    public static Vector3 WithY(this Vector3 v, float y) => v with { Y = y };

    public static Vector3 WithZ(this Vector3 v, float z) => v with { Z = z };
}

namespace Nookery.Engine;

/// <summary>A smooth line through authored points, written as pairs of time and value: "0 0, 0.6 1.1, 1 1".</summary>
public sealed class Curve(params Vector2[] keys)
{
    public static Curve Parse(string text)
    {
        var keys = text.Split(',').Select(Values.Parse<Vector2>).ToArray();
        if (keys.Length < 2 || keys.Zip(keys.Skip(1)).Any(pair => pair.First.X >= pair.Second.X))
            throw new FormatException("expected two or more pairs of time and value, rising in time, such as \"0 0, 1 1\"");
        return new(keys);
    }

    public float Evaluate(float time)
    {
        if (time <= keys[0].X)
            return keys[0].Y;
        if (time >= keys[^1].X)
            return keys[^1].Y;

        var next = 1;
        while (keys[next].X < time)
            next++;

        Vector2 a = keys[next - 1], b = keys[next];
        float span = b.X - a.X, t = (time - a.X) / span, u = 1 - t;
        return u * u * (a.Y * (1 + 2 * t) + Slope(next - 1) * span * t) + t * t * (b.Y * (1 + 2 * u) - Slope(next) * span * u);
    }

    float Slope(int index)
    {
        Vector2 before = keys[Math.Max(index - 1, 0)], key = keys[index], after = keys[Math.Min(index + 1, keys.Length - 1)];

        // Level at a peak or a plateau, so that the line never goes beyond what was authored.
        var isInner = index > 0 && index < keys.Length - 1;
        return isInner && (key.Y - before.Y) * (after.Y - key.Y) <= 0 ? 0 : (after.Y - before.Y) / (after.X - before.X);
    }
}

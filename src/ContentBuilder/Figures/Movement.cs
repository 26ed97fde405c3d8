namespace Nookery.ContentBuilder;

/// <summary>What one line of a clip does to one value of one bone, in the drawing's terms: y down, degrees clockwise.</summary>
/// <param name="Corners">The times at which the value may jump or change its course.</param>
sealed record Movement(int Bone, BoneChannel Channel, Func<float, float> ValueAt, float[] Corners)
{
    const float SamplesPerSecond = 120;
    const float Instant = 0.0002f;

    /// <summary>Joins the movements of one value: distances and angles add up, factors multiply, the last look wins.</summary>
    /// <param name="factor">Turns the joined value into the engine's terms.</param>
    public static BoneCurve Bake(IReadOnlyList<Movement> movements, float length, float factor)
    {
        var (bone, channel, _, _) = movements[0];
        var isFactor = channel is BoneChannel.ScaleX or BoneChannel.ScaleY or BoneChannel.Alpha;
        float Joined(float time) => factor * movements
            .Select(movement => movement.ValueAt(time))
            .Aggregate((a, b) => channel == BoneChannel.Look ? b : isFactor ? a * b : a + b);

        var points = Enumerable.Range(0, (int)(length * SamplesPerSecond) + 1)
            .Select(sample => sample / SamplesPerSecond)
            .Concat(movements.SelectMany(movement => movement.Corners).SelectMany(time => new[] { time - Instant, time }))
            .Append(length)
            .Where(time => time >= 0 && time <= length)
            .Distinct()
            .Order()
            .Select(time => new Vector2(time, Joined(time)))
            .ToList();

        return new BoneCurve(bone, channel, channel == BoneChannel.Look ? Changes(points) : Thinned(points, isFactor ? 0.0005f : 0.02f));
    }

    static Vector2[] Changes(List<Vector2> points) => [.. points.Where((point, i) => i == 0 || point.Y != points[i - 1].Y)];

    /// <summary>Drops the points that a straight line between their neighbours would pass closely enough.</summary>
    static Vector2[] Thinned(List<Vector2> points, float tolerance)
    {
        List<Vector2> kept = [points[0]];
        var (lowest, highest) = (float.MinValue, float.MaxValue);
        for (var i = 1; i < points.Count; i++)
        {
            var way = points[i] - kept[^1];
            if (way.Y / way.X < lowest || way.Y / way.X > highest)
            {
                kept.Add(points[i - 1]);
                way = points[i] - kept[^1];
                (lowest, highest) = (float.MinValue, float.MaxValue);
            }

            lowest = Math.Max(lowest, (way.Y - tolerance) / way.X);
            highest = Math.Min(highest, (way.Y + tolerance) / way.X);
        }

        return points.Count > 1 ? [.. kept, points[^1]] : [.. kept];
    }
}

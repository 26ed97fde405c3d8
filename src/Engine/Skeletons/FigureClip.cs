namespace Nookery.Engine;

/// <summary>One named movement of a figure: curves over time for some of its bones, and the events that it raises on the way.</summary>
public sealed record FigureClip(string Name, float Length, BoneCurve[] Curves, FigureEvent[] Events)
{
    /// <summary>The clip without any movement, which a track plays to let go of its bones.</summary>
    public static FigureClip Rest { get; } = new("", 0, [], []);

    /// <summary>Overwrites the values that this clip has curves for and leaves the others as they are.</summary>
    internal void WriteTo(Span<float> pose, float time)
    {
        foreach (var curve in Curves)
            pose[Pose.IndexOf(curve.Bone, curve.Channel)] = curve.ValueAt(time);
    }
}

/// <summary>A named moment inside a clip.</summary>
public readonly record struct FigureEvent(string Name, float Time);

/// <summary>One value of one bone over time, as points (time, value) joined by straight lines, eases worked in.</summary>
public sealed record BoneCurve(int Bone, BoneChannel Channel, Vector2[] Points)
{
    public float ValueAt(float time)
    {
        var low = 0;
        var high = Points.Length;
        while (high - low > 1)
        {
            var middle = (low + high) / 2;
            if (Points[middle].X <= time)
                low = middle;
            else
                high = middle;
        }

        var before = Points[low];
        if (high == Points.Length || time <= before.X || Channel == BoneChannel.Look)
            return before.Y;

        var after = Points[high];
        return float.Lerp(before.Y, after.Y, (time - before.X) / (after.X - before.X));
    }
}

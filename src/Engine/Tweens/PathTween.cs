/*
 * Turns the route into a table of points with their running distance, then looks up the eased
 * distance in it at each step, so that legs of unequal length pass at one pace. Begin fills the
 * table that Show reads. With a speed given, Begin runs in the constructor and again at the real
 * start, measuring anew from where the object then stands.
 */
namespace Nookery.Engine;

/// <summary>Carries an object from where it stands through points, at an even pace along straight lines or a Catmull-Rom curve.</summary>
sealed class PathTween : Tween
{
    const int SamplesPerLeg = 10;

    readonly SceneObject obj;
    readonly Vector3[] points;
    readonly float? speed;
    readonly bool curved;
    readonly bool local;
    readonly List<(Vector3 Point, float Distance)> samples = [];

    public PathTween(SceneObject obj, IEnumerable<Vector3> points, float seconds, float? speed, bool curved, bool local)
        : base(obj, seconds)
    {
        this.obj = obj;
        this.points = [.. points];
        this.speed = speed;
        this.curved = curved;
        this.local = local;

        // A sequence needs the length before the tween begins.
        if (speed is not null)
            Begin();
    }

    Vector3 Place
    {
        get => local ? obj.LocalPosition : obj.Position;
        set
        {
            if (local)
                obj.LocalPosition = value;
            else
                obj.Position = value;
        }
    }

    private protected override void Begin()
    {
        // A first point within 0.0001 of the object replaces its place as the start.
        Vector3[] stops = points.Length > 0 && Vector3.Distance(points[0], Place) < 1e-4f ? points : [Place, .. points];
        samples.Clear();
        samples.Add((stops[0], 0));

        for (var leg = 0; leg < stops.Length - 1; leg++)
        {
            for (var i = 1; curved && i < SamplesPerLeg; i++)
                AddSample(OnCurve(stops, leg, (float)i / SamplesPerLeg));

            AddSample(stops[leg + 1]);
        }

        // In a sequence the length stays as first measured, since later steps are already timed by
        // it. 10 units at pace 4 take 2.5 seconds.
        if (speed is { } pace && Parent is null)
            Seconds = pace > 0 ? samples[^1].Distance / pace : 0;
    }

    private protected override void Show(float share, bool quietly)
    {
        var distance = Math.Max(0, Shape(share)) * samples[^1].Distance;

        for (var i = 1; i < samples.Count; i++)
        {
            var (from, to) = (samples[i - 1], samples[i]);
            // Strictly less, so legs of no length are skipped and the division below is never by
            // zero.
            if (distance < to.Distance)
            {
                Place = Vector3.Lerp(from.Point, to.Point, (distance - from.Distance) / (to.Distance - from.Distance));
                return;
            }
        }

        // An ease that overshoots 1 stops here, at the last point.
        Place = samples[^1].Point;
    }

    void AddSample(Vector3 point) => samples.Add((point, samples[^1].Distance + Vector3.Distance(samples[^1].Point, point)));

    static Vector3 OnCurve(Vector3[] stops, int leg, float t)
    {
        var (from, to) = (stops[leg], stops[leg + 1]);
        // A missing neighbour is mirrored, so a lone leg comes out straight.
        var before = leg > 0 ? stops[leg - 1] : 2 * from - to;
        var after = leg + 2 < stops.Length ? stops[leg + 2] : 2 * to - from;

        var square = 2 * before - 5 * from + 4 * to - after;
        var cube = 3 * (from - to) + after - before;
        return from + 0.5f * t * (to - before + t * (square + t * cube));
    }
}

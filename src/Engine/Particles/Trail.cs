using System.Runtime.InteropServices;

namespace Nookery.Engine;

/// <summary>A tail that tapers and fades along the way that its object has just come.</summary>
public sealed class Trail : Renderer
{
    public float seconds = 0.3f;

    /// <summary>At the head, in units.</summary>
    public float width = 0.3f;
    public Sprite? sprite;
    public bool realTime;

    readonly List<(Vector3 Position, double Time)> marks = new(64);
    readonly List<Ribbon.Knot> knots = new(64);

    double Now => realTime ? Time.Real : Time.Now;

    protected override void OnLateFrame()
    {
        while (marks.Count > 0 && Now - marks[0].Time > seconds)
            marks.RemoveAt(0);

        if (marks.Count == 0 || marks[^1].Position != Object.Position)
            marks.Add((Object.Position, Now));
    }

    protected override void OnDisabled() => Clear();

    /// <summary>Forgets the way so far: for an object that is put somewhere else.</summary>
    public void Clear() => marks.Clear();

    public override void Draw(DrawList list)
    {
        var unit = Ribbon.UnitAt(Object);
        knots.Clear();

        foreach (var (position, time) in marks)
        {
            var freshness = Maths.InverseLerp(seconds, 0, (float)(Now - time));
            knots.Add(new(position, width * unit * freshness, Color.White.WithAlpha(freshness)));
        }

        Ribbon.Draw(list, CollectionsMarshal.AsSpan(knots), sprite, color, material.Look);
    }
}

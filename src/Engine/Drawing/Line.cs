using System.Runtime.InteropServices;

namespace Nookery.Engine;

/// <summary>A line through points or objects: a string, a cable, a fishing line.</summary>
public sealed class Line : Renderer
{
    /// <summary>Around the object, or in the world when <see cref="inWorld"/> is set.</summary>
    public List<Vector3> points = [];
    public bool inWorld;

    /// <summary>Objects that the line runs through after its points, wherever they move.</summary>
    public List<SceneObject> through = [];

    /// <summary>In units; the line tapers to the width at its end where one is given.</summary>
    public float width = 0.06f;
    public float? endWidth;

    public Sprite? sprite;

    readonly List<Ribbon.Knot> knots = [];

    public override void Draw(DrawList list)
    {
        knots.Clear();

        foreach (var point in points)
            knots.Add(new(inWorld ? point : Object.ToWorldPoint(point), 0, Color.White));

        foreach (var obj in through)
        {
            if (obj.Exists())
                knots.Add(new(obj.Position, 0, Color.White));
        }

        var unit = Ribbon.UnitAt(Object);
        for (var i = 0; i < knots.Count; i++)
            knots[i] = knots[i] with { Width = unit * Maths.Lerp(width, endWidth ?? width, i / Math.Max(1f, knots.Count - 1)) };

        Ribbon.Draw(list, CollectionsMarshal.AsSpan(knots), sprite, color, material.Look);
    }
}

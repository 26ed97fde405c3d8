namespace Nookery.Engine;

/// <summary>Cuts everything below its object off at the object's upright rectangle, for the eye and for touches.</summary>
public class Clipper : Component, ICanvasPart
{
    /// <summary>How far beyond the rectangle the cut lies, to the sides and above and below.</summary>
    public Vector2 margin;

    internal Rect WorldArea
    {
        get
        {
            var area = Object.Rect!.Area;
            return Bounds.Of(Rect.Around(area.Center, area.Size + 2 * margin)).Transformed(Object.ToWorld).Flat;
        }
    }

    internal static Clipper? On(SceneObject obj) => obj.Get<Clipper>() is { Enabled: true } clipper ? clipper : null;

    /// <summary>Makes sure that a viewport clips and that its view can be grabbed between the things that it shows.</summary>
    internal static void MakeWindow(SceneObject viewport, SceneObject view)
    {
        viewport.GetOrAdd<Clipper>();
        if (view.Get<Graphic>() is null && viewport.Get<Graphic>() is null)
            view.Add<Image>().color = Color.Clear;
    }
}

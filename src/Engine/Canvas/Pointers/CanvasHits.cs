/*
 * The search runs from the last canvas, child and component to the first, and the first hit ends
 * it. TopmostAt checks what lies above a canvas, and Search recurses from the canvas's object
 * downwards, trying children before the object's own graphics. Nothing is kept between calls.
 */
namespace Nookery.Engine;

/// <summary>Finds the graphic at a point of the screen by walking the canvases against the order in which they are drawn.</summary>
static class CanvasHits
{
    public static Graphic? TopmostAt(Vector2 screenPoint)
    {
        var canvases = Canvas.InOrder();
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            var top = canvases[i].Object;
            if (canvases[i].FittedCamera is { IsRunning: true } && IsInReach(top.Parent) &&
                Search(top, Canvas.ScreenToWorld(top, screenPoint)) is { } hit)
            {
                return hit;
            }
        }

        return null;
    }

    /// <summary>
    /// Search begins at the canvas's own object, so a closed group or zero scale further up would
    /// go unnoticed without this climb.
    /// </summary>
    static bool IsInReach(SceneObject? obj) => obj is null || (LetsTouchesIn(obj) && IsInReach(obj.Parent));

    static bool LetsTouchesIn(SceneObject obj) => obj.LocalScale is { X: not 0, Y: not 0 } && Group.On(obj) is not { takesTouches: false };

    static Graphic? Search(SceneObject obj, Vector3 point)
    {
        if (!LetsTouchesIn(obj))
            return null;

        // Clipping bars only the children; the object's own graphics are still tried below.
        var isCutOff = Clipper.On(obj) is { } clipper && !clipper.WorldArea.Contains(point.XY());
        for (var i = obj.Children.Count - 1; i >= 0 && !isCutOff; i--)
        {
            // A child with a Canvas is left to the loop over canvases in TopmostAt.
            if (obj.Children[i] is { IsActive: true } child && child.Get<Canvas>() is null && Search(child, point) is { } hit)
                return hit;
        }

        for (var i = obj.Components.Count - 1; i >= 0; i--)
        {
            if (obj.Components[i] is Graphic { IsRunning: true, takesTouches: true } graphic &&
                graphic.Rect.Area.Contains(obj.ToLocalPoint(point).XY()))
            {
                return graphic;
            }
        }

        return null;
    }
}

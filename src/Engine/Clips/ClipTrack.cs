/*
 * Gathers the keys that are set for one object into rows of aspect, keys and whether they count
 * from the rest pose. ClipPose binds each row to a channel, and MotionClip takes its length from
 * the rows' last keys. Check walks the same rows and reports widths that do not suit their aspect.
 */
namespace Nookery.Engine;

/// <summary>The keys that a clip has for one object.</summary>
public sealed class ClipTrack : IChecked
{
    /// <summary>None is the object of the player.</summary>
    public SceneObject? part;

    /// <summary>The local position; the anchored one for a canvas part.</summary>
    public Keyframes? position;
    public Keyframes? rotation;
    public Keyframes? scale;

    /// <summary>The same three, counted from the pose in which the part was authored.</summary>
    public Keyframes? move;
    public Keyframes? turn;
    /// <summary>
    /// Multiplies the authored scale instead of adding to it: a key of 1.5 on a rest scale of 2
    /// shows 3.
    /// </summary>
    public Keyframes? grow;

    public Keyframes? color;
    public Keyframes? opacity;
    /// <summary>
    /// Jumps at each key without easing or blending; above 0 is on.
    /// </summary>
    public Keyframes? active;
    public Keyframes? size;

    /// <summary>
    /// Twins such as position and move share one channel and are written in this order, so the
    /// relative one wins where both are set.
    /// </summary>
    internal IEnumerable<(ClipAspect Aspect, Keyframes Keys, bool IsRelative)> Keyed => new (ClipAspect, Keyframes? Keys, bool)[]
    {
        (ClipAspect.Position, position, false),
        (ClipAspect.Position, move, true),
        (ClipAspect.Rotation, rotation, false),
        (ClipAspect.Rotation, turn, true),
        (ClipAspect.Scale, scale, false),
        (ClipAspect.Scale, grow, true),
        (ClipAspect.Color, color, false),
        (ClipAspect.Opacity, opacity, false),
        (ClipAspect.Active, active, false),
        (ClipAspect.Size, size, false),
    }.Where(row => row.Keys is not null)!;

    public IEnumerable<string> Check()
    {
        foreach (var (aspect, keys, _) in Keyed)
        {
            // A lone number passes for scale because Keyframes spreads it over all components:
            // "1.2" scales every axis alike.
            var expected = (aspect, keys.Width) switch
            {
                (ClipAspect.Position, not (2 or 3)) => "x y or x y z in the keys of a position",
                (ClipAspect.Rotation, not (1 or 3)) => "one angle or three in the keys of a rotation",
                (ClipAspect.Scale, 4) => "up to three numbers in the keys of a scale",
                (ClipAspect.Color, not 4) => "colours in the keys of color",
                (ClipAspect.Opacity or ClipAspect.Active, not 1) => "one value in each key of opacity and active",
                (ClipAspect.Size, > 2) => "width and height in the keys of size",
                (ClipAspect.Size, _) when part is { Rect: null } => "a canvas part for the keys of size",
                _ => null,
            };

            if (expected is not null)
                yield return $"expected {expected}";
        }
    }
}

namespace Nookery.Engine;

/// <summary>One named group of a figure's drawing: a bone that clips move and, at once, a slot that can fade or change its look.</summary>
/// <param name="Parent">Index of the bone that carries this one, always a lower one; -1 for the root.</param>
/// <param name="Offset">From the parent's pivot to this one's, in drawing pixels, y up.</param>
/// <param name="IsLook">Whether it is one of its parent's looks, of which one at a time shows.</param>
/// <param name="Reach">From the pivot to the far end of what the bone carries: the line along which it bends.</param>
public sealed record FigureBone(string Name, int Parent, Vector2 Offset, bool IsLook, Vector2 Reach);

/// <summary>The values that make up one bone's pose, in the order in which a pose stores them.</summary>
public enum BoneChannel : byte
{
    X,
    Y,
    Turn,
    Bend,
    ScaleX,
    ScaleY,
    Alpha,

    /// <summary>The index of the child bone that is shown as the look, or -1 for none.</summary>
    Look,
}

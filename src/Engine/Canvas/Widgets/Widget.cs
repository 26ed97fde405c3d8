namespace Nookery.Engine;

/// <summary>Something on a canvas that the player works by pressing it, with the looks of being pressed and of being out of use.</summary>
public abstract class Widget : Component, ICanvasPart, IPressTarget
{
    const float SecondsToRise = 0.09f;

    public bool interactable = true;

    /// <summary>The part that sinks onto its dark edge while it is pressed. Labels and icons are its children.</summary>
    public CanvasRect? face;

    /// <summary>How many pixels the face sinks.</summary>
    public float sink = 10;

    /// <summary>The face's scale while it is pressed, for widgets without an edge.</summary>
    public float pressedScale = 1;

    /// <summary>How grey everything at and below the widget turns while it is not interactable.</summary>
    public float disabledGrey = 0.85f;

    PointerEvent? holder;
    float depth;

    /// <summary>Whether it answers the player: it is interactable, and so is every <see cref="Group"/> above it.</summary>
    public bool IsUsable => interactable && Group.AllowsUse(Object);

    /// <summary>A pointer went down on it and is still over it.</summary>
    public bool IsPressed => holder is { IsDown: true, Over: { } over } && interactable && over.Exists() && over.IsWithin(Object);

    protected override void OnFrame()
    {
        // It goes down at once and rises slowly, so that the shortest tap is seen.
        SetDepth(IsPressed ? 1 : Math.Max(0, depth - Time.RealDelta / SecondsToRise));
    }

    protected override void OnDisabled()
    {
        holder = null;
        SetDepth(0);
    }

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        if (!IsUsable)
            return;

        holder = pointer;
        SetDepth(1);
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        if (holder == pointer)
            holder = null;
    }

    void SetDepth(float value)
    {
        if (value == depth)
            return;

        // Only the difference is applied, so the game may move or scale the face at the same time.
        if (face.Exists())
        {
            face.position -= Vector2.UnitY * (value - depth) * sink;
            face.Object.LocalScale *= float.Lerp(1, pressedScale, value) / float.Lerp(1, pressedScale, depth);
        }

        depth = value;
    }
}

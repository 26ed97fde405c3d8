namespace Nookery.Game;

/// <summary>Joins a cover to the brush that wipes it: follows the finger that holds the brush and erases its strokes.</summary>
public sealed class ScratchCard : Component
{
    public Cover cover;
    public Brush brush;

    /// <summary>The brush moves only while this is set.</summary>
    public bool InputEnabled = true;

    Level? level;
    bool isHeld;
    long lastFrame = -1;

    protected override void OnFrame()
    {
        if (isHeld)
            Work();
    }

    protected override void OnDestroyed() => Unsubscribe();

    public void Init()
    {
        Unsubscribe();
        level = Object.GetInParents<Level>();
        brush.Init(this);
        brush.OnScratch += cover.PointAtScreen;
        brush.OnScratchLine += cover.WipeStroke;
        brush.OnScratchHole += cover.WipeHole;
        InteractHandler.OnMouseDown += Press;
        InteractHandler.OnMouseUp += Release;
        brush.Object.SetActive(false);
    }

    public void Begin() => brush.Appear();

    public void RemoveInit()
    {
        Unsubscribe();
        brush.OnDone();
    }

    public void ScratchHole(Vector2 screenPoint) => cover.WipeHole(cover.PointAtScreen(screenPoint));

    public void ResetRenderTexture() => cover.Restore();

    void Press()
    {
        if (Query.At(TaskTouch.PointerInWorld)?.Object.Tag != BaseInteractableObject.InteractableTag)
            return;

        isHeld = true;
        level?.StartTimer();
        TaskTouch.HoldCamera(true);
        Work();
    }

    void Release()
    {
        if (!isHeld)
            return;

        isHeld = false;
        brush.StopScratchingLogic();
        brush.Lie();
        TaskTouch.HoldCamera(false);
    }

    // The press may come before or after this component's own turn in its frame.
    void Work()
    {
        if (lastFrame == Time.Frame)
            return;

        lastFrame = Time.Frame;
        brush.Move();
        brush.Scratch();
    }

    void Unsubscribe()
    {
        isHeld = false;
        brush.OnScratch -= cover.PointAtScreen;
        brush.OnScratchLine -= cover.WipeStroke;
        brush.OnScratchHole -= cover.WipeHole;
        InteractHandler.OnMouseDown -= Press;
        InteractHandler.OnMouseUp -= Release;
    }
}

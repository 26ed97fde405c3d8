namespace Nookery.Game;

/// <summary>The button that brings the console back. It can be dragged out of the way.</summary>
public sealed class UIDeveloperOpenButton : Component, IClickTarget, IDragTarget
{
    public UIDeveloperConsolePanel developerConsolePanel;

    bool isDragging;

    CanvasRect Layer => Object.Parent!.Rect!;

    protected override void OnStarted() => Place(new(Layer.Extent.X / 2, Layer.Extent.Y * (0.4f - 0.5f)));

    public void SetActive(bool shows) => Object.SetActive(shows);

    public void OnBeginDrag(PointerEvent pointer) => isDragging = true;

    public void OnDrag(PointerEvent pointer) => Place(pointer.PositionIn(Layer));

    public void OnEndDrag(PointerEvent pointer) => isDragging = false;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (isDragging)
            return;

        developerConsolePanel.Show(() => SetActive(true));
        SetActive(false);
    }

    // From the middle of the screen, and never beyond its edges.
    void Place(Vector2 point)
    {
        var reach = (Layer.Extent - Object.Rect!.Extent) / 2;
        Object.Rect.position = Vector2.Clamp(point, -reach, reach);
    }
}

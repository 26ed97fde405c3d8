using Raylib_cs;

namespace Nookery.Engine.Windowing;

/// <summary>Feeds the mouse to the game: the left button is the first touch, the right one pans, the wheel pinches.</summary>
sealed class Mouse
{
    Vector2 lastPolled;
    Vector2 position;
    bool isTouching;
    bool isPanning;

    public Mouse() => ButtonWatcher.Start();

    public void Feed()
    {
        while (ButtonWatcher.TryTake(out var change))
        {
            MoveTo(change.Point);
            if (change.Button == MouseButton.Right)
            {
                Input.FeedPan(isPanning = change.IsDown);
            }
            else if (change.IsDown != isTouching)
            {
                isTouching = change.IsDown;
                Input.Feed(isTouching ? TouchPhase.Began : TouchPhase.Ended, position);
            }
        }

        if (Raylib.GetMousePosition() is var polled && polled != lastPolled)
            MoveTo(lastPolled = polled);

        Input.FeedWheel(Raylib.GetMouseWheelMoveV().Y);
    }

    /// <summary>The game has cancelled what was held, so the release that may still come means nothing.</summary>
    public void Forget()
    {
        isTouching = isPanning = false;
        while (ButtonWatcher.TryTake(out _))
        {
        }
    }

    void MoveTo(Vector2 windowPoint)
    {
        // A dense screen may have several pixels to each of the window's points.
        var next = Screen.FromWindow(windowPoint * Raylib.GetRenderWidth() / Math.Max(Raylib.GetScreenWidth(), 1));
        if (next == position)
            return;

        if (isPanning)
            Input.FeedPan(isHeld: true, next - position);

        Input.Feed(TouchPhase.Moved, position = next);
    }
}

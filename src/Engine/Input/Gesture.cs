namespace Nookery.Engine;

/// <summary>Follows the one finger that may move the view: it came down on the room, and nothing else has claimed it since.</summary>
sealed class Gesture
{
    int? finger;

    /// <summary>Asked once in each frame: how far the finger moved. A finger that was once unwanted stays so until it lifts.</summary>
    public Vector2 Drag(bool isWanted)
    {
        if (!isWanted || Input.FingerCount != 1 || Input.First is not { IsOver: false } touch)
        {
            Drop();
            return default;
        }

        if (touch.Phase == TouchPhase.Began)
            finger = Pointers.IsOverCanvas(touch.Position) ? null : touch.Finger;

        return finger == touch.Finger ? touch.Delta : default;
    }

    public void Drop() => finger = null;
}

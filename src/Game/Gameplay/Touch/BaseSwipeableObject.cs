/*
 * Compares the way between a swipe's two points, along each axis, with the wanted direction.
 * BeginSwipe and EndSwipe must both have run before IsCorrectSwipe is asked, and SuccessSwipe or
 * ResetSwipe then wipes the points.
 */
namespace Nookery.Game;

public enum SwipeDirection { Up, Down, Left, Right, None }

/// <summary>Something that wants a swipe in one direction. Only the swipe's first and last point count.</summary>
public class BaseSwipeableObject : BaseInteractableObject
{
    public float MinimumSwipeDistance = 5;
    public SwipeDirection swipeDirection;

    Vector3 beginPosition;
    Vector3 endPosition;

    public bool IsBeingSwiped { get; private set; }

    protected override void OnCreated() => MakeInteractable(InteractionType.Swipe);

    public void SetSwipeDirection(SwipeDirection direction) => swipeDirection = direction;

    public virtual void BeginSwipe(Vector3 position) => (beginPosition, IsBeingSwiped) = (position, true);

    public virtual void EndSwipe(Vector3 position) => (endPosition, IsBeingSwiped) = (position, false);

    public virtual void ResetSwipe() => Clear();

    public virtual void SuccessSwipe() => Clear();

    /// <summary>
    /// Either axis may match: from (0, 0) to (6, -7) is correct for Right and for Down. Without the
    /// test for None, a swipe too short on one axis would satisfy an object that wants no
    /// direction.
    /// </summary>
    public bool IsCorrectSwipe() =>
        swipeDirection != SwipeDirection.None && (swipeDirection == CheckHorizontalSwipe() || swipeDirection == CheckVerticalSwipe());

    public SwipeDirection CheckHorizontalSwipe() => Classify(endPosition.X - beginPosition.X, SwipeDirection.Right, SwipeDirection.Left);

    public SwipeDirection CheckVerticalSwipe() => Classify(endPosition.Y - beginPosition.Y, SwipeDirection.Up, SwipeDirection.Down);

    /// <summary>
    /// The threshold itself counts: at 5, a way of 5 is forwards, -5 is backwards and 4.9 is None.
    /// </summary>
    SwipeDirection Classify(float way, SwipeDirection forwards, SwipeDirection backwards) =>
        way >= MinimumSwipeDistance ? forwards : way <= -MinimumSwipeDistance ? backwards : SwipeDirection.None;

    void Clear() => (beginPosition, endPosition, IsBeingSwiped) = (default, default, false);
}

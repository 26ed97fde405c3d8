/*
 * Looks up its task and level among its parents when enabled, and from then on OnFrame decides
 * between hiding the hand and counting down to the next showing. The countdown runs only while the
 * task is due, no finger is down and no showing is under way. Each showing asks the task afresh,
 * so the hand follows the player's progress.
 */
namespace Nookery.Game;

/// <summary>A hand that shows the next move of the task above it: at once, and again whenever the player has been idle.</summary>
public sealed class TaskGuide : Component, IRoomScript
{
    const string Tap = "tap", Drag = "drag";
    const float FadeSeconds = 0.2f, MoveSeconds = 1.1f, LookAgainSeconds = 0.4f;

    public Skeleton hand;
    public float idleSeconds = 3;

    Level? level;
    Tween? showing;
    /// <summary>
    /// The first showing comes after one second, not after the idle time.
    /// </summary>
    float wait = 1;
    bool isFingerDown;

    public IGuided? task { get; private set; }

    /// <summary>The room is being played, and a task that is a phase has its turn.</summary>
    public bool IsDue => level is { IsPaused: false, IsCompleted: false } && (task is not Phase phase || phase == level.CurrentPhase);

    protected override void OnEnabled()
    {
        (task, level) = (Object.GetInParents<IGuided>(), Object.GetInParents<Level>());
        InteractHandler.OnMouseDown += Press;
        InteractHandler.OnMouseUp += Release;
        hand.Object.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (isFingerDown || !IsDue)
            Hide();
        else if (showing is not { IsAlive: true } && (wait -= Time.Delta) <= 0)
            ShowNextMove();
    }

    protected override void OnDisabled()
    {
        InteractHandler.OnMouseDown -= Press;
        InteractHandler.OnMouseUp -= Release;
        Hide();
    }

    public void Declare(Needs needs) => needs.Figure(hand).Clips(Tap, Drag);

    /// <summary>
    /// The full idle time is set at the press but runs only from the release, since OnFrame does
    /// not count while the finger is down.
    /// </summary>
    void Press() => (isFingerDown, wait) = (true, idleSeconds);

    void Release() => isFingerDown = false;

    void Hide()
    {
        showing?.Kill();
        hand.OrNull()?.Object.SetActive(false);
    }

    void ShowNextMove()
    {
        // Set before the task is asked, so that one without a move is asked again after 0.4
        // seconds and not in each frame. After a showing of 0.2 + 1.1 + 0.2 seconds it is the
        // pause before the next.
        wait = LookAgainSeconds;
        if (task?.NextMove is not { } move)
            return;

        (hand.Object.Position, hand.Opacity) = (move.From, 0);
        hand.Show(move.IsTap ? Tap : Drag, loop: true);
        showing = Tween.Sequence()
            .Append(hand.FadeTo(1, FadeSeconds))
            .Append(hand.MoveTo(move.To, MoveSeconds).Eased(Ease.InOutSine))
            .Append(hand.FadeTo(0, FadeSeconds))
            .EndsWith(Object);
    }
}

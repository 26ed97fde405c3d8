namespace Nookery.Game;

/// <summary>The tool of a <see cref="ScratchCard"/>: it follows the finger and turns the way of its tip into strokes.</summary>
public class Brush : Component, IRoomScript, ILoose
{
    protected const string Working = "Brush", Resting = "idle";

    /// <summary>The tip that erases.</summary>
    public SceneObject point;

    public Skeleton skeletonAnimation;
    public ParticleEmitter? sweepingFX;

    /// <summary>Loops while it works.</summary>
    public Sound? sweepingSound;

    /// <summary>Shown when the work is done.</summary>
    public SceneObject? blinkFX;

    Vector2 eraseStartPositions;
    Vector2 eraseEndPositions;
    Vector2 erasePosition;
    Vector3 posDifference;

    /// <summary>Asked for the point of the cover under a point of the screen.</summary>
    public event Func<Vector2, Vector2>? OnScratch;

    public event Action? OnScratchStart;

    public event Action<Vector2, Vector2>? OnScratchLine;

    public event Action<Vector2>? OnScratchHole;

    public bool IsScratching { get; protected set; }

    public virtual bool IsLoose => !IsScratching;

    protected ScratchCard? scratchCard { get; private set; }

    public virtual void Declare(Needs needs) => needs.Figure(skeletonAnimation).Clips(Working, Resting);

    public void Init(ScratchCard card) => scratchCard = card;

    /// <summary>The phase has begun.</summary>
    public virtual void Appear() => Object.SetActive(true);

    /// <summary>The move that a guide shows.</summary>
    public virtual TaskMove? MoveOver(Cover cover) => cover.FindLeft() is { } dirt ? new(Object.Position, dirt) : null;

    /// <summary>Called in each frame while it is held.</summary>
    public virtual void Move()
    {
        if (scratchCard is { InputEnabled: true } && Input.First is { } touch)
            HandleTouchInput(touch);
    }

    public virtual void Lie() => DragFollow.Settle(this);

    public void StopScratchingLogic()
    {
        ChangaAnimation(false);
        IsScratching = false;
    }

    public void ChangaAnimation(bool isRun)
    {
        DebugSystem.Log(isRun.ToString());
        if (isRun)
            AudioManager.Instance.PlayLoop(sweepingSound);
        else
            AudioManager.Current?.StopLoop();

        var clip = isRun ? Working : Resting;
        if (!skeletonAnimation.HasClip(clip))
            return;

        skeletonAnimation.Play(clip, loop: true);
        if (isRun)
            sweepingFX?.Play();
        else
            sweepingFX?.Stop();
    }

    /// <summary>Leads the stroke on to a point of the screen. The first point of a stroke is a hole.</summary>
    public void TryScratch(Vector2 position)
    {
        erasePosition = OnScratch?.Invoke(position) ?? erasePosition;
        (eraseStartPositions, eraseEndPositions) = (IsScratching ? eraseEndPositions : erasePosition, erasePosition);
        IsScratching = true;
    }

    public void Scratch()
    {
        if (!IsScratching)
            return;

        OnScratchStart?.Invoke();
        if (eraseStartPositions == eraseEndPositions)
            OnScratchHole?.Invoke(erasePosition);
        else
            OnScratchLine?.Invoke(eraseStartPositions, eraseEndPositions);
    }

    public virtual void OnDone()
    {
        StopScratchingLogic();
        skeletonAnimation.FadeTo(0, ScratchCardManager.FadeSeconds).Then(() => Object.SetActive(false));
        blinkFX?.SetActive(true);
    }

    protected virtual void HandleTouchInput(Touch touch)
    {
        var finger = TaskTouch.PointerInWorld;
        if (touch.Phase == TouchPhase.Began)
        {
            this.KillTweens();
            StartScratchingLogic();
            posDifference = Object.Position - finger.WithZ(0);
        }
        else if (!touch.IsOver)
        {
            // Behind the top bar or beyond the window's edge no finger could take it up again.
            Object.Position = DragFollow.FlatInsideScreen(TaskTouch.View, Object.Position, finger.WithZ(0) + posDifference);
            TryScratch(TaskTouch.OnScreen(point));
        }
    }

    protected virtual void StartScratchingLogic()
    {
        IsScratching = false;
        ChangaAnimation(true);
    }
}

namespace Nookery.Game;

/// <summary>The curtain behind which a level or a screen is swapped. The opener's action runs once it has gone again.</summary>
public class UILoadingPopup : PopupUI
{
    const float MoveSeconds = 1;
    const float SecondsBeforeLift = 0.5f;

    // Room for the hem that hangs below the curtain's rectangle.
    const float Clearance = 260;

    public CanvasRect curtain;
    public Skeleton anim;

    /// <summary>The picture and the words on the cloth. Switched off, they stay away until the curtain drops anew.</summary>
    public SceneObject emblem;

    readonly Queue<Action> waiting = [];
    Stage stage;
    bool liftsWhenDown;

    enum Stage { Up, Dropping, Down, Lifting }

    /// <summary>Its handlers run once, when the curtain has lifted.</summary>
    public event Action? OnFinishFadeOut;

    public bool isFadeIn => stage == Stage.Dropping;

    static float RaisedY => Screen.Height + Clearance;

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        if (stage == Stage.Up)
        {
            curtain.position = new(0, RaisedY);
            emblem.SetActive(true);
            anim.Play("open", loop: true);
        }

        AudioManager.Instance.StopAllMusic();
    }

    /// <summary>
    /// Drops the curtain, runs <paramref name="action"/> when it is down (at once if it is), and then stays or lifts.
    /// A lift under way is stopped first. Of several calls every action runs, and the last one says whether to lift.
    /// </summary>
    public void WhenDown(Action? action, bool lift)
    {
        liftsWhenDown = lift;
        if (action is not null)
            waiting.Enqueue(action);

        if (stage == Stage.Dropping)
            return;

        Tween.Kill(this);
        if (stage == Stage.Lifting)
            anim.Play("open", loop: true);

        if (stage != Stage.Up && curtain.position.Y == 0)
        {
            Land();
            return;
        }

        stage = Stage.Dropping;
        curtain.SlideYTo(0, MoveSeconds).WithId(this).Then(Land);
    }

    /// <summary>Lifts the curtain and closes the popup. Actions that still wait for it to be down are given up.</summary>
    public void FadeOut()
    {
        if (!isShowing || stage == Stage.Lifting)
            return;

        stage = Stage.Lifting;
        waiting.Clear();
        anim.Play("close", loop: true);
        Tween.Kill(this);
        curtain.SlideYTo(RaisedY, MoveSeconds).After(SecondsBeforeLift).WithId(this).Then(Hide);
    }

    public override void Hide()
    {
        // Once it is closing, its only tween is the step that runs the opener's action.
        if (isShowing)
            Tween.Kill(this);

        base.Hide();
        stage = Stage.Up;
        waiting.Clear();

        var handlers = OnFinishFadeOut;
        OnFinishFadeOut = null;
        handlers?.Invoke();
    }

    void Land()
    {
        stage = Stage.Down;
        while (waiting.TryDequeue(out var action))
            Log.Guard(action, this);

        if (liftsWhenDown && stage == Stage.Down)
            FadeOut();
    }
}

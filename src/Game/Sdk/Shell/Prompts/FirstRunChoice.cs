namespace Nookery.Game;

/// <summary>A question of the first run. The game waits until it has been closed.</summary>
public abstract class FirstRunChoice : Component
{
    // The game draws its curtain behind the popup meanwhile, so that the home does not flash up before the first room.
    const float LingerSeconds = 0.75f;
    const float FadeSeconds = 0.25f;

    public Button btClose;
    public SceneObject panel;
    public Group group;

    bool isCallAction;

    protected override void OnStarted() => btClose.onClick.Add(onClose);

    public void onClose()
    {
        if (isCallAction)
            return;

        isCallAction = true;
        TapSound.Play();
        Run(Leave());
        SDKManager.Instance.OnChoiceClosed();
    }

    IEnumerator<Wait> Leave()
    {
        // The frame in which the game begins is a long one, and would swallow the whole exit.
        yield return Wait.Frame;
        yield return Wait.Frame;

        panel.ScaleTo(0, FadeSeconds).Eased(Ease.InBack).InRealTime();
        group.FadeTo(0, FadeSeconds).After(LingerSeconds).InRealTime().Then(Object.Destroy);
    }
}

/// <summary>The first-run popup for the language.</summary>
public sealed class WrapperChoiseLang : FirstRunChoice;

/// <summary>The first-run popup for the age.</summary>
public sealed class WrapperChoiseAge : FirstRunChoice
{
    /// <summary>Above 5, the seconds after which it closes by itself.</summary>
    public int TimeAutoClose = -1;

    protected override void OnStarted()
    {
        base.OnStarted();
        if (TimeAutoClose > 5)
            CallAfter(TimeAutoClose, onClose);
    }
}

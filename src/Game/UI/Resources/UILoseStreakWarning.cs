/*
 * Show stores the caller's callback, pops the window up and schedules the drains from the last
 * step to the first; the exit button grows in after them. Close and ConfirmExit both end in
 * Answer, which hides the popup and passes false or true to that callback. The tweens started here
 * carry this component as their id, so Show and Answer can cancel whatever is still pending.
 */
namespace Nookery.Game;

/// <summary>Drains the steps of the win streak one by one, and only then offers the way out of the level.</summary>
public class UILoseStreakWarning : Component
{
    const float FirstDrainAt = 0.1f;
    const float DrainSeconds = 0.5f;

    public SceneObject popup;
    public SceneObject contentRect;
    public Template streakWin;
    public Button? exitButton;
    public Button? closeButton;
    public bool initOnStart;
    public bool hasAnimClose;
    public StreakStarFillX streakStarFill;

    readonly List<StreakWin> listStreakWin = [];

    /// <summary>The answer: true to leave, false to play on.</summary>
    public event Action<bool>? onClose;

    protected override void OnCreated()
    {
        exitButton?.onClick.Add(ConfirmExit);
        closeButton?.onClick.Add(Close);
    }

    protected override void OnStarted()
    {
        if (initOnStart)
            Show(null);
    }

    public void Show(Action<bool>? confirmExit)
    {
        // Otherwise a delayed tween from an earlier showing could bring the exit button up too
        // soon.
        Tween.Kill(this);
        exitButton?.Object.SetActive(false);
        popup.LocalScale = Vector3.Zero;
        popup.ScaleTo(1, 0.3f).WithId(this);
        onClose = confirmExit;

        DrainSteps();
        Object.SetActive(true);
        streakStarFill.Show(false, 0, 0.25f);
    }

    public void Close() => Answer(leaves: false);

    public void ConfirmExit() => Answer(leaves: true);

    /// <summary>
    /// Rows are spawned only when the bonuses outnumber them; later calls reuse them and hide any
    /// surplus.
    /// </summary>
    void DrainSteps()
    {
        var bonus = ConfigManager.Instance.GetStreakWinBonus();
        while (listStreakWin.Count < bonus.Length)
            listStreakWin.Add(streakWin.Spawn<StreakWin>(contentRect));

        for (var i = 0; i < listStreakWin.Count; i++)
        {
            var step = listStreakWin[i];
            step.Object.SetActive(i < bonus.Length);
            if (i >= bonus.Length)
                continue;

            step.Initialize(i, bonus[i], i < DataManager.streakWin);
            // With three bonuses, steps 2, 1 and 0 start at 0.1, 0.6 and 1.1 s, and the exit
            // button follows at 1.6 s.
            var drainsAt = FirstDrainAt + DrainSeconds * (bonus.Length - 1 - i);
            step.fillImg.FillTo(0, DrainSeconds).Eased(Ease.Linear).After(drainsAt).WithId(this);
        }

        if (exitButton is not { Object: var exit })
            return;

        exit.LocalScale = Vector3.Zero;
        exit.ScaleTo(1, 0.2f).After(FirstDrainAt + DrainSeconds * bonus.Length).WhenStarted(() => exit.SetActive(true)).WithId(this);
    }

    void Answer(bool leaves)
    {
        // Stops drains and the exit button's entrance if the answer comes early.
        Tween.Kill(this);
        if (hasAnimClose)
            popup.ScaleTo(0, 0.3f).WithId(this);
        else
            Object.SetActive(false);

        onClose?.Invoke(leaves);
    }
}

namespace Nookery.Game;

/// <summary>Shows what leaving or restarting a level would cost. Its close action runs only when the player goes ahead.</summary>
public class UIWarningPopup : PopupUI
{
    public Button btnExit;
    public Button btnClose;
    public Text? textStar;
    public Text? textExit;
    public SceneObject? heartHolder;
    public UILoseStreakWarning? loseStreakWarning;

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(btnExit, OnExit);
        Bind(btnClose, OnClose);
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        textStar?.SetNumber(LevelRestart.Room?.currentStar ?? 0);
        heartHolder?.SetActive(LevelRestart.CostsHeart);
        loseStreakWarning?.Object.SetActive(false);
    }

    public void SetTextExit(string key) => textExit?.SetKey(key);

    public void OnExit()
    {
        TapSound.Play();
        if (!LevelRestart.CostsStreak || loseStreakWarning is null)
        {
            Answer(leaves: true);
            return;
        }

        mainPopUp?.ScaleTo(0, 0.2f);
        loseStreakWarning.Show(Answer);
    }

    public void OnClose()
    {
        TapSound.Play();
        Answer(leaves: false);
    }

    void Answer(bool leaves)
    {
        if (!isShowing)
            return;

        resume = !leaves;
        if (!leaves)
            onClose = null;

        // A panel that has made way for the streak warning must not swell up again in order to close.
        isAniClose = loseStreakWarning?.Object.IsActive != true;
        Hide();
    }
}

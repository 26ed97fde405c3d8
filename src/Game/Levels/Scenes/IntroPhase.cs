namespace Nookery.Game;

/// <summary>A scene without the HUD: one of several openings, then a fixed row of clips, whose last one starts the game.</summary>
public sealed class IntroPhase : Phase
{
    public float timeDelayIntro;

    /// <summary>Whether the last clip of the row loops.</summary>
    public bool isLoopIntro;

    public Skeleton animIntro;
    public List<string> animNameIntro = [];

    /// <summary>The openings to choose from; there may be none.</summary>
    public List<string> animNameBegin = [];

    AnimSequenceStateMachine animFSM;

    public override void Declare(Needs needs) => needs.Figure(animIntro).Clips(atLeast: 1, animNameIntro).Clips(animNameBegin);

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        uiGameplay.Object.SetActive(false);
        animIntro.Object.SetActive(false);
        animFSM = new(animIntro, animNameIntro);
    }

    public override void Begin()
    {
        base.Begin();
        this.Later(timeDelayIntro, () =>
        {
            if (animNameRunBegin() is { } opening)
                animIntro.Show(opening).Then(StartAminIntro);
            else
                StartAminIntro();
        });
    }

    string? animNameRunBegin() => animNameBegin.Count > 0 ? animNameBegin[Dice.Range(0, animNameBegin.Count)] : null;

    void StartAminIntro()
    {
        animFSM.StartSequence(isLoopIntro);
        if (animNameIntro.Count < 2)
            OnAnimFinished();
        else
            animFSM.SetOnFinishedCallback(OnAnimFinished);
    }

    // The HUD comes first, since the next phase fills its tray as it begins.
    void OnAnimFinished()
    {
        uiGameplay.Object.SetActive(true);
        OnWin();
    }
}

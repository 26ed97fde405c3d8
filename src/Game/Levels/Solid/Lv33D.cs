namespace Nookery.Game;

/// <summary>A suitcase comes into view, and opens into the room when the player taps its lock.</summary>
public sealed class Lv33D : Phase
{
    const string Appearing = "Appear";
    const string Opening = "Open";

    /// <summary>Out of sight until the phase begins.</summary>
    public List<SceneObject> suitcase = [];

    public ClipPlayer animator;
    public Lock33D lock33D;

    public override void Declare(Needs needs)
    {
        needs.AtLeast(1, suitcase);
        needs.Player(animator).Clips(Appearing, Opening).Event(Appearing, OnAppearDone).Event(Opening, OnOpenDone);
    }

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        lock33D.Init(this);
        suitcase.ForEach(static part => part.SetActive(false));
    }

    public override void Begin()
    {
        base.Begin();
        animator.Play(Appearing);
        suitcase.ForEach(static part => part.SetActive(true));
    }

    public void OnAppearDone() => lock33D.Begin();

    public void OnSuitcaseOpen() => animator.Play(Opening);

    public void OnOpenDone() => OnWin();
}

namespace Nookery.Game;

/// <summary>The music box stands still for a moment, then lifts its lid.</summary>
public sealed class Level81 : Phase
{
    /// <summary>What shows once the lid is up.</summary>
    public SceneObject openObject;

    public Skeleton anim;
    public string animName = "animation";
    public float delayAnim = 0.5f;

    public override void Declare(Needs needs) => needs.Figure(anim).Clips(animName);

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        openObject.SetActive(false);
        anim.speed = 0;
    }

    public override void Begin()
    {
        base.Begin();
        anim.speed = 0;
        this.Later(delayAnim, Open);
    }

    public override void OnWin()
    {
        base.OnWin();
        anim.sortingLayer = SortingLayer.Default;
    }

    void Open()
    {
        anim.speed = 1;
        anim.Play(animName, mix: 0).Then(() =>
        {
            OnWin();
            openObject.SetActive(true);
        });
    }
}

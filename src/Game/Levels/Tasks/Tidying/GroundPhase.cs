namespace Nookery.Game;

/// <summary>A task on littered ground, which stays grey until it has been cleared.</summary>
public abstract class GroundPhase : Phase
{
    /// <summary>All that is drawn in this branch is the ground.</summary>
    public SceneObject BG;

    /// <summary>How grey the littered ground is.</summary>
    public float grey = 0.7f;

    public SceneObject? blingVFX;

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);

        // Not authored, because a room whose opening is switched off starts clean.
        BG.GetAllInChildren<SpriteRenderer>().ForEach(ground => ground.material.grey = grey);
    }

    protected void StartEnding() => Run(Ending());

    /// <summary>The first steps of the ending, in which the tool leaves.</summary>
    protected abstract IEnumerable<Wait> PutToolAway();

    IEnumerator<Wait> Ending()
    {
        yield return Wait.Seconds(0.25f);
        foreach (var wait in PutToolAway())
            yield return wait;
        yield return Wait.Seconds(0.15f);

        BG.GetAllInChildren<SpriteRenderer>().ForEach(static ground => ground.GreyTo(0, seconds: 0.6f));
        blingVFX?.SetActive(true);
        AudioManager.Instance.PlayOneShot("bling");
        yield return Wait.Seconds(1.75f);

        OnWin();
        yield return Wait.Seconds(0.1f);
        Object.SetActive(false);
    }
}

namespace Nookery.Game;

/// <summary>The book lies shut for a second, then opens and its pages stand up.</summary>
public sealed class Level130 : Phase
{
    /// <summary>The shut book.</summary>
    public SceneObject objBG;

    public Skeleton animBegin;
    public string animNameBegin;

    public override void Declare(Needs needs) => needs.Figure(animBegin).Clips(animNameBegin);

    public override void Begin()
    {
        base.Begin();
        objBG.SetActive(true);
        animBegin.Object.SetActive(false);
        this.Later(1, PlayAnimBegin);
    }

    public void PlayAnimBegin()
    {
        objBG.SetActive(false);
        animBegin.Completed += OnAnimCompleteBegin;
        animBegin.Show(animNameBegin);
    }

    void OnAnimCompleteBegin(Playback playback)
    {
        if (playback.Name != animNameBegin)
            return;

        animBegin.Completed -= OnAnimCompleteBegin;
        OnWin();
    }
}

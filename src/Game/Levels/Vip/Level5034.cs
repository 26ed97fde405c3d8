namespace Nookery.Game;

/// <summary>The pyramid: its door slides open, and the sphinx wakes.</summary>
public sealed class Level5034 : DoubleEnding
{
    const int DoorOrder = 90;

    public PlayParallelAudio outroSfx;

    /// <summary>What the ending's figure takes the place of.</summary>
    public SceneObject hiddenObj;

    /// <summary>Hidden while the extra plays its first name.</summary>
    public SceneObject hiddenExtraObj;

    protected override void Show()
    {
        outroSfx.PlaySound();
        Extra.Chain(0, 1, DoorOrder, () => SetActiveItem(hiddenExtraObj, true, 0));
        SetActiveItem(hiddenExtraObj, false, 0.1f);
        this.Later(1.5f, () =>
        {
            PlayThenLoop();
            SetActiveItem(hiddenObj, false, 0.1f);
        });
    }

    protected override void ShowOutcome()
    {
        hiddenObj.SetActive(false);
        Extra.Loop(1, DoorOrder);
    }
}

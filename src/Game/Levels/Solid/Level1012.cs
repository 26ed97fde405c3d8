namespace Nookery.Game;

/// <summary>A parcel opens, and the office grows out of it.</summary>
public sealed class Level1012 : BoxOpening
{
    /// <summary>The empty office.</summary>
    public SceneObject bg;

    protected override string OpeningClip => "Asset_Room_12_1_Spawn";

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        level.SetBG(Object);
        bg.SetActive(false);
    }

    public override void OnWin()
    {
        base.OnWin();
        level.SetActiveCamInteract(true);
    }

    protected override void Open()
    {
        base.Open();
        bg.SetActive(true);
    }
}

namespace Nookery.Game;

/// <summary>A gift box falls open and shows the nursery that stands in it.</summary>
public sealed class Level1011 : BoxOpening
{
    public SceneObject root;

    protected override string OpeningClip => "Box_Open";

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        level.SetBG(root);
    }

    public override void OnWin()
    {
        base.OnWin();
        root.SetParent(level.baseObj);
    }
}

namespace Nookery.Game;

/// <summary>A phase that stays out of sight until a script switches it on.</summary>
public sealed class HomeDecor25 : HomeDecorController
{
    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        Object.SetActive(false);
    }
}

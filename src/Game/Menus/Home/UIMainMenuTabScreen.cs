namespace Nookery.Game;

/// <summary>The home screen with a bar of tabs, of which the column of rooms is the middle one.</summary>
public class UIMainMenuTabScreen : UIMainMenuScreen
{
    public UIMenuTabSystem menuTabSystem;

    // Under another tab the play button lies beside the screen.
    protected override SceneObject BoosterGoal =>
        menuTabSystem.currentIndex == UIMenuTabSystem.HomeTab ? base.BoosterGoal : menuTabSystem.tabButtons[UIMenuTabSystem.HomeTab].Object;

    public override void Initialize(UIManager uiManager)
    {
        // Here the search has a tab, and no side button.
        btnMiniGameFindObj = null;
        base.Initialize(uiManager);
        menuTabSystem.Initialize();
    }

    public override void Active()
    {
        menuTabSystem.Active();
        base.Active();
    }

    public override void Deactive()
    {
        base.Deactive();
        menuTabSystem.Free();
    }
}

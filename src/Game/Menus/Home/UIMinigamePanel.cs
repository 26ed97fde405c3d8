namespace Nookery.Game;

/// <summary>The tab that leads to the mini-games.</summary>
public class UIMinigamePanel : UIMenuTabPanel
{
    public SceneObject minigameObj;
    public Button playButton;

    public override void Initialize() => playButton.onClick.Add(MenuRoutes.OpenFindObject);

    public override void Active()
    {
        base.Active();
        minigameObj.SetActive(ConfigManager.Instance.GetLevelUnlockFindObj() > 0);
    }
}

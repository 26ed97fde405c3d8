namespace Nookery.Game;

/// <summary>The tab that leads to the mini-games.</summary>
public class UIMinigamePanel : UIMenuTabPanel
{
    public SceneObject minigameObj;
    public Button playButton;

    /// <summary>Stands in for the games while none is on offer.</summary>
    public SceneObject lockObj;

    public Text levelUnlockText;

    public override void Initialize() => playButton.onClick.Add(MenuRoutes.OpenFindObject);

    public override void Active()
    {
        base.Active();
        var offersSearch = ConfigManager.Instance.GetLevelUnlockFindObj() > 0;
        var puzzleLevel = ConfigManager.Instance.GetLevelUnlockPiecePuzzle();
        minigameObj.SetActive(offersSearch);
        lockObj.SetActive(!offersSearch && DataManager.Level < puzzleLevel);
        levelUnlockText.SetKey(puzzleLevel > DataManager.Instance.GetTotalLevel() ? "coming_soon" : "reach_level_to_unlock", puzzleLevel);
    }
}

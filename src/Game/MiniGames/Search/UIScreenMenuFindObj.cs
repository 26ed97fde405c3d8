/*
 * Builds the search's menu and sends the player on from it. Initialize spawns a card for each
 * entry of MiniGameCtrl's level list before it wires the two buttons, and Active restarts the
 * background music. OnContinue checks the hearts, and for early levels the connection, before an
 * interstitial leads on to the next level.
 */
namespace Nookery.Game;

/// <summary>The search's menu: a card for each scene that is on offer, and a way on to the next room.</summary>
public sealed class UIScreenMenuFindObj : ScreenUI
{
    public Button btnBack;
    public Button btnContinue;
    public Template previewMiniGamePrf;
    public SceneObject content;

    /// <summary>Stands after the cards while further scenes wait for their rooms.</summary>
    public SceneObject moreToCome;

    public List<PreviewMiniGame> previewMiniGames { get; } = [];

    static GameManager Game => GameManager.Instance;

    public override void Initialize(UIManager uiManager)
    {
        base.Initialize(uiManager);
        SpawnPreviewMiniGame();
        btnBack.onClick.Add(OnBackToMenu);
        btnContinue.onClick.Add(OnContinue);
    }

    public override void Active()
    {
        base.Active();
        AudioManager.Instance.StopAllMusic();
        AudioManager.Instance.PlayMusic("BG");
    }

    public void OnBackToMenu()
    {
        TapSound.Play();
        Game.BackToMenu();
    }

    public void OnContinue()
    {
        TapSound.Play();
        var next = DataManager.Instance.LastLevel();
        // Levels below the threshold skip the start popup: with a threshold of 5, level 4 starts
        // at once and level 5 opens the popup. The connection is checked here only for the first
        // kind.
        var startsAtOnce = DataManager.Level < ConfigManager.Instance.GetLevelUnlockPlayPopup();
        if (!MenuRoutes.CheckHearts() || (startsAtOnce && !Game.CheckConnect()))
            return;

        if (next.levelType != LevelType.Normal && !DataManager.Instance.CheckIsBuy(next.id))
            Game.BackToMenu();
        else
            PopupAds.ShowInterstitial("play_continue_minigame",
                startsAtOnce ? Game.StartPlay : () => MenuRoutes.OpenStartPopup(next, next.index));
    }

    void SpawnPreviewMiniGame()
    {
        var idLevels = MiniGameCtrl.Instance.GetListIdLevel();
        foreach (var link in idLevels)
        {
            previewMiniGames.Add(previewMiniGamePrf.Spawn<PreviewMiniGame>(content));
            previewMiniGames[^1].Init(link);
        }

        // With no locked scene, or no scenes, this stays hidden. It is moved last after the loop,
        // since cards spawned later would otherwise stand behind it.
        moreToCome.SetActive(idLevels.Exists(static link => !link.unlock));
        moreToCome.MakeLast();
    }
}

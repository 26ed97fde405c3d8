/*
 * Asks before clearing the content cache, then swaps the question for a page whose button quits
 * the game.
 */
namespace Nookery.Game;

/// <summary>Throws the downloaded content away, after which the game has to be started again.</summary>
public class UIClearCachePopup : PopupUI
{
    public Button clearButton;
    public Button noButton;
    public Button restart;
    public SceneObject mainPanel;
    public SceneObject panelRestart;

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(clearButton, Clear);
        Bind(noButton, Dismiss);
        Bind(restart, GameHost.Quit);
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        // Each opening starts with the question, even if the last one ended on the restart page.
        ShowPage(isCleared: false);
    }

    void Clear()
    {
        TapSound.Play();
        Content.ClearCache();
        ShowPage(isCleared: true);
    }

    /// <summary>
    /// Exactly one of the two panels is active after this.
    /// </summary>
    void ShowPage(bool isCleared)
    {
        mainPanel.SetActive(!isCleared);
        panelRestart.SetActive(isCleared);
    }
}

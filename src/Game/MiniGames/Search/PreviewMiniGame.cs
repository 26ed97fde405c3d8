/*
 * Fills a card from its link and the status that MiniGameCtrl holds for the level, and loads the
 * level when the card may be played.
 */
namespace Nookery.Game;

/// <summary>The card of one search scene.</summary>
public sealed class PreviewMiniGame : Component
{
    public Image iconLevel;
    public Text txtLevel;
    public SceneObject lockObj;
    public SceneObject doneObj;
    public Button btnPlay;

    public LinkInforLVHomeDecor info { get; private set; }

    public int statusLevel { get; private set; }

    public void Init(LinkInforLVHomeDecor info)
    {
        this.info = info;
        // Needs info to be set already, since it reads info.unlock to show or hide the card.
        UpdateStatusLevel(info.id);
        btnPlay.onClick.Add(OnPlay);
        // A level without info leaves the card with no icon.
        iconLevel.sprite = MiniGameCtrl.Instance.GetInfoLevelMiniGame(info.id)?.iconLevel;
        txtLevel.SetKey("level_x", info.index);
    }

    public void UpdateStatusLevel(int id)
    {
        statusLevel = MiniGameCtrl.Instance.GetStatusLevel(id);
        Object.SetActive(info.unlock);
        lockObj.SetActive(statusLevel == DataLevelMiniGameSO.Locked);
        doneObj.SetActive(statusLevel == DataLevelMiniGameSO.Done);
    }

    public void OnPlay()
    {
        // The status and the link's own unlock flag must both allow play.
        if (statusLevel <= DataLevelMiniGameSO.Locked || !info.unlock)
            return;

        TapSound.Play();
        MiniGameCtrl.Instance.LoadMiniGame(info.id);
    }
}

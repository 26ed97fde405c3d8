/*
 * Chooses at each showing between a locked notice, the popup already embedded and a request for
 * the player's data. The request answers through OnUserUpdated, which embeds the popup or shows
 * the error; the popup is then kept and refreshed until Dispose hides it.
 */
namespace Nookery.Game;

/// <summary>The tab that holds the rankings, or tells why they are closed.</summary>
public class UIRankMenuPanel : UIMenuTabPanel
{
    public SceneObject lockObj;
    public SceneObject loading;
    public SceneObject error;
    public Text levelUnlockText;

    UIRankingPopup? rankingPopup;

    public override void Active()
    {
        base.Active();
        var unlockLevel = RankingManager.Instance.levelUnlock;
        var isLocked = unlockLevel < 0 || DataManager.Level < unlockLevel || !APIClient.HasServer;
        lockObj.SetActive(isLocked);
        error.SetActive(false);
        loading.SetActive(false);

        if (isLocked)
        {
            // A missing server outranks the level: at level 3 with 10 needed and no server, the
            // text speaks of the server.
            var key = unlockLevel < 0 ? "coming_soon" : APIClient.HasServer ? "reach_level_to_unlock" : "rank_needs_server";
            levelUnlockText.SetKey(key, unlockLevel);
        }
        else if (rankingPopup.Exists())
        {
            rankingPopup.Refresh();
        }
        else
        {
            loading.SetActive(true);
            RankingManager.Instance.UpdateUser(OnUserUpdated);
        }
    }

    public override void Dispose()
    {
        rankingPopup.OrNull()?.Hide();
        // Forgetting the popup makes the next showing ask for the user again.
        rankingPopup = null;
    }

    void OnUserUpdated(bool succeeded)
    {
        // The answer may come when the player has moved on, or twice after two quick visits.
        if (!this.Exists() || !Object.IsActiveInScene || rankingPopup.Exists())
            return;

        error.SetActive(!succeeded);
        loading.SetActive(false);
        if (succeeded)
            rankingPopup = Embed<UIRankingPopup>();
    }
}

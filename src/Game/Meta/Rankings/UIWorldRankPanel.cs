/*
 * Shows two boards in the same rows, one at a time. Each opening starts with the world's, and both
 * buttons end in Switch, which swaps their faces and lets Load ask for the board; the answer
 * arrives in InitRank.
 */
namespace Nookery.Game;

/// <summary>The boards of all points: the world's and the country's.</summary>
public sealed class UIWorldRankPanel : UIRankTabPanel
{
    const int FewestRows = 5;

    public Button worldTabButton;
    public Button countryTabButton;

    /// <summary>The face of a button that is not selected, and of the one that is.</summary>
    public Sprite[] sprStatus = [];

    public Sprite[] sprBackgroundTopPlayers = [];

    public override void Initialize(UIRankingPopup popup)
    {
        base.Initialize(popup);
        worldTabButton.onClick.Add(TapSound.Play);
        worldTabButton.onClick.Add(SwitchWorldTab);
        countryTabButton.onClick.Add(TapSound.Play);
        countryTabButton.onClick.Add(SwitchCountryTab);
    }

    public override void Active()
    {
        base.Active();
        SwitchWorldTab();
    }

    public void SwitchWorldTab() => Switch(worldTabButton, countryTabButton, RankingManager.Instance.GetWorldRank);

    public void SwitchCountryTab() => Switch(countryTabButton, worldTabButton, RankingManager.Instance.GetCountryRank);

    protected override void InitRank(List<UserRankData> list, int rank)
    {
        // Load has already hidden the rows and the player's own row, so with 4 entries the note
        // stands alone.
        if (list.Count < FewestRows)
        {
            ShowNote("rank_too_few");
            return;
        }

        ShowRows(list, 0, rank);
        // Has to follow ShowRows, whose Setup picks a background too. Zip stops at the shorter
        // list, so rows beyond the sprites keep that one.
        foreach (var (row, background) in listPlayer.Zip(sprBackgroundTopPlayers))
            row.bgImg?.sprite = background;
    }

    void Switch(Button chosen, Button other, Action<Action<List<UserRankData>?, int>> ask)
    {
        (chosen.Get<Image>()!.sprite, other.Get<Image>()!.sprite) = (sprStatus[1], sprStatus[0]);
        Load(ask);
    }
}

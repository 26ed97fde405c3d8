/*
 * Pairs each tab button with the panel at the same index and shows one pair at a time. Initialize
 * wires the buttons to SelectTab; Show, and a new week while the popup is open, go through
 * Refresh, which returns to tab 0. An opened panel loads its board and calls back
 * SetActivePanelWait around the wait.
 */
namespace Nookery.Game;

/// <summary>The boards under their tabs. It lives inside the home screen's ranking tab.</summary>
public sealed class UIRankingPopup : PopupUI
{
    public UIRankTabButton[] tabButtons = [];
    public UIRankTabPanel[] rankTabPanels = [];
    public Text weeklyTimeText;
    public SceneObject waitObj;

    DateTime weekEnd;

    protected override void OnFrame()
    {
        // Refresh stores the new end, so a turn of the week reloads once and not in each frame.
        if (isShowing && weekEnd != RankingManager.NextWeekEnd)
            Refresh();
        weeklyTimeText.SetDaysToMinutes(weekEnd - TimeHelper.Now);
    }

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        foreach (var panel in rankTabPanels)
            panel.Initialize(this);

        foreach (var (index, button) in tabButtons.Index())
        {
            button.OnClick += TapSound.Play;
            button.OnClick += () => SelectTab(index);
        }
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        Refresh();
    }

    public void Refresh()
    {
        weekEnd = RankingManager.NextWeekEnd;
        SelectTab(0);
    }

    public void SelectTab(int index)
    {
        // Deactive also makes a panel drop an answer that is still on its way.
        foreach (var (i, (button, panel)) in tabButtons.Zip(rankTabPanels).Index())
        {
            if (i == index)
            {
                button.OnSelectTab();
                panel.Active();
            }
            else
            {
                button.OnDeselectTab();
                panel.Deactive();
            }
        }
    }

    public void SetActivePanelWait(bool shows) => waitObj.SetActive(shows);
}

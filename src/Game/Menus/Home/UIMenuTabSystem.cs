/*
 * Keeps one tab selected and turns a change of index into three movements: the old panel slides
 * out, the new one comes in and the highlight follows. Taps arrive through OnSelect, while Active
 * selects the home tab. Free leaves currentIndex alone, so the next Active slides back from the
 * tab last open, or does nothing if that was home.
 */
namespace Nookery.Game;

/// <summary>The bar of tabs: it slides the panels sideways and a highlight under the chosen button.</summary>
public class UIMenuTabSystem : Component, IChecked
{
    public const float SwitchSeconds = 0.25f;
    public const int HomeTab = 2;

    const float SelectedWidth = 340;
    const float LeaveBeyond = 500;

    public UIMenuTabButton[] tabButtons;
    public UIMenuTabPanel[] tabPanels;
    public CanvasRect enableRect;
    public CanvasRect holder;

    /// <summary>-1 until the first tab is selected.</summary>
    public int currentIndex { get; private set; } = -1;

    /// <summary>
    /// The other buttons share what the selected one leaves: a holder 1140 wide with five tabs
    /// gives (1140 - 340) / 4 = 200, which puts the highlight for index 2 at 400.
    /// </summary>
    float UnselectedWidth => (holder.Extent.X - SelectedWidth) / (tabButtons.Length - 1);

    public IEnumerable<string> Check()
    {
        if (tabButtons.Length <= HomeTab || tabPanels.Length < tabButtons.Length)
            yield return $"expected at least {HomeTab + 1} tab buttons, and a panel for each";
    }

    public void Initialize()
    {
        foreach (var (index, button) in tabButtons.Index())
        {
            button.Initialize();
            button.OnSelect += () => SelectTab(index);
        }

        foreach (var panel in tabPanels)
            panel.Initialize();
    }

    public void Active() => SelectTab(HomeTab);

    public void Free()
    {
        foreach (var panel in tabPanels)
            panel.Dispose();
    }

    public void SelectTab(int index)
    {
        if (index == currentIndex)
            return;

        // Completing the slides, instead of dropping them, leaves panels and highlight at their
        // ends before new ones start.
        Tween.Kill(this, complete: true);
        var width = UIManager.Instance.GetCanvasSize().X;
        // From tab 1 to 3 this is 1: the old panel leaves to the left and the new one enters from
        // the right.
        var side = currentIndex < index ? 1 : -1;

        if (currentIndex >= 0)
        {
            var leaving = tabPanels[currentIndex];
            tabButtons[currentIndex].Deactive(animate: true);
            leaving.SlideXTo(-side * (width + LeaveBeyond), SwitchSeconds).WithId(this).Then(leaving.Deactive);
        }

        var coming = tabPanels[index];
        tabButtons[index].Active(SelectedWidth - UnselectedWidth);
        coming.Active();
        coming.rectTransform.position = new(side * width, 0);
        coming.SlideXTo(0, SwitchSeconds).WithId(this);

        enableRect.SlideXTo(CalculatePosX(index), SwitchSeconds).Eased(Ease.OutQuart).WithId(this);
        currentIndex = index;
    }

    public float CalculatePosX(int index) => Math.Max(0, index) * UnselectedWidth;
}

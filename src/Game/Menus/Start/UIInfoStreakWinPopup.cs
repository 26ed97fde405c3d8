namespace Nookery.Game;

/// <summary>Explains what wins in a row are good for.</summary>
public class UIInfoStreakWinPopup : PopupUI
{
    public Button closeBtn;
    public SceneObject contentRect;
    public Template streakWin;

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(closeBtn, Dismiss);

        var steps = StreakWin.MakeRow(streakWin, contentRect);
        StreakWin.FillRow(steps, steps.Count - 1);
    }
}

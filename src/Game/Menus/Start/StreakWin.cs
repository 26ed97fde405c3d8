namespace Nookery.Game;

/// <summary>One step of the win streak: so many wins in a row give so many seconds.</summary>
public class StreakWin : Component
{
    public Image fillImg;
    public Text bonusText;
    public Text streakText;
    public Image icon;
    public Sprite[] sprites = [];

    /// <summary>One step for each entry of the bonus table.</summary>
    public static List<StreakWin> MakeRow(Template step, SceneObject row) =>
        [.. ConfigManager.Instance.GetStreakWinBonus().Select(_ => step.Spawn<StreakWin>(row))];

    /// <summary>Writes the steps of a row, and fills the first <paramref name="reached"/> of them.</summary>
    public static void FillRow(List<StreakWin> steps, int reached)
    {
        var bonus = ConfigManager.Instance.GetStreakWinBonus();
        for (var i = 0; i < Math.Min(steps.Count, bonus.Length); i++)
            steps[i].Initialize(i, bonus[i], i < reached);
    }

    public void Initialize(int idx, int bonus, bool isActive)
    {
        fillImg.fill = isActive ? 1 : 0;
        bonusText.SetAmount($"+{bonus}s");
        streakText.SetKey("win_count", idx + 1);
        icon.sprite = sprites[idx % sprites.Length];
        icon.UseNativeSize();
    }
}

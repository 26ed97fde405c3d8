namespace Nookery.Game;

/// <summary>The roller bonuses side by side, with a dab of paint that marks one of them.</summary>
public sealed class MultiplierTrack : Component, IChecked
{
    /// <summary>The label of each step. Bonuses beyond these have no place of their own.</summary>
    public Text[] posX = [];

    public Sprite[] XSprites = [];
    public CanvasRect curBgX;
    public Image iconX;

    public int StepCount => Math.Min(posX.Length, StarStreak.Bonuses.Length);

    protected override void OnDisabled() => Tween.Kill(this);

    /// <summary>Writes the bonuses and sets the marker on a step, or on the nearest that there is.</summary>
    public void Mark(int step)
    {
        Tween.Kill(this);
        foreach (var (i, label) in posX.Index())
        {
            label.Object.SetActive(i < StepCount);
            label.text = $"X{StarStreak.BonusAfter(i)}";
        }

        step = Math.Clamp(step, 0, StepCount - 1);
        (curBgX.position, iconX.sprite) = (posX[step].Rect.position, XSprites[step]);
    }

    public void Slide(int step, float seconds, Action? onLanded = null)
    {
        if (step >= StepCount)
            return;

        curBgX.SlideTo(posX[step].Rect.position, seconds).Eased(Ease.Linear).WithId(this).Then(() =>
        {
            iconX.sprite = XSprites[step];
            curBgX.Get<ClipPlayer>()?.Play("Land");
            onLanded?.Invoke();
        });
    }

    public IEnumerable<string> Check() => posX.Length > 0 && posX.Length == XSprites.Length ? [] : ["expected a sprite for each step"];
}

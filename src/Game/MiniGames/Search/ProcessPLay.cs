/*
 * Writes a search's clock and count on the board, and lets the first count set off the banner.
 */
namespace Nookery.Game;

/// <summary>The board with a search's clock and count, and the banner that says once what to do.</summary>
public sealed class ProcessPLay : Component
{
    const float BannerIn = 25, BannerOut = 200, SlideSeconds = 0.5f;

    public Text txtTime;
    public Text txtProcess;
    public Image fillImg;
    public CanvasRect txtTut;

    bool activeTxtTut;

    /// <summary>
    /// Rounds to the nearest second and stops at zero: 59.5 gives 60, 59.4 gives 59, and -2 gives
    /// 0.
    /// </summary>
    public void UpdateTime(float seconds) => txtTime.SetClock((long)MathF.Floor(MathF.Max(seconds, 0) + 0.5f));

    public void UpdateCount(int cur, int max)
    {
        txtProcess.text = $"{cur}/{max}";
        // Without the cast, 3 of 12 would give 0 instead of 0.25.
        UpdateProcess((float)cur / max);
        if (activeTxtTut)
            return;

        activeTxtTut = true;
        // Both delays run from the same moment, so the banner starts in at 1.5 seconds and out at
        // 4.
        CallAfter(1.5f, () => txtTut.SlideYTo(BannerIn, SlideSeconds).Eased(Ease.Linear));
        CallAfter(4, () => txtTut.SlideYTo(BannerOut, SlideSeconds).Eased(Ease.Linear));
    }

    public void UpdateProcess(float share) => fillImg.fill = share;

    public void ActionAddTime()
    {
        txtTime.color = new(0, 1, 0);
        Tween.Sequence().Append(Object.ScaleTo(1.5f, 0.15f)).Append(Object.ScaleTo(1, 0.2f)).EndsWith(Object)
            .Then(() => txtTime.color = Color.White);
    }
}

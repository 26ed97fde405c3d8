namespace Nookery.Game;

/// <summary>Shows the frames per second, averaged over half a second.</summary>
public sealed class FrameRateCounter : Component
{
    public Text label;

    int frames;
    float seconds;

    protected override void OnFrame()
    {
        frames++;
        seconds += Time.RealDelta;
        if (seconds < 0.5f)
            return;

        label.SetNumber((int)MathF.Round(frames / seconds));
        (frames, seconds) = (0, 0);
    }
}

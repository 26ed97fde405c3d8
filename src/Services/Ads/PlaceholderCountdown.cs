using Nookery.Game;

namespace Nookery.Services;

/// <summary>The real seconds of a full-screen placeholder. They stand while the window is minimised, and close nothing.</summary>
public sealed class PlaceholderCountdown : Component
{
    public const float Seconds = 5;

    PlaceholderView view;
    AdFormatInfo info;
    Image ring;
    Text number;
    Action turned;
    Action ranOut;
    float watched;
    bool wasAway;

    public int Page { get; private set; } = 1;

    public bool IsOver => watched >= Seconds;

    protected override void OnPaused() => wasAway = true;

    protected override void OnFrame()
    {
        // The first frame after the return is as long as the absence, where the window makes none in between.
        if (wasAway || IsOver)
        {
            wasAway = GameHost.Current!.IsPaused;
            return;
        }

        watched += Time.RealDelta;
        ring.fill = Math.Min(watched / Seconds, 1);
        number.SetNumber((long)MathF.Ceiling(Seconds - watched));

        if (Page < info.Pages && watched >= Seconds / 2)
        {
            Page++;
            Swap("first", "second");
            turned();
        }

        if (!IsOver)
            return;

        Swap("countdown", "done");
        if (info.IsRewarded)
            Swap("watch", "earned");
        ranOut();
    }

    internal void Begin(AdFormatInfo info, Action turned, Action ranOut)
    {
        (this.info, this.turned, this.ranOut, view) = (info, turned, ranOut, Get<PlaceholderView>()!);
        (ring, number) = (view.Part("ring").Get<Image>()!, view.Part("seconds").Get<Text>()!);
        (ring.fill, wasAway) = (0, GameHost.Current!.IsPaused);
        if (!info.IsRewarded)
            Swap("watch", "may-close");
    }

    void Swap(string from, string to)
    {
        view.Part(from).SetActive(false);
        view.Part(to).SetActive(true);
    }
}

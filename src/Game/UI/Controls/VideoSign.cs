namespace Nookery.Game;

/// <summary>
/// The film on a button that pays for a video. Whoever has bought ads off is paid without one and sees no film, also when that was bought
/// from under the button's popup.
/// </summary>
public sealed class VideoSign : Component
{
    /// <summary>What stands beside the film, and without it in the middle.</summary>
    public CanvasRect? words;

    float wordsBeside;

    protected override void OnCreated() => wordsBeside = words?.position.X ?? 0;

    protected override void OnEnabled() => Follow();

    protected override void OnFrame() => Follow();

    void Follow()
    {
        var shows = !AdsHelper.isRemoveAds(flagCheckGift: true);
        if (Get<Image>() is not { } film || film.Enabled == shows)
            return;

        film.Enabled = shows;
        words?.position = words.position with { X = shows ? wordsBeside : 0 };
    }
}

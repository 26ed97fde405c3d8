using Nookery.Game;

namespace Nookery.Services;

/// <summary>A placeholder on the screen, above every canvas of the game. A tap beside its close button is only reported.</summary>
public sealed class PlaceholderView : Component
{
    // An ad is measured as on a phone that is 360 points wide, whatever the monitor.
    const float PixelsPerPoint = Screen.Width / 360f;
    const float NarrowestStrip = 900;
    const float SmallestCard = 0.6f;

    static readonly Vector2 cardSize = new(900, 640);

    PlaceholderAds layer;
    AdShow how;
    bool isClosed;

    public AdNetwork Network { get; private set; }
    public AdFormat Format { get; private set; }
    public AdShape Shape { get; private set; }

    /// <summary>All of it that shows. A tap on it is a click.</summary>
    public SceneObject Body => Part("body");

    public SceneObject CloseButton => Part("close");

    internal Canvas Canvas => Get<Canvas>()!;
    internal Action? Clicked { get; set; }
    internal Action? Closed { get; set; }

    protected override void OnDestroyed()
    {
        Screen.Resized -= Fit;
        layer.Remove(this);
    }

    public SceneObject Part(string name) => Object.Branch().First(part => part.Name == name);

    /// <summary>Where an ad beside the game stands, in pixels of the screen. It never leaves the safe area.</summary>
    internal static Rect AreaOf(AdShape shape, AdShow how)
    {
        var room = Screen.SafeArea;
        var width = how.Width > 0 ? Math.Min(how.Width * PixelsPerPoint, room.Width) : room.Width;
        var size = shape == AdShape.Strip
            ? new(Math.Max(width, NarrowestStrip), SdkUtil.getHeightBanner())
            : cardSize * Math.Max(width / cardSize.X, SmallestCard);

        var height = how.Position switch { AD_BANNER_POS.BOTTOM => 0, AD_BANNER_POS.CENTER => 0.5f, _ => 1 };
        var corner = room.Min + (room.Size - size) * new Vector2(0.5f, height) + how.Offset * PixelsPerPoint;
        return new(Vector2.Clamp(corner, room.Min, room.Max - size), size);
    }

    internal static PlaceholderView Open(PlaceholderAds layer, PlaceholderPlugin plugin, AdFormat format, AdShape shape)
    {
        var key = shape switch { AdShape.Strip => "strip", AdShape.Card => "card", _ => "full-screen" };
        var view = Content.Require<Template>("ui/ads/" + key).Spawn().Add<PlaceholderView>();
        (view.layer, view.Network, view.Format, view.Shape) = (layer, plugin.Network, format, shape);
        view.Object.SurvivesScenes = true;

        view.Part("network").Get<Text>()!.SetKey("placeholder_served_by", plugin.Name);
        view.Body.Get<Button>()!.onClick.Add(view.Click);
        view.CloseButton.Get<Button>()!.onClick.Add(view.Close);
        Screen.Resized += view.Fit;
        layer.Add(view);
        return view;
    }

    internal void Place(AdShow wish)
    {
        how = wish;
        Fit();
    }

    internal void TakeDown() => Object.OrNull()?.Destroy();

    void Fit()
    {
        if (Shape == AdShape.FullScreen)
            return;

        var (area, body) = (AreaOf(Shape, how), Body);
        body.Rect!.anchorMin = body.Rect.anchorMax = Vector2.Zero;
        body.Rect.position = area.Center;
        if (Shape == AdShape.Strip)
            body.Rect.size = area.Size;
        else
            body.LocalScale = new(area.Width / cardSize.X);
    }

    void Click()
    {
        if (!isClosed)
            Clicked?.Invoke();
    }

    void Close()
    {
        if (isClosed)
            return;

        isClosed = true;
        Closed?.Invoke();
    }
}

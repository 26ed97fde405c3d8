/*
 * Turns the screen's safe rectangle into anchors, which are fractions of the screen, and writes
 * them to the registered panels. Refresh does the work, at creation, when a panel is added and
 * when the screen, the banner's room or the purchases change. It also renews needsBannerRoom, on
 * which GetHeightBanner relies until the next Refresh, while the banner's height is read once.
 */
using R3;

namespace Nookery.Game;

/// <summary>Keeps the registered panels clear of notches, and above the banner while there is one.</summary>
public class SafeArea : Singleton<SafeArea>
{
    public bool ConformX = true;
    public bool ConformY = true;
    public bool Logging;

    readonly List<SafeAreaPanel> panels = [];
    IDisposable? purchases;
    bool needsBannerRoom;
    float height;

    protected override void OnCreated()
    {
        base.OnCreated();
        height = SdkUtil.getHeightBanner();
        Refresh();
        UIManager.OnChangeScreen += OnChangeScreen;
        AdsHelper.BannerRoomChanged += Refresh;
        purchases = Observer.GetObservable(ObserverName.purchase_success, 0).Subscribe(_ => Refresh());
    }

    protected override void OnDestroyed()
    {
        // These events are static and would otherwise keep calling Refresh on a destroyed
        // component.
        UIManager.OnChangeScreen -= OnChangeScreen;
        AdsHelper.BannerRoomChanged -= Refresh;
        purchases?.Dispose();
    }

    public Rect GetSafeArea() => Screen.SafeArea;

    /// <summary>The banner's share of the screen's height.</summary>
    public float GetHeightBanner() => needsBannerRoom ? height / Screen.Height : 0;

    public void AddPanel(SafeAreaPanel panel)
    {
        if (panels.Contains(panel))
            return;

        panels.Add(panel);
        Refresh();
    }

    public void RemovePanel(SafeAreaPanel panel) => panels.Remove(panel);

    public void Refresh()
    {
        needsBannerRoom = Scenes.Find<AdsHelper>()?.NeedsBannerRoom == true;

        var safe = GetSafeArea();
        var (x, width) = ConformX ? (safe.X, safe.Width) : (0, Screen.Width);
        var (y, tall) = ConformY ? (safe.Y, safe.Height) : (0, Screen.Height);
        // On a screen 2000 high, a safe area from 100 with a height of 1800 gives anchors 0.05 and
        // 0.95.
        var (min, max) = (new Vector2(x, y) / Screen.Size, new Vector2(x + width, y + tall) / Screen.Size);

        // With a negative corner the panels keep the anchors they had.
        if (Vector2.Min(min, max) is { X: >= 0, Y: >= 0 })
        {
            foreach (var panel in panels)
            {
                panel.Rect.anchorMin = panel.isSetBanner && needsBannerRoom ? new(0, GetHeightBanner()) : min;
                panel.Rect.anchorMax = max;
            }
        }

        if (Logging)
        {
            Log.Info($"New safe area applied to {Name}: x={x}, y={y}, w={width}, h={tall} " +
                $"on full extents w={Screen.Width}, h={Screen.Height}");
        }
    }

    void OnChangeScreen(Vector2 size) => Refresh();
}

namespace Nookery.Engine;

/// <summary>Shows one page at a time: the player swipes sideways, and it snaps to the nearest page.</summary>
public class Carousel : Component, ICanvasPart, IDragTarget
{
    const float SnapSeconds = 0.12f;

    // A swipe over this share of a page turns it.
    const float SwipeShare = 0.15f;

    /// <summary>Its shown children are the pages, which the carousel puts one width of this part apart. It clips them.</summary>
    public CanvasRect content;

    public float spacing;

    /// <summary>After the last page comes the first.</summary>
    public bool loops = true;

    /// <summary>Its shown children are toggles, of which the one for the present page is on.</summary>
    public SceneObject? dots;

    /// <summary>Comes with the page's index whenever another page is chosen.</summary>
    public Signal<int> onPageChanged = new();

    readonly List<CanvasRect> pages = [];
    PointerEvent? dragger;
    float grip;
    float speed;

    // Both count pages and run on past the ends while it loops.
    float shown;
    int goal;

    /// <summary>The page that is in the middle, or on its way there.</summary>
    public int Page { get; private set; }

    public int PageCount
    {
        get
        {
            FindPages();
            return pages.Count;
        }
    }

    public bool IsDragging => dragger is not null;

    bool Wraps => loops && pages.Count > 1;

    float Pitch => Math.Max(1, content.Extent.X + spacing);

    protected override void OnCreated() => Clipper.MakeWindow(content.Object, Object);

    protected override void OnDisabled()
    {
        dragger = null;
        shown = goal;
    }

    protected override void OnLateFrame()
    {
        FindPages();
        if (dragger is { IsDown: false })
            dragger = null;

        if (!IsDragging && shown != goal)
            shown = Math.Abs(goal - shown) * Pitch < 0.2f ? goal : Maths.Follow(shown, goal, ref speed, SnapSeconds, Time.RealDelta);

        PlacePages();
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        if (dragger is { IsDown: true } || ScrollView.PassesOn(pointer, this, horizontal: true, vertical: false))
            return;

        dragger = pointer;
        grip = shown + Canvas.ScreenToLocal(content.Object, pointer.PressPosition).X / Pitch;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (dragger != pointer)
            return;

        var wanted = grip - pointer.PositionIn(content).X / Pitch;
        shown = Wraps ? wanted : float.Lerp(Math.Clamp(wanted, 0, Math.Max(0, pages.Count - 1)), wanted, 0.3f);
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (dragger != pointer)
            return;

        dragger = null;
        speed = 0;
        var swiped = (Canvas.ScreenToLocal(content.Object, pointer.PressPosition).X - pointer.PositionIn(content).X) / Pitch;
        if (!pointer.IsCancelled && Math.Abs(swiped) > SwipeShare)
            Choose(goal + Math.Sign(swiped) * Math.Max(1, (int)MathF.Round(Math.Abs(swiped))));
    }

    public void Next()
    {
        FindPages();
        Choose(goal + 1);
    }

    /// <summary>Shows a page without sliding and announces it, even if it was the present one: the way to start a carousel.</summary>
    public void JumpTo(int page)
    {
        page = Math.Clamp(page, 0, Math.Max(0, PageCount - 1));
        shown = goal = Page = page;
        PlacePages();
        if (pages.Count > 0)
            onPageChanged.Invoke(page);
    }

    void Choose(int place)
    {
        var before = Page;
        goal = Wraps ? place : Math.Clamp(place, 0, Math.Max(0, pages.Count - 1));
        Page = Wraps ? (goal % pages.Count + pages.Count) % pages.Count : goal;
        if (Page != before)
            onPageChanged.Invoke(Page);
    }

    void FindPages()
    {
        var before = pages.Count;
        pages.Clear();
        for (var i = 0; i < content.Object.Children.Count; i++)
        {
            if (content.Object.Children[i] is { IsActive: true } child && child.Rect is { } page)
                pages.Add(page);
        }

        if (pages.Count != before)
            shown = goal = Page = Math.Clamp(Page, 0, Math.Max(0, pages.Count - 1));
    }

    void PlacePages()
    {
        for (var i = 0; i < pages.Count; i++)
        {
            var away = Wraps ? MathF.IEEERemainder(i - shown, pages.Count) : i - shown;
            if (pages[i].position.X != away * Pitch)
                pages[i].position = pages[i].position with { X = away * Pitch };
        }

        var index = 0;
        for (var i = 0; dots.Exists() && i < dots.Children.Count; i++)
        {
            if (dots.Children[i] is { IsActive: true } child && child.Get<Toggle>() is { } dot && dot.isOn != (index++ == Page))
                dot.SetQuietly(!dot.isOn);
        }
    }
}

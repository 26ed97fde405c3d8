namespace Nookery.Engine;

/// <summary>Fills a scroll view with any number of equal rows from the top or the left, reusing the few that can be seen.</summary>
public class RecyclingList : Component
{
    public ScrollView scrollView;
    public Template row;
    public float spacing;

    /// <summary>Free pixels before the first row and after the last.</summary>
    public float padding;

    readonly List<(CanvasRect Part, int Index)> made = [];
    Action<SceneObject, int>? fillRow;

    public int Count { get; private set; }

    int Axis => scrollView.horizontal ? 0 : 1;

    // Rows follow one another to the right, but downwards.
    int Direction => scrollView.horizontal ? 1 : -1;

    float Pitch => Math.Max(1, made[0].Part.Extent[Axis] + spacing);

    protected override void OnLateFrame() => PlaceRows();

    /// <summary>Shows so many rows. <paramref name="fill"/> is called with a row's object and index whenever it comes into view.</summary>
    public void Show(int count, Action<SceneObject, int> fill)
    {
        Count = Math.Max(0, count);
        fillRow = fill;
        if (made.Count == 0)
        {
            scrollView.onScrolled.Add(_ => PlaceRows());
            MakeRow();
        }

        var content = scrollView.content;
        content.Extent = content.Extent.WithElement(Axis, Math.Max(0, Count * Pitch - spacing) + 2 * padding);
        for (var i = 0; i < made.Count; i++)
            made[i] = (made[i].Part, -1);

        PlaceRows();
    }

    /// <summary>Brings a row to the start of the view, as far as the end of the list allows.</summary>
    public void ScrollTo(int index)
    {
        if (made.Count == 0)
            return;

        var hidden = scrollView.content.Extent[Axis] - scrollView.Viewport.Extent[Axis];
        var share = hidden > 0 ? Math.Clamp(index * Pitch / hidden, 0, 1) : 0;
        if (scrollView.horizontal)
            scrollView.HorizontalPosition = share;
        else
            scrollView.VerticalPosition = 1 - share;

        PlaceRows();
    }

    void MakeRow()
    {
        var part = row.Spawn(scrollView.content.Object).GetOrAdd<CanvasRect>();
        part.Object.SetActive(false);
        made.Add((part, -1));
    }

    void PlaceRows()
    {
        if (fillRow is null)
            return;

        var view = scrollView.Viewport.Extent[Axis];
        while (made.Count < Math.Min(Count, (int)(view / Pitch) + 2))
            MakeRow();

        var share = scrollView.horizontal ? scrollView.HorizontalPosition : 1 - scrollView.VerticalPosition;
        var passed = share * Math.Max(0, scrollView.content.Extent[Axis] - view) - padding;
        var first = Math.Clamp((int)(passed / Pitch), 0, Math.Max(0, Count - made.Count));

        // An index always falls to the same object, so that a row which stays in view is not filled again.
        for (var index = first; index < first + made.Count; index++)
        {
            var (part, holds) = made[index % made.Count];
            if (holds == index)
                continue;

            made[index % made.Count] = (part, index);
            part.Object.SetActive(index < Count);
            if (index < Count)
            {
                Place(part, index);
                fillRow(part.Object, index);
            }
        }
    }

    void Place(CanvasRect part, int index)
    {
        var size = part.Extent[Axis];
        var start = scrollView.horizontal ? 0 : 1;
        part.anchorMin = part.anchorMin.WithElement(Axis, start);
        part.anchorMax = part.anchorMax.WithElement(Axis, start);
        part.position = part.position.WithElement(Axis, Direction * (padding + index * Pitch) + (part.pivot[Axis] - start) * size);
    }
}

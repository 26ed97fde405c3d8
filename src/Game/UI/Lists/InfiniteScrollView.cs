namespace Nookery.Game;

/// <summary>A list of equally tall rows that counts from the bottom and moves a few row objects along as it scrolls.</summary>
public class InfiniteScrollView : Component
{
    public ScrollView scrollRect;
    public CanvasRect content;
    public Template rowTemplate;
    public int totalDataCount = 1000;
    public int buffer = 5;
    public float spacing = 10;
    public bool isReversed;

    readonly List<ScrollItem> items = [];
    float itemHeight;

    protected override void OnStarted()
    {
        itemHeight = rowTemplate.Root.Rect!.size.Y;
        var visibleCount = (int)MathF.Ceiling(scrollRect.Viewport.Extent.Y / itemHeight) + buffer;
        for (var i = 0; i < visibleCount; i++)
            items.Add(rowTemplate.Spawn<ScrollItem>(content.Object));

        PlaceRows(first: 0);
        content.Extent = content.Extent with { Y = spacing * (totalDataCount - 1) + itemHeight * totalDataCount };
        if (isReversed)
            scrollRect.VerticalPosition = 1;

        scrollRect.onScrolled.Add(OnScroll);
        OnScroll(scrollRect.ScrollPosition);
    }

    void OnScroll(Vector2 position)
    {
        var offset = position.Y * Math.Max(0, content.Extent.Y - scrollRect.Viewport.Extent.Y);
        if (offset < 0)
            return;

        var first = (int)(offset / (itemHeight + spacing));
        DebugSystem.Log($"{first}");
        PlaceRows(first);
    }

    void PlaceRows(int first)
    {
        for (var i = 0; i < items.Count; i++)
        {
            var (row, index) = (items[i], first + i);
            row.Object.SetActive(index < totalDataCount);
            row.Object.Rect!.position = new(0, itemHeight / 2 + (itemHeight + spacing) * index);
            if (index < totalDataCount)
                row.SetData(index);
        }
    }
}

/// <summary>A row of an <see cref="InfiniteScrollView"/>; a list that shows data derives its rows from it.</summary>
public class ScrollItem : Component
{
    public virtual void SetData(int index) { }
}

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

    readonly List<CanvasRect> items = [];
    float itemHeight;

    protected override void OnStarted()
    {
        itemHeight = rowTemplate.Root.Rect!.size.Y;
        var visibleCount = (int)MathF.Ceiling(scrollRect.Viewport.Extent.Y / itemHeight) + buffer;
        for (var i = 0; i < visibleCount; i++)
        {
            var row = rowTemplate.Spawn<ScrollItem>(content.Object);
            row.SetData(i);
            items.Add(row.Object.Rect!);
        }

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
        if (offset >= 0)
            PlaceRows((int)(offset / (itemHeight + spacing)));
    }

    void PlaceRows(int first)
    {
        for (var i = 0; i < items.Count; i++)
        {
            items[i].Object.SetActive(first + i < totalDataCount);
            items[i].position = new(0, itemHeight / 2 + (itemHeight + spacing) * (first + i));
        }
    }
}

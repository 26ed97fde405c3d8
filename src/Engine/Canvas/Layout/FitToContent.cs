namespace Nookery.Engine;

/// <summary>Gives a part the size that its row, column, grid, text or image would like.</summary>
public class FitToContent : Layout
{
    public bool width;
    public bool height;

    /// <summary>Added to the preferred size.</summary>
    public Vector2 margin;

    protected override void NoteInputs(LayoutInputs inputs)
    {
        // Its own size is left out, so that a row above which overrules it has the last word instead of an endless quarrel.
        var wanted = LayoutSize.PreferredBy(Rect) + margin;
        inputs.Note(width ? wanted.X : -1, height ? wanted.Y : -1);
    }

    protected override void Arrange()
    {
        var wanted = LayoutSize.PreferredBy(Rect) + margin;
        Rect.Extent = new Vector2(width ? wanted.X : Rect.Extent.X, height ? wanted.Y : Rect.Extent.Y);
    }
}

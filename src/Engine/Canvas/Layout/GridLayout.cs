namespace Nookery.Engine;

/// <summary>Places its children in cells of one size, row by row.</summary>
public class GridLayout : ChildLayout
{
    public Vector2 cellSize = new(100, 100);
    public Vector2 spacing;

    /// <summary>With neither columns nor rows given, a row holds as many cells as fit.</summary>
    public int columns;

    public int rows;

    /// <summary>A last row that is not full follows <see cref="ChildLayout.align"/> instead of starting at the left.</summary>
    public bool alignsLastRow;

    protected override void NoteInputs(LayoutInputs inputs)
    {
        base.NoteInputs(inputs);
        inputs.Note(cellSize.X, cellSize.Y, spacing.X, spacing.Y);
        inputs.Note(columns, rows, alignsLastRow ? 1 : 0);
    }

    protected override Vector2 PlaceParts()
    {
        var count = Parts.Count;
        if (count == 0)
            return Vector2.Zero;

        var pitch = cellSize + spacing;
        var inRow = Math.Clamp(CellsInRow(count, pitch.X), 1, count);
        var block = new Vector2(inRow, (count + inRow - 1) / inRow) * pitch - spacing;
        var lean = align.FromTopLeft();
        var start = (Room - block) * lean;

        for (var i = 0; i < count; i++)
        {
            var (row, column) = Math.DivRem(i, inRow);
            var missing = alignsLastRow ? Math.Max(0, (row + 1) * inRow - count) : 0;
            Place(Parts[i], start + new Vector2(column + missing * lean.X, row) * pitch, cellSize);
        }

        return block;
    }

    int CellsInRow(int count, float pitch)
    {
        if (columns > 0)
            return columns;

        return rows > 0 ? (count + rows - 1) / rows : (int)((Room.X + spacing.X + 0.01f) / Math.Max(1, pitch));
    }
}

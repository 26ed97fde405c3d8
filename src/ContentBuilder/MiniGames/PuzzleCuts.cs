using System.Text.Json;

namespace Nookery.ContentBuilder;

/// <summary>One way to cut a picture: a drawing with a named group for each piece, which together cover it exactly once.</summary>
sealed class PuzzleCuts
{
    // Pieces are filtered smoothly, so each reaches this many pixels under its neighbours, and no seam shows between placed ones.
    const int Bleed = 2;

    // A pixel on a cut is shared, and its shares of 255 add up only roughly.
    const int LeastCover = 100, MostCover = 410;

    readonly int width;
    readonly int height;
    readonly List<Cutout> pieces;

    /// <summary>For each pixel, top row first, the piece that has most of it.</summary>
    readonly int[] owners;

    public PuzzleCuts(Drawing drawing, int width, int height)
    {
        (this.width, this.height, owners) = (width, height, new int[width * height]);
        pieces = [.. drawing.TopGroups.Select(group => drawing.Cut(group, density: 1)).OfType<Cutout>()];

        var picture = new Rect(0, 0, width, height);
        if (pieces.Find(piece => picture.Intersect(piece.Box) != piece.Box) is { } outside)
        {
            outside.Group.Report($"\"{outside.Group.Name}\" reaches beyond the picture");
            pieces.Clear();
            return;
        }

        var (cover, most) = (new int[owners.Length], new int[owners.Length]);
        foreach (var (index, piece) in pieces.Index())
        {
            for (var i = 0; i < piece.Pixels.Length; i++)
            {
                var at = ((int)piece.Corner.Y + i / piece.Width) * width + (int)piece.Corner.X + i % piece.Width;
                var share = (int)(piece.Pixels[i] >> 24);
                cover[at] += share;
                if (share > 0 && share >= most[at])
                    (most[at], owners[at]) = (share, index);
            }
        }

        if (Array.FindIndex(cover, sum => sum < LeastCover) is >= 0 and var gap)
            drawing.Whole.Report($"the cuts leave a gap at {gap % width} {gap / width}");
        if (Array.FindIndex(cover, sum => sum > MostCover) is >= 0 and var twice)
            pieces[owners[twice]].Group.Report($"the cuts overlap at {twice % width} {twice / width}");
    }

    /// <summary>The layout as the game reads it: boxes and bit masks that count rows from the bottom.</summary>
    public string ToJson() => JsonSerializer.Serialize(new { pieces = pieces.Select(Describe) });

    /// <summary>A board with the cuts drawn on it, through which a little of the picture shows.</summary>
    public Texture Mould(Cutout picture)
    {
        Color board = Color.FromBytes(243, 226, 196), line = Color.FromBytes(186, 150, 112);
        var mould = new Texture(width, height);
        for (var at = 0; at < owners.Length; at++)
        {
            var (x, y, pixel) = (at % width, at / width, picture.Pixels[at]);
            var paper = Color.Lerp(board, Color.FromBytes((byte)pixel, (byte)(pixel >> 8), (byte)(pixel >> 16)), 0.2f);
            var strangers = (2 * Bleed + 1) * (2 * Bleed + 1) - CountAround(x, y, owners[at]);
            mould.Pixels[at] = Color.Lerp(paper, line, MathF.Min(strangers / 8f, 1)).ToPremultiplied();
        }

        return mould;
    }

    object Describe(Cutout piece, int index)
    {
        var (left, top) = (Math.Max((int)piece.Corner.X - Bleed, 0), Math.Max((int)piece.Corner.Y - Bleed, 0));
        var across = Math.Min((int)piece.Box.Max.X + Bleed, width) - left;
        var down = Math.Min((int)piece.Box.Max.Y + Bleed, height) - top;

        var bits = new byte[(across * down + 7) / 8];
        for (var i = 0; i < across * down; i++)
        {
            if (CountAround(left + i % across, top + down - 1 - i / across, index) > 0)
                bits[i / 8] |= (byte)(1 << i % 8);
        }

        var bitmask = Convert.ToBase64String(bits);
        return new { name = piece.Group.Name, minX = left, minY = height - top - down, width = across, height = down, bitmask };
    }

    int CountAround(int x, int y, int owner)
    {
        var count = 0;
        for (var row = y - Bleed; row <= y + Bleed; row++)
        {
            for (var column = x - Bleed; column <= x + Bleed; column++)
                count += owners[Math.Clamp(row, 0, height - 1) * width + Math.Clamp(column, 0, width - 1)] == owner ? 1 : 0;
        }

        return count;
    }
}

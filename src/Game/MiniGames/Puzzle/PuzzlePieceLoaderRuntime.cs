namespace Nookery.Game;

/// <summary>One piece of a layout: its box in the picture, counted from the lower left, and which pixels of that are its own.</summary>
public sealed class PuzzlePieceData
{
    public string name = "";
    public int minX, minY, width, height;

    /// <summary>Base64 of one bit for each pixel, row by row from the bottom, the lowest bit of each byte first.</summary>
    public string bitmask = "";
}

/// <summary>Cuts a picture into pieces after one of its layouts.</summary>
public sealed class PuzzlePieceLoaderRuntime : Component
{
    public Texture? sourceImage;
    public TextAsset[] jsonDatas = [];
    public float pixelsPerUnit = Maths.PixelsPerUnit;

    /// <summary>In the order of the strip. Each lies under an object that marks its place.</summary>
    public List<SpriteRenderer> pieceRenderers { get; } = [];

    public static bool[] DecodeBitmask(string base64, int length)
    {
        var bytes = Convert.FromBase64String(base64);
        var bits = new bool[length];
        for (var i = 0; i < length && i / 8 < bytes.Length; i++)
            bits[i] = (bytes[i / 8] >> (i % 8) & 1) != 0;
        return bits;
    }

    /// <summary>Gives the layout that was drawn.</summary>
    public int GenRandomLevel()
    {
        var layout = Dice.Range(0, jsonDatas.Length);
        GenerateFromJson(layout);
        return layout;
    }

    public void GenerateFromJson(int n)
    {
        pieceRenderers.Clear();
        if (sourceImage is not { } picture || jsonDatas.ElementAtOrDefault(n) is not { } layout)
            return;

        foreach (var piece in Json.Read<Wrapper>(layout.Text)?.pieces ?? [])
        {
            if (piece is not null && Cut(picture, piece) is { } texture)
                pieceRenderers.Add(Place(piece, texture, picture));
        }

        ShufflePieces();
    }

    public void ShufflePieces() => Dice.Shuffle(pieceRenderers);

    /// <summary>Null for a piece without a pixel, or one whose box leaves the picture.</summary>
    static Texture? Cut(Texture picture, PuzzlePieceData piece)
    {
        if (piece is not { minX: >= 0, minY: >= 0, width: > 0, height: > 0 }
            || piece.width > picture.Width - piece.minX || piece.height > picture.Height - piece.minY)
            return null;

        var bits = DecodeBitmask(piece.bitmask ?? "", piece.width * piece.height);
        if (!bits.Contains(true))
            return null;

        // A layout counts rows from the bottom, a texture from the top.
        var texture = new Texture(piece.width, piece.height);
        for (var i = 0; i < bits.Length; i++)
        {
            var (row, column) = Math.DivRem(i, piece.width);
            if (bits[i])
                texture.Pixels[(piece.height - 1 - row) * piece.width + column] =
                    picture.Pixels[(picture.Height - 1 - piece.minY - row) * picture.Width + piece.minX + column];
        }

        texture.MarkChanged();
        return texture;
    }

    SpriteRenderer Place(PuzzlePieceData piece, Texture texture, Texture picture)
    {
        var middle = new Vector2(piece.minX + (piece.width - picture.Width) / 2f, piece.minY + (piece.height - picture.Height) / 2f);
        var holder = new SceneObject("Partent_" + piece.name, Object) { LocalPosition = (middle / pixelsPerUnit).WithZ(0) };
        var renderer = new SceneObject(piece.name, holder).Add<SpriteRenderer>();
        renderer.sprite = new(texture) { Density = pixelsPerUnit / Maths.PixelsPerUnit };
        return renderer;
    }

    sealed class Wrapper
    {
        public List<PuzzlePieceData?>? pieces = [];
    }
}

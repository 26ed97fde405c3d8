namespace Nookery.Game;

public enum DifficultyPiecePuzzle { Easy, Medium, Hard }

/// <summary>A piece's place in the strip, from 1, and its picture.</summary>
public sealed record Piece(int id, Sprite contentImg);

/// <summary>A picture to piece together at leisure: it has no clock and no end, and nothing of it is saved.</summary>
public sealed class Level_PiecePuzzle : LevelMiniGameBase, IChecked
{
    const int MouldOrder = -999;

    public DifficultyPiecePuzzle difficulty;
    public PuzzlePieceLoaderRuntime puzzlePieceLoaderRuntime;

    /// <summary>Shows where the pieces go. A hard puzzle keeps the sprite that it has.</summary>
    public SpriteRenderer moldMask;

    /// <summary>In the order of the strip.</summary>
    public List<ItemPiece> itemPieces { get; } = [];

    public IEnumerable<string> Check() =>
        from layout in Enumerable.Range(0, puzzlePieceLoaderRuntime.jsonDatas.Length)
        where difficulty == DifficultyPiecePuzzle.Hard ? moldMask.sprite is null : !Content.Has<Sprite>(MouldKey(layout))
        select $"the layout {layout + 1} has no mould";

    public override void Initialize(InfoLevelMiniGame info)
    {
        base.Initialize(info);
        Object.LocalPosition = new(0, 2, 0);

        var layout = puzzlePieceLoaderRuntime.GenRandomLevel();
        moldMask.sortingOrder = MouldOrder;
        if (difficulty != DifficultyPiecePuzzle.Hard)
            moldMask.sprite = Content.Find<Sprite>(MouldKey(layout));

        foreach (var renderer in puzzlePieceLoaderRuntime.pieceRenderers)
        {
            renderer.Object.Add<FlatBox>().size = renderer.LocalBounds.Size.XY();
            itemPieces.Add(renderer.Object.Add<ItemPiece>());
            itemPieces[^1].Initialize(new(itemPieces.Count, renderer.sprite!));
        }

        UIManager.Instance.ShowScreen<UIScreenPlayPiecePuzzle>().SpawnBtnPiece(itemPieces);
    }

    string MouldKey(int layout) => $"PiecePuzzle/Mask_{difficulty}/Mask_{layout + 1}";
}

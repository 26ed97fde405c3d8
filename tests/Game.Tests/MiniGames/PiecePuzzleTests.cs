/*
 * Plays the piece puzzle with a simulated finger, from the menu route through dragging the pieces
 * to the way back home. Open waits until a level can be played, and Drag takes a piece from its
 * button to a point on the screen. Puzzle and Hud look up the current objects at each use, so they
 * hold only while a puzzle is open. One test feeds masks to the loader directly, and another
 * checks that an unreadable layout leaves the rest of the game working.
 */
namespace Nookery.Game.Tests;

public sealed class PiecePuzzleTests
{
    static Level_PiecePuzzle Puzzle => (Level_PiecePuzzle)MiniGameCtrl.Instance.minigameObj!;

    static UIScreenPlayPiecePuzzle Hud => UIManager.Instance.GetScreenActive<UIScreenPlayPiecePuzzle>()!;

    [Fact]
    public void Every_layout_is_pieced_together_by_drags()
    {
        using var game = new GameRun();
        HashSet<string> done = [];
        // The test does not choose the layout, so it keeps visiting until all three have been
        // seen. A layout met before is left again without being played.
        for (var visit = 0; visit < 20 && done.Count < 3; visit++)
        {
            Open(game);
            if (done.Add(Puzzle.moldMask.sprite!.Key))
            {
                Assert.Equal(16, Puzzle.itemPieces.Count);
                foreach (var piece in Puzzle.itemPieces)
                {
                    // The piece itself already stands at its right place in the picture, so its
                    // own point is the target.
                    Drag(game, piece, to: game.ScreenPointOf(piece));
                    Assert.True(piece.isComplete);
                }
            }

            var left = Puzzle;
            game.Tap(Hud.btnBack);
            // The level must outlive the tap on the back button and be gone once home is reached;
            // the local variable keeps hold of it after the controller has let go.
            Assert.True(left.Exists());
            game.WaitForHome();
            Assert.False(left.Exists());
        }

        Assert.Equal(3, done.Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_piece_goes_back_after_a_wrong_drop_or_a_cancelled_drag_and_can_be_taken_again(bool losesFocus)
    {
        using var game = new GameRun();
        Open(game);
        var piece = Puzzle.itemPieces[0];
        var place = game.ScreenPointOf(piece);

        // The target is 150 off in both cases. With lost focus the drag is broken off while the
        // finger is still down, so the release comes too late to count as a drop.
        Drag(game, piece, to: place + new Vector2(0, 150), before: () =>
        {
            game.Host.SetFocus(!losesFocus);
            game.Run(0.1f);
            game.Host.SetFocus(true);
        });
        Assert.Equal((false, false), (piece.isComplete, piece.Object.IsActive));

        Drag(game, piece, to: place);
        Assert.True(piece.isComplete);
    }

    [Fact]
    public void A_mask_counts_rows_from_the_bottom_and_pieces_without_a_place_are_skipped()
    {
        using var host = new GameHost();
        var loader = new SceneObject("puzzle").Add<PuzzlePieceLoaderRuntime>();
        loader.sourceImage = new(3, 2);
        Array.Fill(loader.sourceImage.Pixels, 9u);
        loader.jsonDatas = [new("""
            { "pieces": [{ "width": 3, "height": 2, "bitmask": "Dg==" }, { "width": 3, "height": 2, "bitmask": "AA==" },
                         { "minX": 1, "width": 3, "height": 2, "bitmask": "Pw==" }] }
            """)];

        loader.GenerateFromJson(0);

        // One renderer for three entries: the second gives no piece, and the third starts at
        // column 1 with width 3, which runs past a picture 3 wide.
        Assert.Equal([9, 0, 0, 0, 9, 9], Assert.Single(loader.pieceRenderers).sprite!.Texture.Pixels);
    }

    [Theory]
    [InlineData("not JSON")]
    [InlineData("""{ "pieces": 7 }""")]
    [InlineData("""{ "pieces": [{ "width": 3, "height": 2, "bitmask": "not Base64!" }] }""")]
    public void A_layout_that_cannot_be_read_leads_home_and_leaves_the_rooms_playable(string layout)
    {
        // All three layouts get the same bad text, so it does not matter which one the game picks.
        using var game = new GameRun(new() { Texts = Enumerable.Range(1, 3).ToDictionary(n => $"minigames/puzzle/cuts-{n}", _ => layout) });
        var tookOneFinger = CamCtrl.Instance.dragCamera.takesOneFinger;
        MenuRoutes.OpenPiecePuzzle();
        game.Run(4);
        Assert.Equal((true, null), (game.IsHome, MiniGameCtrl.Instance.minigameObj));
        // A failed opening must leave the camera's finger setting as it was, because the rooms use
        // the same camera.
        Assert.Equal(tookOneFinger, CamCtrl.Instance.dragCamera.takesOneFinger);

        game.Tap(Gifts.Home.playBtn);
        game.WaitForRoom();
        game.Place();
    }

    static void Open(GameRun game)
    {
        MenuRoutes.OpenPiecePuzzle();
        game.RunUntil(() => MiniGameCtrl.Instance.minigameObj is not null && game.Popup<UILoadingPopup>() is null);
        // The level exists and the loading popup is gone, but the screen gets a little longer
        // before the first touch.
        game.Run(1.2f);
    }

    internal static void Drag(GameRun game, ItemPiece piece, Vector2 to, Action? before = null)
    {
        var from = Canvas.ScreenPointOf(piece.btnPiece!.Object);
        game.Host.Press(from);
        // Moves up from the button first, so that the piece is picked up before it is carried to
        // its target.
        game.Host.MoveTo(from + new Vector2(0, 150));
        game.Carry(piece, to);
        // Runs with the finger still down at the target, where a test can interrupt the drag.
        before?.Invoke();
        game.Host.Release();
        game.Run(0.2f);
    }
}

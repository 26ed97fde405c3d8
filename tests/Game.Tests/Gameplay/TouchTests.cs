/*
 * Feeds presses, drags, wheel turns and pans into small and full rooms and checks what the held
 * object, the level and the cameras do. The Bin, Dirt and Zip texts are opening phases that
 * SmallRoom.Game puts before the unpack phase, so a completed one shows as currentIndex moving
 * from 0 to 1. Time passes only as the game is run, which is why camera checks come after a wait.
 */
namespace Nookery.Game.Tests;

public sealed class TouchTests
{
    /// <summary>
    /// The bin stands at (3, 3) with a maxSpace of 1, so a peel let go at (-3, 3) is 6 units off
    /// and stays loose.
    /// </summary>
    const string Bin = """
        <object name="opening">
          <TrashCleanPhase trashPieces="peel" trashCan="bin" maxSpace="1" />
          <object name="bin" position="3 3" />
          <object name="peel"><FlatCircle radius="1" /><TrashPiece /></object>
        </object>
        """;

    /// <summary>
    /// The two heaps lie 6 units apart, so that one carry of the mop can reach the left one and
    /// leave the right one for the next.
    /// </summary>
    const string Dirt = """
        <object name="opening">
          <MoveCleanPhase cleaner="mop" trashes="left right" />
          <object name="mop"><FlatCircle radius="1" /><MoveCleaner /></object>
          <object name="left" position="-3 3"><SolidBox /><MoveCleanTrash /></object>
          <object name="right" position="3 3"><SolidBox /><MoveCleanTrash /></object>
        </object>
        """;

    const string Zip = """
        <object name="opening"><Phase /><FlatCircle radius="1" /><ZipFastener swipeDirection="Up" MinimumSwipeDistance="2" /></object>
        """;

    static Camera View => CamCtrl.Instance.mainCamera;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_interrupted_drag_leaves_the_item_loose_and_the_tray_awake(bool byPopup)
    {
        using var game = SmallRoom.Game();
        var level = game.StartRoom(SmallRoom.Entry());
        var item = game.NextItem;
        game.PickUp(item);
        // The item hangs over its own slot when the drag is cut short, where an ordinary release
        // would have placed it.
        game.Carry(item, game.ScreenPointOf(game.SlotOf(item)));

        if (byPopup)
        {
            UIManager.Instance.ShowPopup<UISettingPopup>();
            game.Host.Release();
            game.ClosePopups();
        }
        else
        {
            game.Host.SetFocus(false);
            game.Run(1);
        }

        Assert.Equal((0, InteractionType.None), (level.idxProcess, GameManager.Instance.interactHandler.interactionType));
        // Placing both items shows that the tray still gives out the second and that the
        // interrupted one can still be taken up.
        game.Place(game.Phase.items[1]);
        game.Place(item);
    }

    [Theory]
    [InlineData(Bin, "peel")]
    [InlineData(Dirt, "mop")]
    public void What_was_let_go_too_early_can_be_picked_up_again(string opening, string name)
    {
        using var game = SmallRoom.Game(opening: opening);
        var level = game.StartRoom(SmallRoom.Entry());
        var held = level.Object.Find($"opening/{name}")!.Get<BaseDraggableObject>()!;

        foreach (var x in new[] { -3, 3 })
        {
            // Checked at the start of both rounds: the second time it shows that the first release
            // did not finish the phase.
            Assert.Equal(0, level.currentIndex);
            // The screen point is worked out anew, because after the first round the object lies
            // somewhere else.
            game.Host.Press(game.ScreenPointOf(held));
            game.Carry(held, View.WorldToScreen(new(x, 3, 0)).XY());
            game.Host.Release();
        }

        Assert.Equal(1, level.currentIndex);
    }

    /// <summary>
    /// The minimum of 2 units falls between 190 and 210 pixels in this view. Moving 300 to the
    /// right neither helps nor spoils a swipe upwards, and 300 downwards does not count at all.
    /// </summary>
    [Theory]
    [InlineData(0, 210, 1)]
    [InlineData(300, 210, 1)]
    [InlineData(0, 190, 0)]
    [InlineData(0, -300, 0)]
    public void A_swipe_is_judged_on_its_own_axis(float right, float up, int successes)
    {
        using var game = SmallRoom.Game(opening: Zip);
        var zip = game.StartRoom(SmallRoom.Entry()).Object.GetInChildren<ZipFastener>()!;

        game.Host.Drag(game.ScreenPointOf(zip), game.ScreenPointOf(zip) + new Vector2(right, up));

        Assert.Equal(successes, zip.Successes);
    }

    [Fact]
    public void Zooming_and_panning_stay_within_the_room_and_rest_while_an_item_is_held()
    {
        using var game = SmallRoom.Game();
        game.StartRoom(SmallRoom.Entry());
        // A camera's size is half its height: the wide box of 19.2 gives 9.6, and the close one of
        // 12.8 gives 6.4 below.
        Assert.Equal(9.6f, View.size, 0.01f);

        Input.Feed(TouchPhase.Moved, Screen.Size / 2);
        Input.FeedWheel(20);
        game.Run(1);
        Assert.Equal(6.4f, View.size, 0.01f);

        game.Host.Drag(new(1000, 1000), new(50, 1000));
        game.Run(1);
        // The close view may move until its edge meets that of the wide one: 10.8 / 2 - 7.2 / 2 =
        // 1.8.
        Assert.Equal(1.8f, View.Object.Position.X, 0.01f);

        game.Place(game.Phase.items[1]);
        // Placing an item is a drag as well, so an unchanged camera shows that a held item does
        // not pan the view.
        Assert.Equal(1.8f, View.Object.Position.X, 0.01f);
    }

    [Fact]
    public void A_second_camera_zooms_to_the_widest_view_and_hands_the_picture_back()
    {
        using var game = SmallRoom.Game(opening: """
            <object name="opening">
              <Phase /><CamAnim timeMoveCam="1" delayCam="0.5" />
              <object name="shot"><Camera size="2" depth="5" /></object>
            </object>
            """);
        var shot = game.StartRoom(SmallRoom.Entry()).Object.GetInChildren<Camera>()!;

        shot.Object.GetInParents<CamAnim>()!.DefaultCamAnim();
        game.Run(1.2f);
        // After 1.2 seconds the move of 1 second is over but the delay of 0.5 is not, so the shot
        // has the wide size and still runs. At 1.7 seconds both have passed and the main camera
        // takes over.
        Assert.Equal(View.size, shot.size, 0.01f);
        Assert.True(shot.IsRunning);
        game.Run(0.5f);
        Assert.False(shot.IsRunning);

        // The shot is switched on again and moved away, so that the way back starts from a state
        // that differs from the main camera in both size and position.
        shot.Object.SetActive(true);
        (shot.size, shot.Object.Position) = (2, new(3, 3, -10));
        shot.Object.GetInParents<CamAnim>()!.BackToCamPos();
        game.Run(0.6f);
        Assert.Equal((View.size, View.Object.Position, false), (shot.size, shot.Object.Position, shot.IsRunning));
    }

    [Fact]
    public void A_solid_room_turns_up_to_its_limit_and_takes_items_while_turned()
    {
        using var game = new GameRun();
        var level = game.StartRoom(1001);

        game.Host.Drag(new(50, 1500), new(1000, 1500));
        game.Run(1);
        // The angle is compared without its sign, as only the limit matters here and not the
        // direction in which the drag turns the room.
        Assert.Equal(45, MathF.Abs(Maths.TurnBetween(0, level.baseObj!.LocalAngles.Y)), 0.1f);

        game.PlaceAll();
        game.WaitForPopup<UIWinPopup>();
        // The room has turned back to its starting angle by the time the win popup shows.
        Assert.Equal(0, Maths.TurnBetween(0, level.baseObj.LocalAngles.Y), 0.1f);
    }
}

/// <summary>
/// Counts completed swipes, since a number tells none from one and one from two, which a flag could
/// not.
/// </summary>
public sealed class ZipFastener : BaseSwipeableObject
{
    public int Successes { get; private set; }

    public override void SuccessSwipe()
    {
        base.SuccessSwipe();
        Successes++;
    }
}

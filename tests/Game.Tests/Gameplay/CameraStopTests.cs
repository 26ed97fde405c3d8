/*
 * Checks where the camera stands at each stop of a room, and that dragging a solid thing doesn't
 * turn the room. Tests with solid rooms build a two-phase template in SolidRooms and turn the view
 * with real drags through Turn; the others use the shared small room or a shipped one. Results are
 * measured on screen with AssertIsInTheMiddle or as the camera's x, which is 12 at the second
 * stop. Camera moves take game time, so a test runs the game before it measures.
 */
namespace Nookery.Game.Tests;

public sealed class CameraStopTests
{
    static Camera View => CamCtrl.Instance.mainCamera;

    [Theory]
    [InlineData(0)]
    [InlineData(900)]
    public void The_second_stop_of_a_solid_room_is_in_the_middle_however_the_first_was_turned(float drag)
    {
        using var game = SolidRooms();
        var level = game.StartRoom(SmallRoom.Entry());
        // Slot 2 belongs to the second phase, which stands at x = 12, the centre of the second
        // view box.
        var middle = level.Object.GetAllInChildren<Placement3D>().Single(slot => slot.id == 2);
        // The turn comes before the first item is placed, so a leftover angle from stop one would
        // push the second stop off centre.
        Turn(game, drag);
        game.Place();
        game.Run(2);
        AssertIsInTheMiddle(game, middle);

        Turn(game, -900);
        AssertIsInTheMiddle(game, middle);

        var item = game.NextItem;
        // The released item doesn't lie exactly on the slot, so it gets 100 pixels of tolerance
        // where the slot gets 5.
        game.Phase.SpawnItem(item, move: false);
        game.Run(0.5f);
        AssertIsInTheMiddle(game, item, within: 100);

        game.Place(item);
        game.WaitForPopup<UIWinPopup>();
        AssertIsInTheMiddle(game, middle);
    }

    [Fact]
    public void A_script_moves_the_camera_on_as_far_as_the_last_stop()
    {
        using var game = SmallRoom.Game(phases: 2);
        var level = game.StartRoom(SmallRoom.Entry());

        level.ForceNextCamPos();
        // The room has two stops, so the second call has nowhere to go: the index must stay at 1
        // and x at 12.
        level.ForceNextCamPos();
        game.Run(1);

        Assert.Equal(1, level.camIndex);
        Assert.Equal(12, View.Object.Position.X, 0.01f);
    }

    [Fact]
    public void A_vip_room_that_was_left_in_a_task_comes_back_at_the_stop_of_that_task()
    {
        using var game = SmallRoom.Game(phases: 2, ending: """<object name="ending"><Phase /></object>""");
        // Items 1 to 4 fill both furnishing phases and two phases are marked done, so the room
        // resumes at its ending. The camera must already be at the last stop, x = 12, and not at x
        // = 0.
        DataManager.Instance.SaveLevel(SmallRoom.Id, ["1", "2", "3", "4"], 42);
        DataManager.Instance.SetHomePhaseVipDone(SmallRoom.Id, 2);

        game.StartRoom(SmallRoom.Entry(LevelType.Vip));
        game.Run(1);

        Assert.Equal(12, View.Object.Position.X, 0.01f);
    }

    [Fact]
    public void An_ending_that_begins_with_the_room_has_the_camera_to_itself()
    {
        using var game = new GameRun();
        // The first visit only collects the item names. Saving them all as placed makes the second
        // visit begin with the ending.
        var names = game.StartRoom(5036).Object.GetAllInChildren<Item>().ConvertAll(item => item.Name);
        GameManager.Instance.BackToMenuNoLoading();
        DataManager.Instance.SaveLevel(5036, names, 42);

        var ending = game.StartRoom(5036).Object.GetInChildren<Level5036>()!;

        // The pinch camera must be off before the ending moves the view, or both would steer the
        // same camera.
        Assert.False(CamCtrl.Instance.pinchCamera.Object.IsActive);
        game.RunUntil(() => ending.IsMoveCamera);
        game.WaitForPopup<UIRateMapVipPopup>();
    }

    [Fact]
    public void A_solid_item_that_is_let_go_behind_the_top_bar_sinks_to_where_it_can_be_picked_up()
    {
        using var game = SolidRooms();
        game.StartRoom(SmallRoom.Entry());
        var item = game.NextItem;
        game.PickUp(item);
        // Drops the item 90 pixels from the top right corner. Placing it afterwards succeeds only
        // if it has moved to a spot where a press reaches it.
        game.Carry(item, new(Screen.Width - 90, Screen.Height - 90));
        game.Host.Release();
        game.Run(0.3f);

        game.Place(item);
    }

    [Fact]
    public void A_solid_thing_follows_the_finger_and_leaves_the_room_unturned()
    {
        using var game = SolidRooms("""<object name="ball" position="-2 0 0"><SolidBox /><BaseDragable3D /></object>""");
        var level = game.StartRoom(SmallRoom.Entry());
        var ball = level.Object.GetInChildren<BaseDragable3D>()!;
        var goal = game.ScreenPointOf(ball) + new Vector2(400, 200);

        game.Host.Press(game.ScreenPointOf(ball));
        game.Host.MoveTo(goal, frames: 5);
        game.Run(0.5f);
        game.Host.Release();

        Assert.Equal(0, Vector2.Distance(goal, game.ScreenPointOf(ball)), 2f);
        // The same finger movement could also turn the room, so an unchanged rotation shows that
        // the ball alone took the drag.
        Assert.Equal(Quaternion.Identity, level.baseObj!.Rotation);
    }

    static void Turn(GameRun game, float pixels)
    {
        // The drag is centred on x = 540: 900 runs from 90 to 990, -900 runs back, and 0 is a
        // press without movement. The second of running lets the turn settle.
        game.Host.Drag(new(540 - pixels / 2, 1500), new(540 + pixels / 2, 1500));
        game.Run(1);
    }

    static void AssertIsInTheMiddle(GameRun game, Component thing, float within = 5) =>
        Assert.Equal(0, Vector2.Distance(Screen.Size / 2, game.ScreenPointOf(thing)), within);

    /// <summary>Two solid rooms 12 units apart, each with a phase of one item whose slot is the room's middle.</summary>
    static GameRun SolidRooms(string more = "")
    {
        var template = $"""
            <object name="small">
              <Level phases="phase1 phase2">
                <viewDefault><box>0 0 0 6 6 6</box><box>12 0 0 6 6 6</box></viewDefault>
                <viewZoom><box>0 0 0 9 9 9</box><box>12 0 0 9 9 9</box></viewZoom>
              </Level>
              {Phase(1)}{Phase(2)}{more}
            </object>
            """;
        return new(new() { Templates = new() { [SmallRoom.Key] = template } });

        // Phase n stands at (n - 1) * 12, so phase 1 is at 0 and phase 2 at 12. These must match
        // the centres of the view boxes above, or a slot would not be the middle of its stop.
        static string Phase(int id) => $"""
            <object name="phase{id}" position="{(id - 1) * 12} 0 0">
              <HomeDecor3DPhase boxPoint="phase{id}" bgBase="floor{id}" coefficientDistance="0"
                                items="items{id}/{id}" placements="slots{id}/{id}" />
              <object name="floor{id}" />
              <object name="items{id}">
                <object name="{id}">
                  <MeshRenderer mesh="rooms/Level1001/art/teapot" /><SolidBox />
                  <Item3D id="{id}" meshRenderer="items{id}/{id}" meshCollider="items{id}/{id}" />
                </object>
              </object>
              <object name="slots{id}"><object name="{id}"><Placement3D id="{id}" canOpen="true" /></object></object>
            </object>
            """;
    }
}

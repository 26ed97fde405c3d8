/*
 * Checks what the scripts of single rooms do between the first placement and the ending, by
 * looking at clips, effects, sounds and popups. The tests on shipped rooms start one in their own
 * GameRun, fetch its script, place items or call the script, and let game time run before they
 * look. The last test spawns a small room from template text instead and needs no more than a
 * GameHost. Steps within a test build on each other, so their order matters.
 */
namespace Nookery.Game.Tests;

public sealed class RoomScriptTests
{
    const int Garden = 5036;

    /// <summary>
    /// The curtain is placed first and may only idle; the window, placed second, sets it moving.
    /// The tree's animation object must still be inactive then, and its clip is looked for only
    /// after the tree itself is placed.
    /// </summary>
    [Fact]
    public void The_wind_waits_for_window_and_curtain_and_leaves_a_tree_in_the_tray_alone()
    {
        using var game = new GameRun();
        var script = game.StartRoom(1).Get<Level1>()!;

        game.Place(script.curtain);
        game.Run(1);
        Assert.Equal("4_idle", script.curtain.skeletonAnimation!.Current()?.Name);

        game.Place(script.window);
        game.Run(1);
        Assert.Equal("4_action", script.curtain.skeletonAnimation.Current()?.Name);
        Assert.False(script.tree.skeletonAnimation!.Object.IsActive);

        game.Place(script.tree);
        game.Run(2);
        Assert.Equal("11_action", script.tree.skeletonAnimation.Current()?.Name);
    }

    [Fact]
    public void An_effect_bound_to_an_item_plays_just_behind_it_until_it_is_stopped()
    {
        using var game = new GameRun();
        var player = game.StartRoom(5).Object.Branch().Select(obj => obj.Get<PlayParticleSystem>()).OfType<PlayParticleSystem>().Single();
        var wand = (Item)game.Phase.items.Single(item => item.Name == "20");
        Assert.False(player.fx!.IsPlaying);

        game.AutoPlay(until: () => player.fx.IsPlaying);
        // Effect and item share one sorting number, so the comparison of Z below is what tells
        // which of them lies behind.
        Assert.Equal((true, wand.layerID), (wand.isDone, player.fx.sortingOrder));
        Assert.True(player.fx.Object.Position.Z > wand.Object.Position.Z);

        player.Stop();
        Assert.False(player.fx.IsPlaying);
    }

    [Fact]
    public void A_running_shower_follows_the_sound_switch()
    {
        using var game = new GameRun();
        var script = game.StartRoom(3).Get<Level3>()!;
        script.OnPlaceShower();
        UIManager.Instance.ShowPopup<UISettingPopup>();
        var settings = game.WaitForPopup<UISettingPopup>();

        // Each round checks first and taps afterwards. The three checks therefore see the sound on
        // at the start, off after one tap and on again after two.
        foreach (var isHeard in new[] { true, false, true })
        {
            Assert.Equal(isHeard, script.waterAudio.IsPlaying);
            game.Tap(settings.soundBtn);
            game.Run(0.5f);
        }
    }

    [Fact]
    public void The_waves_roll_in_again_and_again_until_the_beach_is_won()
    {
        using var game = new GameRun();
        var script = game.StartRoom(33).Get<Level33>()!;

        game.Run(script.timePlay * 2.5f);
        Assert.True(script.wavesAS.IsPlaying);

        game.PlaceAll();
        game.WaitForPopup<UIWinPopup>();
        Assert.False(script.wavesAS.IsPlaying);
        // Waits one more timePlay after the win, so that a repeat still pending at that moment
        // would be noticed.
        game.Run(script.timePlay);
        Assert.False(script.wavesAS.IsPlaying);
    }

    [Fact]
    public void The_garden_comes_alive_and_asks_for_its_rating_only_after_the_flight()
    {
        using var game = new GameRun();
        var ending = game.StartRoom(Garden).Object.GetInChildren<Level5036>()!;
        game.PlaceAll();

        game.RunUntil(() => ending.IsMoveCamera);
        // Tracks 0 to 2 of one skeleton are read at the same moment: the flight runs on the first
        // while two idle clips run on the others.
        Assert.Equal(["flight", "91_idle", "92_idle"], Enumerable.Range(0, 3).Select(track => ending.pegasusAnim!.Current(track)?.Name));
        Assert.Equal("38_idle", ending.fountainAnim!.Current(2)?.Name);
        Assert.Null(game.Popup<UIRateMapVipPopup>());
        game.WaitForPopup<UIRateMapVipPopup>();
    }

    [Fact]
    public void A_vip_room_left_during_its_ending_asks_for_nothing_at_home()
    {
        using var game = new GameRun();
        var ending = game.StartRoom(Garden).Object.GetInChildren<Level5036>()!;
        game.PlaceAll();
        game.RunUntil(() => ending.IsMoveCamera);
        // The wait for the start of the camera move has to come first. Before the move
        // IsMoveCamera is false, and this line alone would end at once.
        game.RunUntil(() => !ending.IsMoveCamera);
        game.Run(ending.timeEnding.Y + 0.1f);

        GameManager.Instance.BackToMenuNoLoading();
        // Ten seconds at home give a popup still scheduled by the room the time to appear.
        game.Run(10);
        Assert.Null(game.Popup<UIRateMapVipPopup>());
    }

    /// <summary>
    /// The second of two placements switches the egg on. After 1 second the egg hides and switches
    /// the chick on, which takes 1 second to reach the nest, so 2.1 seconds cover both with 0.1 to
    /// spare. The third placement goes beyond numberOfPlace and must not bring the egg back.
    /// </summary>
    [Fact]
    public void Props_hide_move_and_count_as_a_room_binds_them()
    {
        using var host = new GameHost(new() { Assemblies = [typeof(Level).Assembly] });
        var room = Template.Parse("""
            <object>
              <HandlePlaceItem numberOfPlace="2" OnPlaceDone="egg:SetActive(true)" />
              <object name="egg" active="false"><DelayHideObj timeDelayHide="1" objOn="chick" /></object>
              <object name="chick" active="false"><ItemMovePath root="chick" paths="nest" duration="1" isDoEnable="true" /></object>
              <object name="nest" position="3 4" />
            </object>
            """).Spawn<HandlePlaceItem>();
        SceneObject egg = room.Object.Find("egg")!, chick = room.Object.Find("chick")!;

        room.OnPlaceItem();
        Assert.False(egg.IsActive);
        room.OnPlaceItem();
        host.Run(2.1f);
        room.OnPlaceItem();

        Assert.Equal((false, true, new Vector3(3, 4, 0)), (egg.IsActive, chick.IsActive, chick.Position));
    }
}

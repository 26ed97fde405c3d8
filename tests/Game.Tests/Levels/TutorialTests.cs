/*
 * Drives the tutorial room in a simulated game and checks that the pointing hand, the tray buttons
 * and the spawning of items agree at each step. All tests but the compass one get their game from
 * Start, which opens level 1 as a novice with a fixed seed and lets three seconds pass. The
 * compass test needs the same room at a later index, so it builds its game itself. A test then
 * picks up, drops or places items, runs the game on and reads the hand's clip, the buttons or the
 * phase.
 */
namespace Nookery.Game.Tests;

public sealed class TutorialTests
{
    [Fact]
    public void The_hand_leads_through_three_items_and_then_the_tray_is_open()
    {
        using var game = Start();
        var hand = ((Level0)game.Level).handAnim;
        var buttons = game.Hud.GetListDecorButton();

        // Before each placement one more button is unlocked: 1, then 2, then 3. The hand has to be
        // within half a unit of buttons[guided], so the order of the button list is the order of
        // the guided steps.
        for (var guided = 0; guided < 3; guided++)
        {
            Assert.Equal("Start", hand.Current()?.Name);
            Assert.Equal(guided + 1, buttons.Count(button => button.isUnlock));
            Assert.True(Vector2.Distance(hand.Object.Position.XY(), buttons[guided].Object.Position.XY()) < 0.5f);
            game.Place(buttons[guided].Item);
            game.Run(2);
        }

        Assert.All(buttons, button => Assert.True(button.isUnlock));
        // The hand is looked at after a fourth item, so the test leaves open when exactly it
        // disappears after the third.
        game.Place();
        game.Run(2);
        Assert.False(hand.Object.IsActive);

        game.PlaceAll();
        game.WaitForPopup<UIWinPopup>();
        Assert.True(DataManager.Instance.IsLevelFinished(100));
    }

    [Fact]
    public void The_hand_shows_the_way_in_front_of_the_tray_but_not_of_a_popup()
    {
        using var game = Start();
        var hand = ((Level0)game.Level).handAnim;
        var item = game.NextItem;
        game.PickUp(item);
        game.RunUntil(() => hand.Object.IsActive);
        // The time counts from the moment the hand appears, not from the pick-up, so the hand is
        // near the slot when its position is compared.
        game.Run(0.95f);

        Assert.Equal(game.Hud.Object.Layer, hand.Object.Layer);
        var point = UIManager.Instance.UICamera.WorldToScreen(hand.Object.Position).XY();
        Assert.InRange(Vector2.Distance(point, game.ScreenPointOf(game.SlotOf(item))), 0, 40);

        // The pointer still holds the item from PickUp and has to let go before it can tap the
        // pause button.
        game.Host.Release();
        game.Pause();
        Assert.False(hand.Enabled);
    }

    [Fact]
    public void A_drop_that_misses_keeps_the_step_and_shows_the_way_again()
    {
        using var game = Start();
        var item = game.NextItem;
        game.PickUp(item);
        // This point is away from the item's slot, so the release counts as a miss and the item
        // stays unplaced.
        game.Carry(item, new(800, 1500));
        game.Host.Release();
        game.Run(1);

        Assert.True(game.SlotOf(item).hintObject!.Object.IsActive);
        Assert.Equal("Idle", ((Level0)game.Level).handAnim.Current()?.Name);
        // While the first item is out and unplaced, SpawnItem has to refuse another one by
        // returning false.
        Assert.False(game.Phase.SpawnItem(game.Phase.items[1], move: false));
        Assert.True(game.Place(item).isDone);
    }

    [Fact]
    public void The_first_room_can_be_lost()
    {
        using var game = Start();
        game.GiveUp(game.RunOutOfTime());
        Assert.True(game.Level.IsCompleted);
    }

    [Fact]
    public void With_the_box_in_place_of_the_row_the_tutorial_goes_on_after_its_first_item()
    {
        using var game = Start(new() { ["cf_box_unpack_item"] = 1 });
        for (var taken = 1; taken <= 5; taken++)
        {
            game.Tap(game.Hud.boxItemBtn);
            game.Run(1.5f);
            // Placed items stay in itemsSpawn, so its count equals the number taken so far and its
            // last element is the newest item.
            Assert.Equal(taken, game.Phase.itemsSpawn.Count);
            game.Place(game.Phase.itemsSpawn[^1]);
        }
    }

    [Theory]
    [InlineData("cf_mode_shuffle_item", 666)]
    [InlineData("cf_mode_shuffle_item_full", 666)]
    [InlineData("cf_mode_shuffle_item_full", 1)]
    public void In_a_shuffled_game_the_tutorial_still_offers_what_can_be_placed(string mode, int boxFrom)
    {
        using var game = Start(new() { [mode] = 1, ["cf_box_unpack_item"] = boxFrom });
        for (var guided = 0; guided < 3; guided++)
        {
            if (boxFrom == 1)
                game.Tap(game.Hud.boxItemBtn);
            else
                game.Tap(game.Hud.GetListDecorButton().Single(button => button.isUnlock && button.CheckUI()));
            game.Run(1.5f);
            game.Place(game.Phase.itemsSpawn[^1]);
            game.Run(1.5f);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_tutorial_goes_on_when_the_compass_places_an_item_on_a_later_level(bool isOut)
    {
        using var game = new GameRun(new() { Level = 4 });
        // Room 100 is the tutorial room. A copy of its entry with index 4 lets it run as the
        // fourth level.
        var entry = DataManager.Instance.GetInfoLevelById(100)!.Copy();
        entry.index = 4;
        game.StartRoom(entry);
        game.Run(1);
        GameRes.AddRes(RES_type.COMPASS, 1, "");
        if (isOut)
            game.Phase.SpawnItem(game.NextItem, move: false);
        else
            game.Hud.CloseBoosterPauseTime(false);
        game.Run(1);

        game.Tap(game.Hud.btnCompass);
        game.Run(3);
        // The compass has to bring the progress to exactly 1, whether the item was already out or
        // still in the tray. PlaceAll then shows that the rest can still be placed.
        Assert.Equal(1, game.Level.idxProcess);

        game.PlaceAll();
    }

    static GameRun Start(Dictionary<string, object>? prefs = null)
    {
        var game = new GameRun(new() { Level = 1, IsNovice = true, Prefs = prefs ?? [], Seed = 2 });
        game.Run(3);
        return game;
    }
}

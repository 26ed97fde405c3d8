/*
 * Types into the fields of the cheat popup, taps its buttons and looks at the player's data, the
 * popup or its text. xUnit creates the class anew for each case, so each has its own game with the
 * popup already open, and Dispose ends that game. Text goes in through Type, after which a field
 * may show something other than what was typed.
 */
namespace Nookery.Game.Tests;

public sealed class CheatPopupTests : IDisposable
{
    readonly GameRun game = new();
    readonly UICheatPanelPopup popup;

    public CheatPopupTests() => popup = game.Open<UICheatPanelPopup>();

    static DataManager Player => DataManager.Instance;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("5", 5)]
    [InlineData("0", 2)]
    [InlineData("999999", null)]
    public void A_jump_goes_to_the_level_that_the_field_shows_and_finishes_those_before(string typed, int? shown)
    {
        // A null stands for one past the last level, a number known only at run time. 999999 is
        // cut down to it, 0 is raised to 2, and 5 stays.
        var level = shown ?? Player.GetTotalLevel() + 1;
        Type(popup.levelInputField, typed);
        Assert.Equal($"{level}", popup.levelInputField.text);

        game.Tap(popup.applyLevelBtn);
        Assert.Equal((level, level), (DataManager.Level, DataManager.curLevel));
        game.Run(3);
        // Killing the game makes the check below rest on what was saved. After a jump to 5, the
        // first four levels of the list must be finished.
        game.Restart(killed: true);

        Assert.Equal(Player.listLevelsGame.Take(level - 1).Select(entry => entry.id),
            Player.GetLevelsData().Where(record => record.isFinished).Select(record => record.id));
    }

    [Fact]
    public void Coins_and_an_unknown_room_leave_the_popup_open_and_a_known_room_is_played()
    {
        var coins = DataManager.Gold;
        game.Tap(popup.getCoinBtn);
        Type(popup.idMapInputField, "987654");
        game.Tap(popup.playMapBtn);
        Assert.Equal((coins + 10_000, true), (DataManager.Gold, popup.isShowing));

        Type(popup.idMapInputField, "7");
        game.Tap(popup.playMapBtn);
        Assert.Equal((7, false), (game.WaitForRoom().currentInfo.id, popup.isShowing));
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("0", 0)]
    [InlineData("1", 1)]
    public void Rollers_are_added_for_a_positive_number_which_closes_the_popup(string typed, int added)
    {
        DataManager.SetLevel(ConfigManager.Instance.GetTurnOnStarStreak() + 1);
        Type(popup.rollerInputField, typed);

        game.Tap(popup.addRoller);

        Assert.Equal((added, added == 0), (StarStreak.Rollers, popup.isShowing));
    }

    [Theory]
    [InlineData("1", "1", "Everything Fine!")]
    [InlineData("1", "4", "Level Error:2,3,")]
    [InlineData("3", "3", "Level Error:3,")]
    [InlineData("3", "2", "Nothing was tested: no level lies in this range.")]
    [InlineData("9000", "9999", "Nothing was tested: no level lies in this range.")]
    public void The_bundle_test_names_the_levels_of_its_range_that_fail_and_ends_an_earlier_one(string from, string to, string result)
    {
        game.Host.ExpectsErrors = true;
        var levels = Player.listLevelsGame;
        (levels[1].downloadInfo, levels[2].otherBundles) = (new(), [new() { key = "rooms/Gone" }]);
        Type(popup.startLevelInputField, from);
        Type(popup.endLevelInputField, to);

        game.Tap(popup.testAllLevelBtn);
        // Starts the range test right after the test of all levels. The text must end up with the
        // result of the range alone.
        popup.testLevelBtn.onClick.Invoke();
        game.Run(6);

        Assert.Equal(result, popup.decsText.text);
    }

    void Type(TextInput field, string text)
    {
        game.Tap(field);
        field.text = text;
        field.EndEdit();
    }
}

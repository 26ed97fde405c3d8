/*
 * Taps and types at a toggle, a dropdown and a text input, and checks their values, looks and
 * callbacks. Each test shows a small canvas of its own, and the tap positions follow from the
 * rects in its markup. Text and keys go through Type and Hit, which also step a frame so that the
 * focused input has taken them before the next line runs.
 */
namespace Nookery.Engine.Tests;

public class WidgetTests : CanvasStage
{
    [Fact]
    public void A_toggle_flips_its_look_unless_its_group_is_out_of_use()
    {
        Show("""
            <object name="box" rect="center 0 0 200 200">
              <Image /><Group /><Toggle isOn="true" onLook="box/tick" />
              <object name="tick" rect="fill" />
            </object>
            """);
        var told = new List<bool>();
        Get<Toggle>("box").onChanged.Add(told.Add);

        Tap(0, 0);
        Get<Group>("box").interactable = false;
        // A second flip would add true to the list and show the tick again.
        Tap(0, 0);

        Assert.Equal([false], told);
        Assert.False(Find("box/tick").IsActive);
    }

    [Fact]
    public void A_dropdown_takes_a_choice_and_a_press_beside_it_only_closes_it()
    {
        Show("""
            <object name="pick" rect="center 0 0 400 100">
              <Image /><Dropdown label="pick/label" list="pick/list" row="pick/list/row" />
              <object name="label" rect="fill"><Text /></object>
              <object name="list" rect="center 0 -200 400 300">
                <Canvas sortingOrder="50" /><ColumnLayout />
                <object name="row" rect="center 0 0 400 100"><Image /><Toggle /><object name="text" rect="fill"><Text /></object></object>
              </object>
            </object>
            <object name="below" rect="center 0 -400 900 600"><Image /><Button /></object>
            """);
        // The list spans -50 to -350 with rows 100 high, so the tap at -300 meets the third row,
        // index 2. The button spans -100 to -700 and lies under that row as well as under the tap
        // at -600, yet it must count no click.
        var dropdown = Get<Dropdown>("pick");
        var clicks = CountClicks("below");
        dropdown.SetOptions(["Int", "String", "Float"]);

        Tap(0, 0);
        Tap(0, -300);
        Assert.Equal((2, "Float", false), (dropdown.value, dropdown.label.text, dropdown.IsOpen));

        Tap(0, 0);
        Tap(0, -600);
        Assert.Equal((2, false, 0), (dropdown.value, dropdown.IsOpen, clicks()));
    }

    /// <summary>
    /// Backspace removes the last character that was kept, so "1.2.3,45" becomes 1.2345 and then
    /// 1.234. The emoji is two UTF-16 units and must go as a whole. Nine digits are cut to the
    /// maximum of 8 before one is deleted.
    /// </summary>
    [Theory]
    [InlineData("Any", "a<b>é😀", "a<b>é", "a<b>é")]
    [InlineData("Any", "123456789", "1234567", "1234567")]
    [InlineData("WholeNumber", "-1a-2.34", "-123", "-123")]
    [InlineData("Decimal", "1.2.3,45", "1.234", "1.234")]
    [InlineData("LettersAndDigits", "a b-12", "ab1", "ab1")]
    [InlineData("Password", "open", "ope", "•••")]
    public void An_input_keeps_what_its_kind_allows_and_commits_on_a_press_elsewhere(string kind, string typed, string kept, string shown)
    {
        var input = ShowInput($"""kind="{kind}" maxLength="8" """);
        var committed = new List<string>();
        input.onEndEdit.Add(committed.Add);

        Tap(0, 0);
        Type(typed);
        Hit(Key.Backspace);
        Tap(0, 400);
        // The press elsewhere has ended the edit, so this digit must reach neither the committed
        // text nor the label.
        Type("1");

        Assert.Equal([kept], committed);
        Assert.Equal(shown, input.label.text);
    }

    [Fact]
    public void An_input_is_edited_at_its_caret_and_escape_takes_the_edit_back()
    {
        var input = ShowInput("""text="nook" """);

        // The text is aligned left in a box 600 wide, so a tap this far right puts the caret
        // behind the last letter. From there nook becomes noork, and deleting at the start leaves
        // oork.
        Tap(250, 0);
        Hit(Key.Left);
        Type("r");
        Hit(Key.Home);
        Hit(Key.Delete);
        Assert.Equal("oork", input.text);

        Hit(Key.Escape);
        Assert.Equal("nook", input.text);
        Assert.Null(TextInput.Focused);
    }

    void Type(string text)
    {
        Input.FeedText(text);
        Host.Step();
    }

    void Hit(Key key)
    {
        Input.FeedKey(key, isDown: true);
        Input.FeedKey(key, isDown: false);
        Host.Step();
    }

    TextInput ShowInput(string attributes)
    {
        Show($"""
            <object name="input" rect="center 0 0 600 100">
              <Image /><TextInput label="input/label" {attributes} />
              <object name="label" rect="fill"><Text align="Left" /></object>
            </object>
            """);
        return Get<TextInput>("input");
    }
}

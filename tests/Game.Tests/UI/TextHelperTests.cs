/*
 * Checks text helpers against a live Text: two countdown formats with their time-up callback, and
 * the shortening of a line to a given width. The limits for shortening are measured from the text
 * itself, so they don't depend on a particular font size.
 */
namespace Nookery.Game.Tests;

public sealed class TextHelperTests : IDisposable
{
    const long Minute = 60_000;

    readonly GameHost host = new(new() { Content = new Bundles() });
    readonly Text text = new SceneObject("text").Add<Text>();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Both formats report when no time is left, so the count is 2 at zero or below and 0
    /// otherwise. 1500 minutes are one day and one hour.
    /// </summary>
    [Theory]
    [InlineData(25 * 60, "1D:01H", "1D 01H 00M 00S", 0)]
    [InlineData(59, "00H:59M", "0D 00H 59M 00S", 0)]
    [InlineData(0, "", "0D 00H 00M 00S", 2)]
    [InlineData(-5, "", "0D 00H 00M 00S", 2)]
    public void Countdowns_show_what_is_left_and_tell_when_nothing_is(long minutes, string brief, string full, int timeUps)
    {
        var told = 0;
        text.CountTime(TimeHelper.GetUtcTime(), minutes * Minute, () => told++);
        Assert.Equal(brief, text.text);

        text.CountTime2(TimeHelper.GetUtcTime(), minutes * Minute, () => told++);
        Assert.Equal((full, timeUps), (text.text, told));
    }

    [Fact]
    public void A_line_keeps_room_for_its_ellipsis()
    {
        const string name = "Grandmother";
        // The word would fit this width, but it is cut because the line is filled only as far as
        // an ellipsis still fits. With room for five more dots it stays whole.
        text.AdjustContentTextInLine(text.GetTextWidth(name) + 2, name);
        Assert.Matches(@"^Grandm\w{1,4}\.\.\.$", text.text);

        text.AdjustContentTextInLine(text.GetTextWidth(name + "....."), name);
        Assert.Equal(name, text.text);
    }
}

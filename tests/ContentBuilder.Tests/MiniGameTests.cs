/*
 * Checks that the importers of the search game and the puzzle refuse content that a player could
 * not finish. Each case writes a small scene with its XML into scratch content, runs the importer
 * and passes the job to AssertRefused, where null stands for content that must be accepted.
 */
namespace Nookery.ContentBuilder.Tests;

public sealed class MiniGameTests : IDisposable
{
    /// <summary>
    /// The blue rect is painted after the coin and hides 14 of its 20 columns, which is too much
    /// for a thing to be found. The key lies free, from x = 20 to 40, so a wide view that starts at
    /// 30 cuts it.
    /// </summary>
    const string Scene = """
        <rect width='200' height='100' fill='white'/>
        <g id='key'><rect x='20' y='20' width='20' height='20' fill='#FF0000'/></g>
        <g id='coin'><rect x='120' y='20' width='20' height='20' fill='#FF0000'/></g>
        <rect x='120' y='20' width='14' height='20' fill='#0000FF'/>
        """;

    readonly ScratchContent content = new();

    public void Dispose() => content.Dispose();

    [Theory]
    [InlineData("", "<find name='key' />", null)]
    [InlineData("", "", "at least one")]
    [InlineData("", "<find name='cup' />", "no group")]
    [InlineData("", "<find name='key' /><find name='key' />", "twice")]
    [InlineData("", "<find name='coin' />", "is covered")]
    [InlineData("view='30 0 170 100'", "<find name='key' />", "outside the wide view")]
    [InlineData("close='0 0 300 100'", "<find name='key' />", "larger than the wide one")]
    public void A_search_that_cannot_be_won_is_refused(string views, string things, string? expected)
    {
        var job = content.Write("a/scene.svg", ScratchContent.Sketch(Scene)).Write("a/scene.xml", $"<search {views}>{things}</search>")
            .Job("a/scene.xml").Run(new SearchImporter());

        AssertRefused(job, expected);
    }

    /// <summary>
    /// The first piece fills x 0 to 100 of a picture 200 wide. A second one from 110 leaves 10
    /// columns bare, one from 90 doubles 10, and one from 100 with width 130 ends at 230.
    /// </summary>
    [Theory]
    [InlineData(100, 100, null)]
    [InlineData(110, 90, "leave a gap")]
    [InlineData(90, 110, "overlap")]
    [InlineData(100, 130, "beyond the picture")]
    public void Cuts_must_cover_the_picture_exactly_once(int left, int width, string? expected)
    {
        var cuts = $"""
            <g id='a'><rect width='100' height='100' fill='black'/></g>
            <g id='b'><rect x='{left}' width='{width}' height='100' fill='black'/></g>
            """;
        var job = content.Write("a/picture.svg", ScratchContent.Sketch(Scene)).Write("a/cuts.svg", ScratchContent.Sketch(cuts))
            .Write("a/picture.xml", "<puzzle difficulty='Easy'><layout cuts='cuts' /></puzzle>")
            .Job("a/picture.xml").Run(new PuzzleImporter());

        AssertRefused(job, expected);
    }

    static void AssertRefused(ImportJob job, string? expected)
    {
        if (expected is null)
            Assert.Empty(job.Problems);
        else
            Assert.Contains(expected, Assert.Single(job.Problems).Message);
    }
}

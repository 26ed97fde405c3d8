/*
 * Checks how an SVG drawing is parsed, cut into pictures and refused when it is wrong. Load writes
 * a body to scratch content, parses it and insists that no problem was reported; the tests then
 * cut groups from the result and measure the cutout or read single pixels through ColourAt. The
 * refusal test runs SheetImporter instead, since it needs the very problems that Load would fail
 * on. xUnit makes a new instance for each case, so the library of pieces is written afresh and
 * disposed of every time.
 */
using SkiaSharp;
using static Nookery.ContentBuilder.Tests.ScratchContent;

namespace Nookery.ContentBuilder.Tests;

public sealed class DrawingTests : IDisposable
{
    /// <summary>
    /// The library the piece elements draw from. The crate spans 20 by 20 with its foot in the
    /// middle of its lower edge, and its lid takes its colour from $body, so one colour changes
    /// both parts. The snake includes itself and must stay on the seventh line of the written file,
    /// because the refusal test expects that number.
    /// </summary>
    readonly ScratchContent content = new ScratchContent().Write("library/things.svg", Sketch("""
        <defs><linearGradient id="paint"><stop stop-color="$body"/><stop offset="1" stop-color="$body"/></linearGradient></defs>
        <g id="crate" colours="body:#F00 lid:$body-40" foot="10 20" transform="translate(77,33)">
          <rect y="10" width="20" height="10" fill="url(#paint)"/>
          <g id="lid"><rect width="20" height="10" fill="$lid"/></g>
        </g>
        <g id="snake"><piece name="snake"/></g>
        """));

    public void Dispose() => content.Dispose();

    [Fact]
    public void A_group_is_cut_in_place_with_what_it_inherits()
    {
        var drawing = Load("""
            <g transform="translate(150,10) scale(2)" fill="#00F" density="2">
              <g id="body" pivot="5 10">
                <rect width="40" height="10"/>
                <g id="tail"><rect y="10" width="5" height="5"/></g>
                <g id="wings" hidden="true"><rect x="-10" width="10" height="5"/></g>
              </g>
            </g>
            """);
        var body = drawing.Find("body")!;
        var cutout = drawing.Cut(body)!;

        // Scale 2 and the shift turn the 40 by 10 rect into 80 by 20 at (150, 10), and the tail
        // adds 10 below. The hidden wings would start at x = 130, so they are not counted.
        Assert.Equal(new Rect(150, 10, 80, 30), cutout.Box);
        // Density 2 makes 160 pixels of the 80 units; the pivot is 150 + 2 * 5 and 10 + 2 * 10.
        Assert.Equal((160, new Vector2(160, 30)), (cutout.Width, cutout.Pivot));
        Assert.Equal(SKColors.Blue, ColourAt(cutout, 220, 15));
        Assert.Equal(new Rect(150, 10, 80, 20), drawing.Cut(body, without: body.Children)!.Box);
        // A hidden group can still be cut when it is asked for by itself.
        Assert.Equal(new Rect(130, 10, 20, 10), drawing.Cut(drawing.Find("wings")!)!.Box);
    }

    [Fact]
    public void The_background_keeps_the_uses_of_a_group_that_is_left_out()
    {
        var drawing = Load("<g id='dot'><rect width='10' height='10' fill='#0F0'/></g><use href='#dot' x='50'/>");
        var background = drawing.CutBackground(without: drawing.TopGroups)!;

        Assert.Equal(drawing.Box, background.Box);
        // The dot itself is gone at x = 5, while its use, shifted by 50, is still painted at x =
        // 55.
        Assert.Equal(0, ColourAt(background, 5, 5).Alpha);
        Assert.Equal(SKColors.Lime, ColourAt(background, 55, 5));
    }

    [Fact]
    public void Pieces_stand_on_their_foot_and_one_colour_recolours_them()
    {
        var drawing = Load("""
            <piece id="red" name="crate" x="50" y="60"/>
            <g colours="sea:#00F"><piece id="blue" name="crate" x="120" y="60" scale="2" body="$sea"/></g>
            """);
        var all = drawing.CutBackground()!;

        // The foot (10, 20) lands on (50, 60), so the box starts at (40, 40); the translate on the
        // library's own group plays no part. At scale 2 the blue crate starts at (120 - 20, 60 -
        // 40).
        Assert.Equal(new Rect(40, 40, 20, 20), drawing.Cut(drawing.Find("red")!)!.Box);
        Assert.Equal(new Rect(100, 20, 40, 20), drawing.Cut(drawing.Find("blue/lid")!)!.Box);
        Assert.Equal((SKColors.Red, SKColors.Blue), (ColourAt(all, 50, 55), ColourAt(all, 120, 55)));
        // A point on the blue lid: still pure blue, but darker than the body, because the lid's
        // colour is reckoned from the new body colour.
        Assert.True(ColourAt(all, 120, 25) is { Red: 0, Green: 0, Blue: > 120 and < 220 });
    }

    /// <summary>
    /// The rect covers y 40 to 60. The blur is probed 6 above it and the shadow, moved up by 20, in
    /// its middle at y = 30, so both probes see nothing if the cut stops at the rect. A half-opaque
    /// fill gives an alpha near 128.
    /// </summary>
    [Theory]
    [InlineData("fill='#00000080'", 50, 120, 136)]
    [InlineData("fill='down(#00000080, #00000080)'", 50, 120, 136)]
    [InlineData("blur='8'", 34, 20, 110)]
    [InlineData("drop-shadow='0 -20 2 .5'", 30, 115, 140)]
    public void Soft_paint_is_not_cut_off(string attribute, int y, int leastAlpha, int mostAlpha)
    {
        var drawing = Load($"<g id='a'><rect x='20' y='40' width='160' height='20' {attribute}/></g>");

        Assert.InRange(ColourAt(drawing.Cut(drawing.Groups[0])!, 100, y).Alpha, leastAlpha, mostAlpha);
    }

    [Fact]
    public void The_outline_follows_each_island_but_neither_holes_nor_shadows()
    {
        var drawing = Load("""
            <g id="a">
              <shadow cx="100" cy="90" rx="90" ry="9"/>
              <circle cx="40" cy="40" r="25" fill="none" stroke="black" stroke-width="10"/>
              <rect x="120" y="20" width="50" height="30"/>
            </g>
            """);
        var outline = drawing.Cut(drawing.Groups[0])!.TraceOutline();

        Assert.Equal(2, outline.Length);
        Assert.InRange(outline[0].Length, 6, 24);
        // The ring's outer edge lies at 25 + 10 / 2 = 30 from its centre and its hole at 20, so
        // this range accepts the outer edge and rules out the hole.
        Assert.All(outline[0], point => Assert.InRange(Vector2.Distance(point, new Vector2(40, 40)), 28, 35));
        Assert.Equal(4, outline[1].Length);
    }

    /// <summary>
    /// The body starts on the second line of the written file, so an error in its first line is
    /// reported as 2. The unclosed rect is noticed one line later, and the snake is reported at its
    /// line in the library, not where the piece is used.
    /// </summary>
    [Theory]
    [InlineData("<rect width='1' height='1'", 3, "malformed XML")]
    [InlineData("<text>Hello</text>", 2, "unknown element <text>")]
    [InlineData("<circle r='1'\n fil='#000'/>", 3, "no attribute \"fil\"")]
    [InlineData("<circle/>", 2, "needs \"r\"")]
    [InlineData("<circle r='1o'/>", 2, "a number")]
    [InlineData("<circle r='1' fill='#12345'/>", 2, "a colour")]
    [InlineData("<g colours='a:#000'/><circle r='1' fill='down($a)'/>", 2, "a colour")]
    [InlineData("<circle r='1' fill='url(#gone)'/>", 2, "#id")]
    [InlineData("<path d='M0 0L10'/>", 2, "a path")]
    [InlineData("<g transform='translate(1,2) scael(2)'/>", 2, "translate(x,y)")]
    [InlineData("<g id='a'/>\n<g id='a'/>", 3, "used twice")]
    [InlineData("<g id='a'><use href='#a'/></g>", 2, "lead back")]
    [InlineData("<piece name='create'/>", 2, "no piece \"create\"")]
    [InlineData("<piece name='crate' bdy='#000'/>", 2, "body, lid")]
    [InlineData("<piece name='snake'/>", 7, "includes itself")]
    [InlineData("<g id='a'/>", 2, "shows nothing")]
    [InlineData("<g id='a'><circle r='9000'/></g>", 2, "at most 4096")]
    public void What_cannot_be_painted_is_refused_with_its_line(string body, int line, string message)
    {
        var problem = Assert.Single(content.Write("a.svg", Sketch(body)).Job("a.svg").Run(new SheetImporter()).Problems);

        Assert.Contains(message, problem.Message);
        Assert.Equal(line, problem.Line);
    }

    static SKColor ColourAt(Cutout cutout, float x, float y)
    {
        // Takes a point in the drawing's units: less the cutout's corner and times its density it
        // becomes a pixel, so tests need not know how much margin a cutout has.
        using var bitmap = SKBitmap.FromImage(cutout.ToImage());
        var at = (new Vector2(x, y) - cutout.Corner) * cutout.Density;
        return bitmap.GetPixel((int)at.X, (int)at.Y);
    }

    Drawing Load(string body)
    {
        var job = content.Write("a.svg", Sketch(body)).Job("a.svg");
        var drawing = Drawing.Load(job);
        Assert.Empty(job.Problems);
        return drawing;
    }
}

/*
 * Checks the command that draws a content key into a PNG file. Each test hands it arguments as a
 * shell would split them, then decodes the picture and looks at its size and middle pixel, or
 * expects a UsageException.
 */
using SkiaSharp;
using static Nookery.ContentBuilder.Tests.ScratchContent;

namespace Nookery.ContentBuilder.Tests;

public sealed class PictureCommandTests : IDisposable
{
    /// <summary>
    /// The cover is inactive, so the card shows its tint unless the cover is asked for; the red
    /// tile then fills it.
    /// </summary>
    readonly ScratchContent content = new ScratchContent()
        .Write("ui/kit.svg", Sketch("<g id='tile'><rect width='200' height='100' fill='#F00'/></g>"))
        .Write("ui/card.xml", """
            <object rect="center 0 0 300 200">
              <param name="tint" default="#00FF00"/>
              <Image color="{tint}"/>
              <object name="cover" rect="fill" active="false"><Image sprite="ui/tile"/></object>
            </object>
            """);

    public void Dispose() => content.Dispose();

    /// <summary>
    /// A whole drawing keeps its 200 by 100, while a sprite or layout gets 20 more on every side:
    /// 300 by 200 becomes 340 by 240, and scale 0.5 halves that to 170 by 120. An explicit size
    /// replaces the reckoned one. Keys ignore case and may hold a wildcard.
    /// </summary>
    [Theory]
    [InlineData("ui/kit", 200, 100, "#F00")]
    [InlineData("ui/tile", 240, 140, "#F00")]
    [InlineData("UI/Card", 340, 240, "#0F0")]
    [InlineData("ui/c* --set tint=#0000FF --scale 0.5", 170, 120, "#00F")]
    [InlineData("ui/card --show cover --size 1080x2400", 1080, 2400, "#F00")]
    public void A_key_is_drawn(string arguments, int width, int height, string middle)
    {
        var file = Path.Combine(content.Workspace.Repository, "out.png");

        // The file goes last, after any options, so this also checks that options may stand
        // between the key and the file.
        Assert.Equal(0, PictureCommand.Run(content.Workspace, [.. arguments.Split(' '), file]));

        using var picture = SKBitmap.Decode(file);
        Assert.Equal((width, height, SKColor.Parse(middle)), (picture.Width, picture.Height, picture.GetPixel(width / 2, height / 2)));
    }

    /// <summary>
    /// In turn: an unknown key, an unknown object to show, an unknown language, no output file, and
    /// a folder that does not exist.
    /// </summary>
    [Theory]
    [InlineData("ui/gone out.png")]
    [InlineData("ui/card out.png --show gone")]
    [InlineData("ui/card out.png --language xx")]
    [InlineData("ui/card")]
    [InlineData("ui/card gone/out.png")]
    public void A_wrong_command_is_explained(string arguments) =>
        Assert.Throws<UsageException>(() => PictureCommand.Run(content.Workspace, arguments.Split(' ')));

    [Fact]
    public void Help_is_no_mistake() => Assert.Equal(0, PictureCommand.Run(content.Workspace, ["--help"]));

    [Fact]
    public void A_checkout_without_content_is_told_so() =>
        Assert.Throws<UsageException>(() => PictureCommand.Run(new Workspace("gone"), ["ui/card", "out.png"]));
}

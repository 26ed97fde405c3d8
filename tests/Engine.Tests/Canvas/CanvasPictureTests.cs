/*
 * Checks what a canvas hands over for drawing, without a window: where its parts lie, in which
 * order and clip their quads are listed, and which triangles an image makes. Each test spawns its
 * parts with Show, changes the screen or a component, and then reads positions through Describe or
 * the list from Host.Draw. The last test measures allocation over running frames instead.
 */
namespace Nookery.Engine.Tests;

public class CanvasPictureTests : CanvasStage
{
    [Theory]
    [InlineData(0, 1080, 2400)]
    [InlineData(1, 864, 1920)]
    public void A_canvas_covers_a_taller_screen_by_width_or_by_height(float matchHeight, float width, float height)
    {
        Show("""<object name="all" rect="fill" />""");
        Stage.matchHeight = matchHeight;

        Screen.Fit(540, 1200);
        Host.Step();

        // The screen becomes 1080 × 2400. Matched by width, the canvas keeps 1080 units across;
        // matched by height, it keeps 1920 and the scale of 1.25 leaves 864 across.
        Assert.Equal($"0 0 {width} {height}", Describe("all"));
        // The upper right corner must land on the screen's own corner, whatever the canvas counts
        // as its size.
        var corner = Find("all").Rect!.WorldArea.At(Vector2.One).WithZ(0);
        Assert.Equal(0, Vector2.Distance(Screen.Size, Stage.Camera.WorldToScreen(corner).XY()), 0.1f);
    }

    [Fact]
    public void A_part_inside_the_safe_area_follows_a_notch()
    {
        Show("""<object name="safe"><InsideSafeArea /></object>""");

        Screen.Insets = new(0, 20, 0, 120);
        Host.Step();

        // The insets take 140 from the height of 1920, and the larger one at the top pushes the
        // middle down by (120 - 20) / 2.
        Assert.Equal("0 -50 1080 1780", Describe("safe"));
    }

    [Fact]
    public void Parts_are_drawn_in_tree_order_and_a_lifted_branch_among_the_other_canvases_unclipped()
    {
        Show("""
            <object name="window" rect="center 0 0 540 960">
              <Image color="#FF0000" sortingOrder="99" /><Clipper /><Group opacity="0.5" />
              <object name="lifted" rect="fill"><Canvas sortingOrder="7" /><Image color="#0000FF" /></object>
              <object name="inner" rect="fill"><Image color="#00FF00" /></object>
              <object name="far" rect="center 0 3000 10 10"><Image /></object>
            </object>
            """);
        Template.Parse("""<object><Canvas sortingOrder="5" /><Image color="#000000" /></object>""").Spawn();

        var list = Host.Draw();

        // The red image's order of 99 does not move it within its canvas, while the canvases of
        // order 5 and 7 follow in turn. The group's half opacity reaches the lifted branch too,
        // and the far part, outside the clipper, adds no quad.
        var expected = "#FF000080 #00FF0080 #000000 #0000FF80".Split(' ').Select(text => Color.Parse(text).ToPremultiplied());
        Assert.Equal(expected, list.Vertices.ToArray().Chunk(4).Select(quad => quad[0].Color));
        // The clipper cuts its children but not the image beside it, and black and blue share the
        // last unclipped command.
        Assert.Equal([false, true, false], list.Commands.ToArray().Select(command => command.Clip.HasValue));
        // The clip is a share of the screen: a window 960 high starts (1920 - 960) / 2 = 480 from
        // the edge, a quarter of 1920.
        Assert.Equal(0.25f, list.Commands[1].Clip!.Value.Y, 0.001f);
    }

    [Theory]
    [InlineData("Sliced", "Right", 1, 80000, 0, 0)]
    [InlineData("Sliced", "Right", 0.25f, 20000, -150, 0)]
    [InlineData("Plain", "Down", 0.5f, 40000, 0, 50)]
    [InlineData("Sliced", "Clockwise", 0.25f, 20000, 100, 50)]
    [InlineData("Sliced", "Anticlockwise", 0.75f, 60000, -33.3f, -16.7f)]
    [InlineData("KeepAspect", "Left", 0.5f, 20000, 50, 0)]
    [InlineData("Tiled", "Right", 1, 80000, 0, 0)]
    [InlineData("Tiled", "Up", 0.1f, 8000, 0, -90)]
    public void An_image_covers_its_filled_share(string mode, string shape, float fill, float area, float x, float y)
    {
        Show($"""<object name="image" rect="center 0 0 400 200"><Image mode="{mode}" fillShape="{shape}" fill="{fill}" /></object>""");
        Get<Image>("image").sprite = new Sprite(new Texture(60, 60)) { Border = new(20) };
        // An offset this large would carry texture coordinates out of the unit square if it were
        // added to them; the last check wants them inside.
        Get<Image>("image").material.offset = new(0.3f, -1.4f);

        var list = Host.Draw();
        // Summed triangle areas reveal gaps and overlaps, and the middles weighted by area give
        // the middle of the filled shape. Three quarters anticlockwise lack the upper right
        // quarter, whose middle is (100, 50), so the rest balances at -100 × 20000 / 60000 = -33.3
        // across.
        var corners = list.Vertices.ToArray();
        var triangles = list.Indices.ToArray().Select(i => Find("image").ToLocalPoint(corners[i].Position)).Chunk(3)
            .Select(t => (Area: Vector3.Cross(t[1] - t[0], t[2] - t[0]).Length() / 2, Middle: (t[0] + t[1] + t[2]) / 3)).ToList();

        Assert.Equal(area, triangles.Sum(t => t.Area), 10f);
        Assert.Equal(x, triangles.Sum(t => t.Area * t.Middle.X) / area, 0.2f);
        Assert.Equal(y, triangles.Sum(t => t.Area * t.Middle.Y) / area, 0.2f);
        Assert.All(corners, corner => Assert.True(new Rect(0, 0, 1, 1).Grown(0.001f).Contains(corner.Uv)));
    }

    [Fact]
    public void A_steady_frame_allocates_nothing_even_under_a_held_finger()
    {
        Show("""
            <object name="view" rect="center 0 0 600 600">
              <ScrollView content="view/column" vertical="true" />
              <object name="column" rect="top 0 0 600 0" pivot="0.5 1">
                <ColumnLayout childHeight="Preferred" /><FitToContent height="true" />
                <object rect="center 0 0 600 400"><Image fill="0.6" fillShape="Clockwise" /><Button /></object>
                <object rect="center 0 0 600 100"><Text text="Some words" /></object>
                <object name="pages" rect="center 0 0 600 400"><Carousel content="view/column/pages" /><object rect="fill" /></object>
              </object>
            </object>
            <object rect="top 0 0 100 100"><Canvas sortingOrder="3" /><Image /><Toggle /></object>
            """);
        Host.Painter = _ => { };
        // The finger goes down on the button and is not lifted. The first second lets layouts and
        // buffers settle, and the next one is measured.
        Press(0, 100);
        Host.Run(1);

        Assert.Equal(0, Garbage.Of(() => Host.Run(1)));
    }
}

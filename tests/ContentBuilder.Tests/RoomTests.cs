/*
 * Checks how a room's drawing and its XML list of items become a room template and pictures.
 * Import writes both files, runs RoomImporter and returns the job; tests then read the template as
 * XML, decode the pictures from the job's entries, or look at the problems reported. The drawing
 * is 1080 by 1920 with 100 units to one world unit and the origin in its middle, which is what the
 * expected positions are reckoned from.
 */
using System.Xml.Linq;

namespace Nookery.ContentBuilder.Tests;

public sealed class RoomTests : IDisposable
{
    /// <summary>
    /// The order of painting matters: the green rect comes after the table and before the lamp, and
    /// must stay between them. The table's shadow is far wider than the table. The hidden marks are
    /// not part of the picture but supply points to components.
    /// </summary>
    const string Drawing = """
        <svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 1080 1920' density='0.25'>
          <rect width='1080' height='1920' fill='white'/>
          <g id='table'><shadow cx='340' cy='1260' rx='300' ry='40'/><rect x='240' y='1060' width='200' height='200' fill='#FF0000'/></g>
          <rect x='300' y='1100' width='40' height='40' fill='#00FF00'/>
          <g id='lamp'><rect x='300' y='860' width='80' height='200' fill='#0000FF'/></g>
          <g id='stool'><rect x='700' y='860' width='80' height='200' fill='#0000FF'/></g>
          <g id='mat'><rect x='300' y='1600' width='80' height='80' fill='#0000FF'/></g>
          <g id='way' hidden='true' data-mark='true' transform='translate(540,960)'><path d='M0 0H100V-200'/><circle cx='-100' r='9'/></g>
          <g id='bow' hidden='true' data-mark='true'><path d='M440 960A100 100 0 0 1 640 960'/></g>
        </svg>
        """;

    readonly ScratchContent content = new();

    public void Dispose() => content.Dispose();

    [Fact]
    public void Slots_stand_where_their_items_were_drawn_and_all_stacks_as_it_was_painted()
    {
        // The lamp is listed first though it is painted later, so the layers cannot simply follow
        // the order of the list.
        var job = Import("<item id='7' name='lamp' /><item id='3' name='table' opens='lamp' />");
        var room = XElement.Load(new MemoryStream(job.Entries["rooms/Level9/room.template"]));
        XElement Named(XElement within, string name) => within.Descendants("object").First(obj => obj.Attribute("name")!.Value == name);
        int Order(XElement obj, string component, string field) => (int)obj.Element(component)!.Attribute(field)!;
        // Slots are named by the item's id, not by its group.
        XElement table = Named(Named(room, "slots"), "3"), lamp = Named(Named(room, "slots"), "7");

        Assert.Empty(job.Problems);
        // The table's rect has its centre at (340, 1160), which gives (340 - 540) / 100 = -2 and
        // (960 - 1160) / 100 = -2. The shadow does not count here, as it is a sprite of its own.
        Assert.Equal("-2 -2", table.Attribute("position")!.Value);
        Assert.Equal("-2 0", lamp.Attribute("position")!.Value);
        // The green rect must lie above the table and below the lamp, hence the lamp's layer less
        // one.
        Assert.InRange(Order(Named(room, "over-table"), "SpriteRenderer", "sortingOrder"),
            Order(table, "Placement", "layerID"), Order(lamp, "Placement", "layerID") - 1);
    }

    [Fact]
    public void An_item_leaves_its_shadow_in_the_room_and_the_card_shows_it_only_afterwards()
    {
        var job = Import("<item id='3' name='table' />");
        var pictures = new MemoryContent();
        foreach (var (entry, bytes) in job.Entries)
            pictures.Add(entry, bytes);

        using var host = new GameHost(new() { Content = pictures });
        var red = new Color(1, 0, 0).ToPremultiplied();
        // 200 wide plus a little rim. With the shadow, which is 600 wide, the sprite would be far
        // larger.
        Assert.InRange(Content.Require<Sprite>("rooms/Level9/art/table").Size.X, 200, 220);
        Assert.True(Content.Require<Sprite>("rooms/Level9/art/table-shadow").Size.X > 400);
        Assert.DoesNotContain(red, Content.Require<Texture>("rooms/Level9/before").Pixels);
        Assert.Contains(red, Content.Require<Texture>("rooms/Level9/after").Pixels);
    }

    /// <summary>
    /// A post at 1880 with height 40 ends exactly at the lower edge, 1920. The second number picks
    /// the backdrop's first row (0) or its last (1).
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1880, 1)]
    public void What_touches_the_upper_or_lower_edge_melts_away_before_it_is_drawn_out(int top, int end)
    {
        var post = $"<rect x='520' y='{top}' width='40' height='40' fill='black'/>";
        var job = Import("<item id='3' name='table' />", drawing: Drawing.Replace("<g id='table'>", post + "<g id='table'>"));

        var backdrop = Texture.Read(job.Entries["rooms/Level9/backdrop.png"]);
        // The darkest pixel of each row, judged by red: 255 is the white ground and 0 the black
        // post.
        var reds = backdrop.Pixels.Chunk(backdrop.Width).Select(row => row.Min(pixel => pixel & 0xFF)).ToArray();
        Assert.Equal(0u, reds.Min());
        // At the outermost row the post must have almost gone, yet a trace of it is left: 255
        // would mean that it was cut off.
        Assert.InRange(reds[end * (reds.Length - 1)], 230u, 254u);
    }

    [Theory]
    [InlineData("a line", 40, 100, 200)]
    [InlineData("a dot", 16, 0xFF, 0xFF)]
    public void On_the_lower_edge_a_line_fades_out_below_the_picture_and_a_dot_ends_with_it(string thing, int height, uint least, uint most)
    {
        var drawn = $"<rect x='520' y='{1920 - height}' width='16' height='{height}' fill='black'/>";
        var job = Import("<item id='3' name='table' />", drawing: Drawing.Replace("<g id='table'>", drawn + "<g id='table'>"));

        var backdrop = Texture.Read(job.Entries["rooms/Level9/backdrop.png"]);
        var rows = backdrop.Pixels.Chunk(backdrop.Width).Select(row => row.Min() & 0xFF).ToArray();
        Assert.True(rows[^35] == 0, $"{thing} is not in the picture");
        // At density 0.25 the dot is 4 rows high, so the row checked above still meets it, while
        // this one must lie below the picture: grey for the line, white for the dot.
        Assert.InRange(rows[^32], least, most);
        Assert.Equal(0xFFu, rows[^1]);
    }

    [Fact]
    public void A_twin_takes_its_shadow_along()
    {
        var job = Import("<item id='3' name='table' /><item id='7' name='lamp' twin='table' />");
        var room = XElement.Load(new MemoryStream(job.Entries["rooms/Level9/room.template"]));
        var shadow = room.Descendants("object").Single(obj => obj.Attribute("name")!.Value == "table-shadow");

        Assert.NotNull(shadow.Parent!.Element("Item"));
        // The shadow's centre is at y = -3 and the table's at -2, so -1 shows that the shadow is
        // placed relative to the table and not to the room or the lamp.
        Assert.Equal(-1, Values.Words(shadow.Attribute("position")!.Value).Select(float.Parse).ElementAt(1), 0.05f);
    }

    [Fact]
    public void An_opening_holds_its_parts_where_they_were_drawn_and_has_a_camera_stop()
    {
        // The text closes the first phase and opens a second one on the same line; Import supplies
        // the outer tags.
        var job = Import("""
            <Tool way='$way' bow='$bow' area='$way.box' spots='$way.objects' />
            <part name='table' touch='true' order='30'><part name='lamp'><Tool way='$way.local' /></part></part>
            </phase><phase><item id='1' name='stool' />
            """);
        var room = XElement.Load(new MemoryStream(job.Entries["rooms/Level9/room.template"]));
        var opening = room.Elements("object").Single(obj => obj.Attribute("name")!.Value == "phase1");
        var table = opening.Element("object")!;
        var lamp = table.Element("object")!;
        static string Value(XElement obj, string component, string field) => obj.Element(component)!.Attribute(field)!.Value;

        Assert.Empty(job.Problems);
        Assert.Equal(2, Value(room, "Level", "viewZoom").Count(letter => letter == ','));
        // In an opening the shadow stays part of the table, so the box runs from 1060 to 1300 and
        // its centre is at y = -2.2. The lamp, a child, is placed relative to that: 0 - -2.2 =
        // 2.2.
        Assert.Equal(("-2 -2.2 0", "0 2.2 0"), (table.Attribute("position")!.Value, lamp.Attribute("position")!.Value));
        Assert.Equal("30", Value(table, "SpriteRenderer", "sortingOrder"));
        Assert.NotNull(table.Element("FlatPolygon"));
        // The mark's origin is the middle of the drawing. The path gives its three corners with y
        // turned upwards, and the circle gives its centre.
        Assert.Equal("0 0, 1 0, 1 2, -1 0,", Value(opening, "Tool", "way"));
        // The same points seen from the lamp at (-2, 0), so 2 is added to each x.
        Assert.Equal("2 0, 3 0, 3 2, 1 0,", Value(lamp, "Tool", "way"));
        // Centre, then size: the points reach from -1 to 1 across and from 0 to 2 up. The circle's
        // radius does not count.
        Assert.Equal("0 1 0 2 2 0", Value(opening, "Tool", "area"));
        Assert.StartsWith("scenery/way/way-1, ", Value(opening, "Tool", "spots"));
        // The arc runs round the middle of the drawing with radius 100, so its points lie 1 from
        // the origin. The list ends with a comma, which must go before the split or an empty point
        // would be parsed.
        Assert.All(Value(opening, "Tool", "bow").TrimEnd(',').Split(','),
            point => Assert.Equal(1, Values.Parse<Vector2>(point).Length(), 0.01f));
    }

    /// <summary>
    /// Import puts the items on the second line, so cases with two phases must not break the line.
    /// An item that opens another comes before it and one that it needs comes before itself; doing
    /// both with the lamp closes a circle. The mat is painted at y = 1600, low enough for the tray.
    /// </summary>
    [Theory]
    [InlineData("<item id='1' name='table'><Tool way='$lamp' /></item>", "no such mark")]
    [InlineData("<item id='1' name='sofa' />", "no group \"sofa\"")]
    [InlineData("<item id='1' name='table' /><item id='1' name='lamp' />", "is taken")]
    [InlineData("<item id='1' name='table' /></phase><phase><item id='1' name='lamp' />", "is taken")]
    [InlineData("<item id='1' name='table' opens='lamp' /><item id='2' name='lamp' opens='table' />", "in a circle")]
    [InlineData("<item id='1' name='table' opens='lamp' needs='lamp' /><item id='2' name='lamp' />", "in a circle")]
    [InlineData("<item id='1' name='table' needs='lamp' /></phase><phase><item id='2' name='lamp' />", "of the same phase")]
    [InlineData("<item id='1' name='table' /></phase><phase items='lamp, lamp'><item id='2' name='lamp' />", "exactly once")]
    [InlineData("<item id='1' name='table' twin='lamp' /><item id='2' name='lamp' twin='table' />", "names a twin too")]
    [InlineData("<item id='1' name='mat' />", "under the HUD or the tray")]
    [InlineData("<item id='1' name='table'><run call='Shine(@vase)' /></item>", "no such item")]
    [InlineData("<item id='1' name='table'><dance /></item>", "dance")]
    public void A_room_that_cannot_work_is_refused_with_its_line(string items, string expected)
    {
        var problem = Assert.Single(Import(items).Problems);
        Assert.Equal(("rooms/Level9/room.xml", 2), (problem.File, problem.Line));
        Assert.Contains(expected, problem.Message);
    }

    [Fact]
    public void A_card_must_lie_within_the_drawing()
    {
        // The preview runs from x = -60 to 1140, beyond the drawing on both sides.
        var problem = Assert.Single(Import("<item id='1' name='table' />", "preview='-60 500 1200 900'").Problems);
        Assert.Contains("beyond the drawing", problem.Message);
    }

    /// <summary>
    /// With 100 units to a world unit, a ball of 0.7 is 70 wide and one of 0.9 is 90, on either
    /// side of the 80 that are needed.
    /// </summary>
    [Theory]
    [InlineData(0.7f, true)]
    [InlineData(0.9f, false)]
    public void A_solid_item_that_is_too_small_on_the_screen_is_refused(float size, bool isRefused)
    {
        content.Write("rooms/Level9/shapes.xml", $"<shapes fill='white'><box size='9 0.1 4' /><ball id='pea' size='{size}' /></shapes>");

        var problems = Import("<item id='1' name='pea' />").Problems;

        // Comparing whole lists checks the number of problems too: exactly one for the small ball,
        // none for the other.
        Assert.Equal(isRefused ? [true] : [], problems.Select(problem => problem.Message.Contains("an item needs 80")));
    }

    /// <summary>
    /// Files that a test has written to the level's folder before, such as shapes, are there when
    /// the importer runs.
    /// </summary>
    ImportJob Import(string items, string attributes = "", string drawing = Drawing) => content
        .Write("rooms/Level9/room.svg", drawing)
        .Write("rooms/Level9/room.xml", $"<room {attributes}>\n<phase>{items}</phase>\n</room>")
        .Job("rooms/Level9/room.xml").Run(new RoomImporter());
}

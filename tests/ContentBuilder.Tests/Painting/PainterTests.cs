/*
 * Checks the pixels that the painter produces for flat quads and for lit solids. A test places
 * renderers in the scene, lets the host paint them into a texture and reads colours at world
 * positions through At. Draw hangs a callback on a Sketch renderer, which fills the draw list when
 * the host paints; Wall builds a square mesh, and Light works out the brightness expected on it.
 * The host is declared before the camera because fields are set up in that order and scene objects
 * need a host.
 */
namespace Nookery.ContentBuilder.Tests;

public sealed class PainterTests : IDisposable
{
    static readonly Color Red = new(1, 0, 0);
    static readonly Color Blue = new(0, 0, 1);

    readonly GameHost host = new();
    readonly Camera camera = new SceneObject("camera").Add<Camera>();

    public PainterTests() => camera.background = Color.Black;

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_texture_is_painted_the_right_way_up_and_in_its_place()
    {
        var texture = new Texture(2, 2);
        texture.Pixels[0] = Red.ToPremultiplied();
        texture.Pixels[3] = Blue.ToPremultiplied();
        // The negative height of the texture area turns the rows over: y points up in the world,
        // yet the texture's first row has to come out on top.
        Draw(list => list.Quad(texture, new(0, 0, 4, 4), new(0, 1, 1, -1), Matrix4x4.Identity, Color.White));

        var picture = host.Paint();

        AssertNear(Red, At(picture, 0.5f, 3.5f));
        AssertNear(Blue, At(picture, 3.5f, 0.5f));
        AssertNear(Color.Black, At(picture, -0.5f, 3.5f));
    }

    [Fact]
    public void A_turned_see_through_quad_has_no_seam_and_soft_edges()
    {
        Draw(list => list.Quad(null, new(-2, -2, 4, 4), default, Matrix4x4.CreateRotationZ(0.3f), Color.White.WithAlpha(0.5f)));

        var reds = host.Paint(0.25f).Pixels.Select(pixel => pixel & 255).ToList();

        // Half-transparent white gives 128, and an edge pixel a quarter, half or three quarters of
        // it. A seam between the quad's triangles would add other values, such as pixels painted
        // twice.
        Assert.Equal([0u, 32, 64, 96, 128], reds.Distinct().Order().ToList());
        // The sum counts covered pixels, with edge pixels in fractions. Four units at 25 pixels
        // each make 100 by 100 = 10000, whatever the angle.
        Assert.InRange(reds.Sum(red => red) / 128f, 9980, 10020);
        Assert.InRange(reds.Count(red => red is > 0 and < 128), 100, 450);
    }

    [Theory]
    [InlineData(1, 0, false, "#4C4C4C")]
    [InlineData(0, 1, false, "#5348BA")]
    [InlineData(0, 0, true, "#FF00FF")]
    public void A_look_changes_the_colour(float grey, float ghost, bool isAdditive, string expected)
    {
        // The blue ground shows whether a look adds to what lies beneath: red plus blue gives
        // #FF00FF. Full grey hides the ground and turns red into its brightness, 0.299 * 255 = 76
        // = 4C.
        camera.background = Blue;
        Draw(list => list.Quad(null, new(-1, -1, 2, 2), default, Matrix4x4.Identity, Red, new(grey, ghost, isAdditive, default, 0)));

        AssertNear(Color.Parse(expected), At(host.Paint(), 0, 0));
    }

    [Fact]
    public void A_clip_cuts_and_an_outline_goes_round()
    {
        Draw(list =>
        {
            list.Clip = new(0, 0.5f, 1, 0.5f);
            list.Quad(null, new(-1, -1, 2, 2), default, Matrix4x4.Identity, Red, new(0, 0, false, Blue, 0.1f));
        });

        var picture = host.Paint();

        // Along y = 0.5 the fill ends at x = 1 and the outline 0.1 further out; at y = -0.5 the
        // clip has removed both.
        AssertNear(Red, At(picture, 0.95f, 0.5f));
        AssertNear(Blue, At(picture, 1.05f, 0.5f));
        AssertNear(Color.Black, At(picture, 1.15f, 0.5f));
        AssertNear(Color.Black, At(picture, 0.95f, -0.5f));
        AssertNear(Color.Black, At(picture, 1.05f, -0.5f));
    }

    [Fact]
    public void A_camera_with_a_target_paints_there_and_not_on_the_screen()
    {
        var other = new SceneObject("other").Add<Camera>();
        (other.Target, other.background, other.depth) = (new Texture(10, 10), Red, 1);

        // This call paints both cameras, so it must come before the other camera's target is read.
        AssertNear(Color.Black, At(host.Paint(), 0, 0));
        AssertNear(Red, other.Target.ColorAt(new(5, 5)));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void A_solid_hides_what_is_behind_it_whatever_the_order_and_throws_a_shadow(float mirror)
    {
        Wall(Color.White, size: 8, z: 1).sortingOrder = 1;
        // A negative scale reverses the winding of the triangles, and the wall must still be seen
        // and cast its shadow.
        Wall(Red, size: 1, z: 0).Object.LocalScale *= new Vector3(mirror, 1, 1);

        var picture = host.Paint();

        // The direction is stretched to a depth of 1, the distance between the walls, so its x and
        // y tell where the shadow of the red wall's centre falls.
        var shadow = Sun.Direction / Sun.Direction.Z;
        AssertNear(Red * Light(1), At(picture, 0, 0));
        AssertNear(Light(0), At(picture, shadow.X, shadow.Y));
        AssertNear(Light(1), At(picture, -2, 2));
    }

    [Fact]
    public void A_see_through_solid_shows_what_is_drawn_after_it_behind_it()
    {
        Wall(Blue, size: 8, z: 1).sortingOrder = 1;
        Wall(Red.WithAlpha(0.5f), size: 8, z: 0);

        AssertNear(new Color(0.5f, 0, 0.5f) * Light(1), At(host.Paint(), 0, 0));
    }

    static Color Light(float lit)
    {
        // Shading may exceed 1, but a pixel cannot, so it is capped as the screen would do.
        var light = Vector3.Min(Sun.Shade(-Vector3.UnitZ, lit), Vector3.One);
        return new(light.X, light.Y, light.Z);
    }

    static MeshRenderer Wall(Color colour, float size, float z)
    {
        Vector3[] corners = [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0)];
        // The corners span 2 units, hence half the size as scale: size 8 reaches from -4 to 4.
        var wall = new SceneObject("wall") { Position = new(0, 0, z), LocalScale = new(size / 2) }.Add<MeshRenderer>();
        wall.mesh = new([.. corners.Select(corner => new MeshVertex(corner, -Vector3.UnitZ, uint.MaxValue))], [0, 1, 2, 0, 2, 3]);
        wall.color = colour;
        return wall;
    }

    static void Draw(Action<DrawList> draw) => new SceneObject("sketch").Add<Sketch>().Fill = draw;

    static void AssertNear(Color expected, Color actual) =>
        Assert.True(new Vector3(expected.R - actual.R, expected.G - actual.G, expected.B - actual.B).Length() < 0.02f,
            $"{actual}, not {expected}");

    Color At(Texture picture, float x, float y) => picture.ColorAt(camera.WorldToScreen(new(x, y, 0)).XY());

    sealed class Sketch : Renderer
    {
        public Action<DrawList> Fill { get; set; }

        public override void Draw(DrawList list) => Fill(list);
    }
}

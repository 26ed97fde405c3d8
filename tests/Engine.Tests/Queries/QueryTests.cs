/*
 * Checks the geometric queries on flat and solid colliders: nearest points, draw order of hits,
 * thick rays, picking through a camera and triggers. Colliders come from short markup through Make
 * and can be queried as soon as they are spawned; only the trigger test needs the host to run,
 * because entries are noticed as time passes. Expected numbers are worked out by hand from the
 * shapes' sizes and poses.
 */
namespace Nookery.Engine.Tests;

public sealed class QueryTests : IDisposable
{
    /// <summary>
    /// A block 3 wide and 2 high with a notch from x 1 to 2 above y 1, so it is not convex.
    /// </summary>
    const string Cup = "<FlatPolygon points='0 0, 3 0, 3 2, 2 2, 2 1, 1 1, 1 2, 0 2' />";
    /// <summary>
    /// A square of 4 with a square hole from 1 to 3; loopStarts says that the point at index 4
    /// opens the second outline.
    /// </summary>
    const string Frame = "<FlatPolygon points='0 0, 4 0, 4 4, 0 4, 1 1, 3 1, 3 3, 1 3' loopStarts='4' />";

    readonly GameHost host = new();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// In the mirrored case the offset 2 times -2 from position 1 puts the centre at -3, and the
    /// box of 2 ends at -2, 1. The circle under uneven scale stays round and takes the larger
    /// factor: radius 2.5 towards 3, 4 gives 1.5, 2.
    /// </summary>
    [Theory]
    [InlineData("<FlatBox size='4 2' />", "", "1.9 0.9", "1.9 0.9")]
    [InlineData("<FlatBox size='4 2' />", "rotation='0 0 90'", "1.9 0.9", "1 0.9")]
    [InlineData("<FlatBox offset='2 0' />", "position='1 0 7' scale='-2 2 1'", "0 5", "-2 1")]
    [InlineData("<FlatCircle radius='1' />", "scale='2.5 1 1'", "3 4", "1.5 2")]
    [InlineData(Cup, "", "1.2 1.8", "1 1.8")]
    [InlineData(Cup, "", "0.5 1", "0.5 1")]
    [InlineData(Frame, "", "2 2.8", "2 3")]
    [InlineData(Frame, "", "0.5 2", "0.5 2")]
    public void A_flat_shape_knows_its_nearest_point(string shape, string pose, string from, string nearest)
    {
        var collider = Make(shape, pose).Get<FlatCollider>()!;
        var point = Values.Parse<Vector2>(from);

        Assert.InRange(Vector2.Distance(Values.Parse<Vector2>(nearest), collider.Nearest(point)), 0, 1e-4f);
        // A point inside a shape is its own nearest point, and only then may a query at that point
        // find the shape.
        Assert.Equal(from == nearest, Query.At(point) == collider);
        Assert.Same(collider, Query.Within(point, collider.DistanceTo(point) + 0.01f));
    }

    /// <summary>
    /// Sorting order outranks depth, so ordered wins although it lies at z 9; near and far are
    /// equal in order, so the smaller z goes first. The objects on the UI layer, with zero scale,
    /// disabled or destroyed must be missing from the list.
    /// </summary>
    [Fact]
    public void What_is_drawn_last_is_found_first_and_what_cannot_be_seen_not_at_all()
    {
        Make("<FlatBox /><SpriteRenderer sortingOrder='5' />", "name='ordered' position='0 0 9'");
        Make("<FlatBox />", "name='near' position='0 0 -1'");
        Make("<FlatBox /><SpriteRenderer sortingLayer='BG' />", "name='loose' layer='Item'");
        Make("<FlatBox />", "name='far'");
        Make("<FlatBox />", "layer='UI'");
        Make("<FlatBox />", "scale='0'");
        Make("<FlatBox />").Get<Collider>()!.Enabled = false;
        Make("<FlatBox />").Destroy();

        Assert.Equal(["loose", "ordered", "near", "far"], Query.AllAt(default, []).Select(found => found.Name.Replace("(Clone)", "")));
        Assert.Single(Query.AllAt(default, [], Layer.Item));
    }

    /// <summary>
    /// The box spans -1 to 1 and the ray starts at z -200, so a thin ray meets the face after 199.
    /// With radius 0.5 and 0.3 beside the edge, the sphere touches 0.4 before the face: 198.6. At
    /// the corner, gaps of 0.3 and 0.4 make 0.5, and radius 1.3 gives 1.2: 197.8.
    /// </summary>
    [Theory]
    [InlineData("0 0", 0, 199.0)]
    [InlineData("1.1 0", 0, null)]
    [InlineData("0.5 0", 0.5, 198.5)]
    [InlineData("1.3 0", 0.5, 198.6)]
    [InlineData("1.3 1.4", 1.3, 197.8)]
    [InlineData("1.4 1.4", 0.5, null)]
    public void A_thick_ray_meets_faces_edges_and_corners(string from, float radius, double? distance)
    {
        Make("<SolidBox />", "scale='2'");

        var hit = Query.Along(new Ray(Values.Parse<Vector2>(from).WithZ(-200), Vector3.UnitZ), radius);

        Assert.Equal(distance, hit is { } met ? Math.Round(met.Distance, 2) : null);
    }

    [Fact]
    public void A_tilted_camera_finds_the_nearest_solid_under_a_point()
    {
        var camera = new SceneObject("camera") { Angles = new(30, 0, 0), Position = new(0, 58, -100) }.Add<Camera>();
        Make("<SolidBox size='20 0.1 20' />");
        var chair = Make("<SolidBox />", "position='2 3 1' rotation='0 45 0'");

        // The same line of sight goes on to hit the floor behind the chair, so the nearer hit has
        // to win.
        Assert.Same(chair, Query.Under(camera, camera.WorldToScreen(chair.Position).XY())!.Object);
    }

    /// <summary>
    /// The visitors overlap the trigger in different ways: crossing it with no corner inside, lying
    /// wholly within it, enclosing it, and a circle touching from above.
    /// </summary>
    [Theory]
    [InlineData("<FlatBox size='0.1 9' />")]
    [InlineData("<FlatBox size='0.1' />")]
    [InlineData("<FlatBox size='12' />")]
    [InlineData("<FlatCircle offset='0 0.9' />")]
    public void A_trigger_tells_of_each_entry_once(string visitor)
    {
        var trigger = Make("<FlatBox size='9 1' isTrigger='true' />").Get<FlatCollider>()!;
        var other = Make(visitor, "position='0 20'");
        List<SceneObject> entered = [];
        trigger.onEntered.Add(collider => entered.Add(collider.Object));

        // Staying inside adds nothing to the count; leaving and coming back adds one.
        foreach (var (y, count) in new[] { (20, 0), (0, 1), (0, 1), (20, 1), (0, 2) })
        {
            other.Position = new(0, y, 0);
            host.Run(0.1f);
            Assert.Equal(Enumerable.Repeat(other, count), entered);
        }
    }

    [Fact]
    public void Queries_make_no_garbage()
    {
        Make(Cup + "<SolidBox />");
        var trigger = Make("<FlatCircle /><SpriteRenderer />").Get<FlatCollider>()!;
        void Ask()
        {
            Assert.True(trigger.Touches(Query.At(new(2.5f, 0.5f))!) && Query.Within(default, 3) is not null);
            // The ray runs 0.1 beside the solid box, so only its radius makes it hit.
            Assert.True(Query.Along(new Ray(new(0.6f, 0, -5), Vector3.UnitZ), radius: 0.3f).HasValue);
        }

        // A first call outside the measurement takes the one-time costs.
        Ask();
        Assert.Equal(0, Garbage.Of(() => Ask()));
    }

    static SceneObject Make(string components, string pose = "") => Template.Parse($"<object {pose}>{components}</object>").Spawn();
}

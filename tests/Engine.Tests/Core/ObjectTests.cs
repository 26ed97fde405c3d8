/*
 * Checks the life of scene objects: the order of their callbacks, scene changes, faults, routines,
 * held branches, parents and the drawing order of sprites. Witness components write their
 * callbacks into the static list heard, which tests compare as text through Heard or search
 * directly. The list is static because witnesses made from a template have no link to the test, so
 * the constructor empties it first. The host is given this assembly, which holds the Witness that
 * the templates name.
 */
namespace Nookery.Engine.Tests;

public sealed class ObjectTests : IDisposable
{
    static readonly List<string> heard = [];

    readonly MemoryContent content = new();
    readonly GameHost host;

    public ObjectTests()
    {
        heard.Clear();
        host = new(new() { Assemblies = [typeof(ObjectTests).Assembly], Content = content });
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_copy_is_created_as_a_whole_then_enabled_and_starts_with_its_first_frame()
    {
        var copy = Template.Parse("""
            <object name="a"><Witness /><object name="b" active="false"><Witness /></object><object name="c"><Witness /></object></object>
            """).Spawn();
        // The whole copy is created before a part of it is enabled, so OnEnabled can count on its
        // relatives. The inactive b is created but not enabled.
        Assert.Equal("created a(Clone), created b, created c, enabled a(Clone), enabled c", Heard());

        host.Step();
        Assert.Equal("started a(Clone), started c, frame a(Clone), frame c", Heard());

        copy.Destroy();
        host.Step();
        // Having not been enabled, b is destroyed without being disabled. No frame is heard
        // either, although a step ran after Destroy.
        Assert.Equal("disabled a(Clone), disabled c, destroyed a(Clone), destroyed b, destroyed c", Heard());
        Assert.False(copy.Exists());
        Assert.Empty(Scenes.Roots);
    }

    [Fact]
    public void A_held_scene_has_started_when_it_is_announced_and_spares_survivors()
    {
        content.Add("next.template", """<object><object name="a"><Witness /></object><object name="b"><Witness /></object></object>""");
        var (old, survivor) = (new SceneObject("old"), new SceneObject("survivor") { SurvivesScenes = true });
        var load = Scenes.Prepare("next");
        load.Completed += _ => heard.Add("handed over");

        host.Run(1);
        // The new scene is ready, but the old one stays until Activate hands over.
        Assert.True(load.IsReady && old.Exists());

        load.Activate();
        host.Step();
        // Completed comes last, after the new objects have started, so its handlers meet a scene
        // that is in working order.
        Assert.Equal("created a, created b, enabled a, enabled b, started a, started b, handed over", Heard());
        Assert.Equal((false, true), (old.Exists(), survivor.Exists()));
    }

    [Fact]
    public void A_fault_is_logged_with_its_path_and_the_frame_goes_on()
    {
        host.ExpectsErrors = true;
        new SceneObject("bad", new("shelf")).Add<Witness>().EachFrame = () => throw new InvalidOperationException("oops");
        new SceneObject("good").Add<Witness>();

        host.Step();
        // The good object comes after the faulty one, so its frame shows that the error did not
        // break off the round.
        Assert.Contains("frame good", heard);
        Assert.StartsWith("shelf/bad:Witness", Assert.Single(Log.TakeErrors()));
    }

    [Fact]
    public void An_object_destroyed_by_an_earlier_one_gets_no_frame()
    {
        var first = new SceneObject("first").Add<Witness>();
        var second = new SceneObject("second").Add<Witness>();
        // The first witness was made earlier and has its frame earlier, so the second is destroyed
        // within the same step, before its turn.
        first.EachFrame = second.Object.Destroy;

        host.Step();
        Assert.DoesNotContain("frame second", heard);
    }

    [Fact]
    public void Routines_follow_game_or_real_time_and_end_with_their_object()
    {
        var owner = new SceneObject("owner").Add<Witness>();
        var (game, real, repeats) = (false, false, 0);
        IEnumerator<Wait> Real()
        {
            yield return Wait.RealSeconds(1);
            real = true;
        }

        owner.CallAfter(1, () => game = true);
        owner.Run(Real());
        // At scale 0 game time stands still, so CallAfter waits while the wait for real seconds
        // runs out.
        Time.Scale = 0;
        host.Run(1);
        Assert.Equal((false, true), (game, real));

        Time.Scale = 2;
        // Half a second at scale 2 is the one game second that CallAfter needs.
        host.Run(0.5f);
        Assert.True(game);

        // The third call switches the object off, which ends the routine for good: two more game
        // seconds after it is switched on again add no call.
        owner.CallEvery(0.1f, () => owner.Object.SetActive(++repeats < 3));
        host.Run(1);
        owner.Object.SetActive(true);
        host.Run(1);
        Assert.Equal(3, repeats);
    }

    [Fact]
    public void A_held_branch_stands_still_and_goes_on_where_it_was()
    {
        var shelf = new SceneObject("shelf");
        var (owner, calls) = (new SceneObject("owner", shelf).Add<Witness>(), "");
        // Four ways to tie timed work to the object: a routine of its component, a tween that
        // moves it, a tween that ends with it and a tween with its component as id. The hold on
        // the parent must reach them all.
        owner.CallAfter(2, () => calls += "routine ");
        owner.MoveTo(Vector3.UnitX, seconds: 2).Then(() => calls += "target ");
        Tween.Delay(2, () => calls += "keeper ").EndsWith(owner.Object);
        Tween.Delay(2, () => calls += "id ").WithId(owner);
        host.Run(1);

        shelf.IsHeld = true;
        heard.Clear();
        host.Run(5);
        Assert.Equal((0, ""), (heard.Count, calls));

        shelf.IsHeld = false;
        // With the second before the hold this makes 1.9 of the 2 seconds. The 5 held seconds must
        // not count, and the next 0.2 bring the calls.
        host.Run(0.9f);
        Assert.Equal("", calls);
        host.Run(0.2f);
        Assert.Equal("routine target keeper id ", calls);
    }

    [Fact]
    public void Reparenting_keeps_the_world_pose_or_the_local_one()
    {
        var shelf = new SceneObject("shelf") { Position = new(5, 0, 0), LocalAngles = new(0, 0, 90), LocalScale = new(2) };
        SceneObject stays = new("stays") { Position = new(1, 0, 0) }, follows = new("follows") { Position = new(1, 0, 0) };
        stays.SetParent(shelf);
        follows.SetParent(shelf, keepWorldPose: false);

        Assert.True(Vector3.Distance(new(1, 0, 0), stays.Position) < 1e-4f);
        Assert.True(stays.Angles.Length() < 1e-2f && stays.WorldScale == Vector3.One);
        // The local position of 1 is doubled by the shelf's scale, turned from x to y by its 90
        // degrees and moved by 5, which gives 5, 2, 0.
        Assert.True(Vector3.Distance(new(5, 2, 0), follows.Position) < 1e-4f);
    }

    [Fact]
    public void Sprites_are_drawn_by_layer_then_order_then_depth()
    {
        new SceneObject("camera").Add<Camera>();
        (SortingLayer Layer, int Order, float Z)[] expected =
            [(SortingLayer.Default, -1, 0), (SortingLayer.Default, 9, 5), (SortingLayer.Default, 9, 1), (SortingLayer.BG, 0, 2),
                (SortingLayer.UI, -5, 3)];
        var sprite = new Sprite(new Texture(4, 4));
        // Adding the sprites in reverse makes sure that the result comes from sorting and not from
        // the order of creation.
        foreach (var (layer, order, z) in expected.Reverse())
        {
            var renderer = new SceneObject("sprite") { Position = new(0, 0, z) }.Add<SpriteRenderer>();
            renderer.sprite = sprite;
            renderer.SetSorting(layer, order);
        }

        var picture = host.Draw();
        // A sprite is a quad of four vertices, and the depths differ, so the depth of a quad's
        // first vertex tells which sprite it is. Within a layer and order the greater depth comes
        // first. The layer outranks the order, so UI at -5 is last.
        Assert.Equal(expected.Select(each => each.Z), picture.Vertices.ToArray().Chunk(4).Select(quad => quad[0].Position.Z));
        // The sprites share one texture, so a single draw command has to be enough.
        Assert.Equal(1, picture.Commands.Length);
    }

    /// <summary>
    /// Empties the list as it reads it, so the next check sees only what happened since.
    /// </summary>
    static string Heard()
    {
        var all = string.Join(", ", heard);
        heard.Clear();
        return all;
    }

    public sealed class Witness : Component
    {
        public Action? EachFrame { get; set; }

        protected override void OnCreated() => heard.Add($"created {Name}");
        protected override void OnEnabled() => heard.Add($"enabled {Name}");
        protected override void OnStarted() => heard.Add($"started {Name}");
        protected override void OnDisabled() => heard.Add($"disabled {Name}");
        protected override void OnDestroyed() => heard.Add($"destroyed {Name}");

        protected override void OnFrame()
        {
            // Noted before the action runs, so a frame whose action throws is still heard.
            heard.Add($"frame {Name}");
            EachFrame?.Invoke();
        }
    }
}

/*
 * Checks particle emitters, trails, lines and the pool that lends effects out again. Tests spawn
 * an effect from markup, let the host run for a known time, and then compare live particle counts
 * or the corners the host would draw. The expected counts follow from rate, life and elapsed time,
 * so changing the Burst template means working them out anew.
 */
namespace Nookery.Engine.Tests;

public sealed class ParticleTests : IDisposable
{
    /// <summary>
    /// The parent throws 5 particles at once that live 0.5 seconds; the child emits 20 a second for
    /// 0.5 seconds, each living 1 second. Neither starts by itself.
    /// </summary>
    const string Burst = """
        <object>
          <ParticleEmitter burst="5" life="0.5" playsWhenShown="false" />
          <object><ParticleEmitter rate="20" seconds="0.5" life="1" playsWhenShown="false" /></object>
        </object>
        """;

    readonly GameHost host = new();
    readonly Camera camera = new SceneObject("camera").Add<Camera>();

    public void Dispose() => host.Dispose();

    [Fact]
    public void An_effect_plays_stops_and_clears_with_its_children()
    {
        var effect = Template.Parse(Burst).Spawn<ParticleEmitter>();
        var stream = effect.Object.Children[0].Get<ParticleEmitter>()!;
        host.Step();
        Assert.False(effect.IsPlaying);

        effect.Play();
        host.Run(0.27f);
        // The child has emitted 20 * 0.27 = 5.4, hence 5 whole particles.
        Assert.Equal((5, 5), (effect.Count, stream.Count));

        effect.Stop();
        host.Run(0.5f);
        // Stopping ends emission but lets living particles finish. At 0.77 seconds the parent's
        // are gone, while the child's still live, and they keep the whole effect playing.
        Assert.Equal((0, 5, true), (effect.Count, stream.Count, effect.IsPlaying));

        effect.Restart();
        host.Step();
        Assert.Equal((5, 0), (effect.Count, stream.Count));

        // The child's last particle appears by 0.5 and dies by 1.5 seconds, just inside this run.
        host.Run(1.6f);
        Assert.False(effect.IsPlaying);
    }

    /// <summary>
    /// After one second at speed 1 the particle's centre is at 1, and half its size of 0.5 on
    /// either side gives 0.75 and 1.25. On a canvas a unit counts as 100 pixels, which the scale of
    /// 0.01 brings back to 1.
    /// </summary>
    [Theory]
    [InlineData("", 1)]
    [InlineData("scale='2'", 2)]
    [InlineData("scale='0.01' rect='center 0 0 100 100'", 1)]
    public void Particles_fly_as_far_in_a_room_as_on_a_canvas(string parent, float expected)
    {
        Template.Parse($"""
            <object {parent}>
              <object><ParticleEmitter burst="1" life="2" speed="1" direction="0" spread="0" size="0.5" /></object>
            </object>
            """).Spawn();

        // The burst goes off in this step, so the run that follows is one full second of flight.
        host.Step();
        host.Run(1);

        var corners = host.Draw().Vertices.ToArray();
        Assert.Equal(0.75f * expected, corners.Min(corner => corner.Position.X), 1e-3f);
        Assert.Equal(1.25f * expected, corners.Max(corner => corner.Position.X), 1e-3f);
    }

    [Fact]
    public void Particles_and_lines_face_a_camera_that_looks_from_an_angle()
    {
        camera.Object.Angles = new(30, 45, 0);
        var line = Template.Parse("""<object><ParticleEmitter burst="3" speed="2" /><Line inWorld="true" /></object>""").Spawn<Line>();
        line.points = [Vector3.Zero, camera.Object.Up];

        host.Run(0.5f);

        var corners = host.Draw().Vertices.ToArray();
        // Three particles and one line segment, with four corners each.
        Assert.Equal(16, corners.Length);
        // Everything starts at the origin, so a corner faces the camera when it has no extent
        // along the view direction. That covers the flight of the particles as well as their
        // quads.
        Assert.All(corners, corner => Assert.Equal(0, Vector3.Dot(corner.Position, camera.Object.Forward), 1e-4f));
    }

    [Fact]
    public void A_running_loop_with_tails_is_drawn_without_garbage()
    {
        var effect = Template.Parse("""
            <object>
              <ParticleEmitter loop="true" startsFull="true" rate="60" speed="2" trailSeconds="0.2" sizeOverLife="0: 1; 1: 0" />
              <Trail />
            </object>
            """).Spawn<ParticleEmitter>();
        effect.MoveYTo(3, 0.5f).Swing();
        host.Painter = _ => { };
        host.Step();
        // startsFull puts about a second's worth of particles there at once, where a normal start
        // would have hardly any.
        Assert.InRange(effect.Count, 58, 62);
        // Buffers get time to reach their working size before allocation is measured.
        host.Run(2);

        Assert.Equal(0, Garbage.Of(() => host.Run(1)));
    }

    [Fact]
    public void A_pool_lends_the_same_copy_again_as_new_and_forgets_its_old_due_date()
    {
        var template = Template.Parse(Burst);
        new SceneObject("FX").Add<Pool>();
        var pool = Pool.Named("FX")!;

        var first = pool.Take(template);
        first.LocalScale = Vector3.Zero;
        pool.GiveBack(first, afterSeconds: 1);
        pool.GiveBack(first);
        // Giving back twice must not put the copy into the pool twice, or the two takes below
        // would share one object.
        pool.GiveBack(first);

        var again = pool.Take(template, Vector3.One);
        var other = pool.Take(template);
        pool.GiveBack(other, afterSeconds: 1.5f);
        // This passes the first copy's old due time of 1 second; the copy has been lent anew since
        // and must stay active. The other one is due at 1.5 and goes in the next run.
        host.Run(1.2f);
        Assert.Same(first, again);
        Assert.Equal((true, true, Vector3.One, Vector3.One), (again.IsActive, other.IsActive, again.Position, again.LocalScale));

        host.Run(0.5f);
        Assert.Equal((true, false), (again.IsActive, other.IsActive));

        // The destroyed copy was already back in the pool, so the next take has to pass over it.
        other.Destroy();
        Assert.True(pool.Take(template).Exists());
    }
}

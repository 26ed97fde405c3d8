/*
 * Renders small scenes in a real window on a virtual screen and checks chosen pixels of the
 * result, the number of textures the window holds, or the memory its frames allocate. A test opens
 * a Stage, builds a scene with Square, Box or a parsed template, and usually calls Look, which
 * steps eight frames before taking the photo. Expected points follow from the stage's scale: at
 * the usual size a square of four units is 100 pixels wide, from 85 to 185 across and from 190 to
 * 290 down. Rgb and Lit help to work out the expected colours.
 */
using System.Runtime.CompilerServices;
using Nookery.ContentBuilder;

namespace Nookery.Desktop.Tests;

public class PictureTests
{
    static readonly Color Red = Color.Parse("#C03020");
    static readonly Color Blue = Color.Parse("#2040C0");
    static readonly Color Yellow = Color.Parse("#FFE040");

    [Fact]
    public void A_texture_stands_upright_follows_its_changes_and_is_freed_when_dropped()
    {
        using var stage = new Stage();
        ShowAndDrop(stage);
        Assert.Equal(1, stage.Window.TextureCount);

        // These frames are drawn without the sprite before the collection, and the later ones give
        // the window the chance to let go of the collected texture.
        stage.Look();
        GC.Collect();
        stage.Look();
        Assert.Equal(0, stage.Window.TextureCount);

        // Kept out of line so that the locals holding the sprite and texture end with the call;
        // inlined, they could keep the texture alive through the collection.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static void ShowAndDrop(Stage stage)
        {
            var square = Square(Red);
            stage.Look().Expect(135, 210, Red);

            var texture = square.sprite!.Texture;
            // The first 200 of the 400 rows turn blue and must appear on top: y 210 lies in the
            // square's upper half, y 270 in its lower.
            texture.Pixels.AsSpan(0, 400 * 200).Fill(Blue.ToPremultiplied());
            texture.MarkChanged(new(0, 0, 400, 200));

            var photo = stage.Look();
            photo.Expect(135, 210, Blue);
            photo.Expect(135, 270, Red);
            square.sprite = null;
        }
    }

    [Fact]
    public void A_released_bundle_leaves_the_card_once_it_is_no_longer_drawn()
    {
        using var bundles = new Bundles(Workspace.Find().Output);
        using var stage = new Stage(content: bundles);
        var handle = Content.LoadAsync<Sprite>("rooms/Level1/after");
        stage.Host.RunUntil(() => handle.IsDone);
        var card = new SceneObject("card").Add<SpriteRenderer>();
        card.sprite = handle.Result;

        // The card still shows the sprite, so the release alone must not take its texture away.
        // That happens once the card is disabled, here without forcing a garbage collection.
        handle.Release();
        stage.Look();
        Assert.Equal(1, stage.Window.TextureCount);

        card.Enabled = false;
        stage.Look();
        Assert.Equal(0, stage.Window.TextureCount);
    }

    [Theory]
    [InlineData(1, 0, false)]
    [InlineData(0.5f, 0.5f, false)]
    [InlineData(0, 1, false)]
    [InlineData(0, 0, true)]
    public void Looks_come_out_as_the_engine_reckons_them(float grey, float ghost, bool additive)
    {
        using var stage = new Stage();
        var square = Square(Blue);
        square.material = new() { grey = grey, ghost = ghost, additive = additive };
        square.Opacity = 0.8f;

        // The engine's own reckoning gets the premultiplied colour at opacity 0.8 and serves as
        // the reference for what the card draws.
        var over = square.material.Look.Apply(new Vector4(Blue.R, Blue.G, Blue.B, 1) * 0.8f);
        // Premultiplied blending: an alpha of 0.8 lets a fifth of the backdrop through, and an
        // alpha of 0 would add the colour to all of it. The sum can pass 1, which a screen cannot
        // show, hence the limit.
        var seen = Vector3.Min(over.AsVector3() + Rgb(Stage.Backdrop) * (1 - over.W), Vector3.One);
        stage.Look().Expect(135, 240, new(seen.X, seen.Y, seen.Z));
    }

    [Fact]
    public void An_outline_is_only_a_ring_even_round_a_ghost()
    {
        using var stage = new Stage();
        var square = Square(Blue);
        square.material.ghost = 1;
        var plain = stage.Look();

        (square.material.outlineColor, square.material.outlineWidth) = (Yellow, 0.4f);
        var photo = stage.Look();

        // The square ends 50 pixels from its middle and an outline of 0.4 units is 10 pixels wide,
        // so 55 is in the ring, 63 beyond it and 45 inside, where the ghost must look as it did
        // without an outline.
        photo.Expect(135 + 55, 240, Yellow);
        photo.Expect(135, 240 - 55, Yellow);
        photo.Expect(135 + 63, 240, Stage.Backdrop);
        Assert.Equal(plain.At(135 + 45, 240), photo.At(135 + 45, 240));
    }

    [Fact]
    public void A_cameras_texture_shows_upright_in_the_same_frame()
    {
        using var stage = new Stage();
        var inner = new SceneObject("inner").Add<Camera>();
        (inner.layers, inner.depth, inner.size, inner.background, inner.Target) = (Layer.Ending, 5, 2, Blue, new Texture(400, 400));
        var filmed = Square(Red).Object;
        (filmed.Layer, filmed.Position) = (Layer.Ending, new(0, 2, 0));
        new SceneObject("monitor").Add<SpriteRenderer>().sprite = new(inner.Target);

        // No frame is stepped by hand between building the scene and this capture. The monitor
        // covers 400 pixels around (540, 960); the filmed square begins at the middle of the inner
        // camera's view and reaches upward, so red belongs above blue.
        var photo = Photo.Of(Screen.Capture());

        Assert.Equal((1080, 1920), (photo.Width, photo.Height));
        photo.Expect(540, 860, Red);
        photo.Expect(540, 1060, Blue);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void Solids_hide_and_shade_one_another_and_are_outlined(float mirror)
    {
        using var stage = new Stage();
        // A mirror of -1 gives the box a negative width, which turns its triangles inside out; it
        // must look the same either way.
        var near = Box(Red, at: new(0, 0, -1), size: new(2 * mirror, 2, 1));
        (near.material.outlineColor, near.material.outlineWidth) = (Yellow, 0.3f);
        // The wall has a sorting order of 1 and still may not cover the box, because depth decides
        // between solids.
        Box(Color.White, at: new(0, 0, 1), size: new(8, 8, 1)).sortingOrder = 1;

        // The wall is two units behind the box's front, and the light falls to the lower right.
        var shadow = new Vector2(135, 240) + new Vector2(Sun.Direction.X, -Sun.Direction.Y) / Sun.Direction.Z * 1.5f * 25;
        var photo = stage.Look();

        photo.Expect(135, 240, Lit(Red, 1));
        // The middle of the box is 1.5 units before the wall's face, so the light carries the
        // middle of its shadow that far aside, at 25 pixels a unit.
        photo.Expect((int)shadow.X, (int)shadow.Y, Lit(Color.White, 0));
        photo.Expect(70, 170, Lit(Color.White, 1));
        photo.Expect(135 - 27, 240, Yellow);

        // The shadow moves along by 50 pixels each way, which uncovers the spot that was dark.
        near.Object.Position += new Vector3(-2, 2, 0);
        stage.Look().Expect((int)shadow.X, (int)shadow.Y, Lit(Color.White, 1));
    }

    [Fact]
    public void A_solid_in_a_canvas_is_clipped_and_covered_in_its_turn()
    {
        using var stage = new Stage();
        var hud = Template.Parse($"""
            <object name="hud"><Canvas />
              <object name="tray" rect="center 0 200 400 400"><Clipper /></object>
              <object name="lid" rect="center -100 200 200 400"><Image color="{Blue}" /></object>
            </object>
            """).Spawn();
        var box = Box(Red, at: default, size: new(800, 800, 100)).Object;
        box.SetParent(hud.Find("tray"), keepWorldPose: false);
        box.Layer = hud.Layer;

        var photo = stage.Look();

        // Four canvas units make one pixel here, so the tray spans 85 to 185 across and 140 to 240
        // down, and the lid its left half. The box is larger than the tray: it shows on the right,
        // lies under the lid on the left, and is cut off below and beside the tray.
        photo.Expect(160, 190, Lit(Red, 1));
        photo.Expect(110, 190, Blue);
        photo.Expect(160, 260, Stage.Backdrop);
        photo.Expect(200, 190, Stage.Backdrop);
    }

    [Theory]
    [InlineData(800, 480, 1920, 100, 240)]
    [InlineData(270, 900, 2400, 135, 850)]
    public void What_the_games_screen_leaves_free_is_its_backdrop_dimmed(int width, int height, int screenHeight, int x, int y)
    {
        using var stage = new Stage();
        Square(Red);
        Screen.PictureScale = 0.5f;

        stage.Resize(width, height);
        var photo = stage.Look();

        Assert.Equal(screenHeight, Screen.Height);
        photo.Expect(width / 2, height / 2, Red);
        // A point 5 pixels from the picture's left edge, still undimmed. At 800 × 480 the picture
        // is 270 wide with bars at its sides; at 270 × 900 it is 600 high with bars above and
        // below.
        photo.Expect(width / 2 - 130, height / 2 + 230, Stage.Backdrop);

        // Dividing by the backdrop gives the dimming of each channel: darker than the backdrop,
        // but far from black.
        var share = photo.At(x, y) / Rgb(Stage.Backdrop);
        Assert.All([share.X, share.Y, share.Z], part => Assert.InRange(part, 0.5f, 0.95f));
    }

    [Fact]
    public void A_steady_frame_in_the_window_allocates_nothing()
    {
        // Wider than the picture needs, so that the bars beside it are part of the measured frames
        // too.
        using var stage = new Stage(600, 480);
        Square(Red).material.outlineColor = Yellow;
        Box(Blue, at: default, size: Vector3.One).material.outlineColor = Yellow;
        // Runs the first frames before the measurement, since setting up what is drawn may
        // allocate.
        stage.Look();

        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var frame = 0; frame < 10; frame++)
                stage.Window.RunFrame();
        }));
    }

    static Vector3 Rgb(Color color) => new(color.R, color.G, color.B);

    /// <summary>
    /// Expects a face turned to the camera, whose normal is -Z; lit runs from 0 in shadow to 1 in
    /// full light.
    /// </summary>
    static Color Lit(Color color, float lit)
    {
        var seen = Vector3.Min(Rgb(color) * Sun.Shade(-Vector3.UnitZ, lit), Vector3.One);
        return new(seen.X, seen.Y, seen.Z);
    }

    /// <summary>A sprite of four units by four at the origin.</summary>
    static SpriteRenderer Square(Color color)
    {
        var texture = new Texture(400, 400);
        Array.Fill(texture.Pixels, color.ToPremultiplied());

        var renderer = new SceneObject("square").Add<SpriteRenderer>();
        renderer.sprite = new(texture);
        return renderer;
    }

    /// <summary>A box with a slight bevel, whose faces are flat but whose grown copy is closed.</summary>
    static MeshRenderer Box(Color color, Vector3 at, Vector3 size)
    {
        List<MeshVertex> corners = [];
        List<int> order = [];
        float[] cuts = [-0.5f, -0.49f, 0.49f, 0.5f];

        foreach (var normal in (Vector3[])[Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitX, -Vector3.UnitY, -Vector3.UnitZ])
        {
            // Shifting the components gives a direction at right angles to the normal, and the
            // cross product below gives the third: for X they are Y and Z.
            var across = new Vector3(normal.Z, normal.X, normal.Y);
            for (var i = 0; i < 16; i++)
            {
                var point = normal / 2 + across * cuts[i % 4] + Vector3.Cross(normal, across) * cuts[i / 4];
                // Sixteen points make nine cells of two triangles, so the last column and row
                // start none. The indices must be taken before the point is added, while the count
                // is still its own index.
                if (i % 4 < 3 && i < 12)
                    order.AddRange(((int[])[0, 1, 5, 0, 5, 4]).Select(step => corners.Count + step));

                // Points at 0.49 get the face's own normal, which keeps the face flat. Points on
                // an edge lean outward: (0.5, 0.5, 0) gives equal parts of X and Y from both
                // faces, so copies grown along the normals stay joined.
                corners.Add(new(point, Vector3.Normalize(point - Vector3.Clamp(point, new(-0.49f), new(0.49f))), color.ToPremultiplied()));
            }
        }

        var renderer = new SceneObject("box") { LocalPosition = at, LocalScale = size }.Add<MeshRenderer>();
        renderer.mesh = new([.. corners], [.. order]);
        return renderer;
    }
}

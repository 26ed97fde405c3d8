/*
 * Compares the software painter with what the window shows, on a real room from the workspace. The
 * room is imported into the stage's memory content, spawned and altered, then both pictures are
 * taken of the same scene and compared pixel by pixel.
 */
using Nookery.ContentBuilder;

namespace Nookery.Desktop.Tests;

public class BothPaintersTests
{
    [Fact]
    public void The_software_painter_shows_what_the_window_does()
    {
        using var stage = new Stage();
        var job = new ImportJob(Workspace.Find().Sources, "rooms/Level1001/shapes.xml").Run(new SolidImporter());
        foreach (var (entry, bytes) in job.Entries)
            ((MemoryContent)Content.Source).Add(entry, bytes);

        var room = Content.Require<Template>(job.Key).Spawn();
        // Outline, ghost, opacity and a moved part of the cat each change how something is drawn,
        // so both painters have to agree on them too.
        room.Find("plant")!.Get<MeshRenderer>()!.material.outlineColor = new(1, 0.9f, 0.2f);
        room.Find("sideboard")!.Get<MeshRenderer>()!.material.ghost = 1;
        room.Find("armchair")!.Get<MeshRenderer>()!.Opacity = 0.5f;
        room.Find("cat/head")!.LocalPosition += Vector3.UnitY;
        stage.Camera.Object.Angles = new(30, 0, 0);

        // The miniature has no sprite yet when the room is painted for it, so it does not appear
        // in its own picture. The backdrop is taken away for that picture and must be back before
        // the comparison.
        var miniature = new SceneObject("miniature") { Position = new(0, -7, 0), LocalScale = new(0.3f) }.Add<SpriteRenderer>();
        stage.Camera.background = null;
        miniature.sprite = new(stage.Host.Paint());
        miniature.material = new() { grey = 0.5f, outlineColor = Color.White };
        stage.Camera.background = Stage.Backdrop;

        var (window, software) = (Screen.Capture(), stage.Host.Paint());

        // Only along edges may the two differ by more than rounding.
        var differing = window.Pixels.Zip(software.Pixels, (a, b) => Enumerable.Range(0, 3)
            .Max(channel => Math.Abs((byte)(a >> 8 * channel) - (byte)(b >> 8 * channel)))).Count(difference => difference > 16);
        // A pixel differs if its red, green or blue is more than 16 of 255 apart. One in 500 may,
        // so 1000 in a picture of 500,000.
        Assert.InRange(differing, 0, software.Pixels.Length / 500);
    }
}

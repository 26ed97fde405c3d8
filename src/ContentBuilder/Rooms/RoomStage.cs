/*
 * Sets up the picture of a room template: spawns the room, then puts a camera at its backdrop,
 * sized to hold the backdrop's whole picture.
 */
namespace Nookery.ContentBuilder;

/// <summary>Shows a furnished room as wide as the game does, for the picture command.</summary>
public sealed class RoomStage : TemplateStage
{
    public override int Priority => 1;

    public override bool Takes(string key) =>
        key.StartsWith("rooms/", StringComparison.Ordinal) && key.EndsWith("/room", StringComparison.Ordinal);

    public override void SetUp(string key, PictureOptions options)
    {
        var room = Spawn(key, options);
        var backdrop = room.Branch().First(obj => obj.Name == "backdrop");
        var picture = backdrop.Find("picture")!.Get<SpriteRenderer>()!.LocalBounds;

        var camera = new SceneObject("camera") { Position = backdrop.Position, Rotation = backdrop.Rotation }.Add<Camera>();
        // Size is half the view's height: extents of 8 by 4 at an aspect of 1.6 need max(4, 8 /
        // 1.6) = 5.
        camera.size = MathF.Max(picture.Extents.Y, picture.Extents.X / camera.Aspect);
    }
}

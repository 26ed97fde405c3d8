namespace Nookery.ContentBuilder;

/// <summary>Shows a sprite as the game gets it, out of its atlas.</summary>
public sealed class SpriteStage : Stage
{
    public override int Priority => -1;

    public override bool Takes(string key) => Content.Has<Sprite>(key);

    public override void SetUp(string key, PictureOptions options)
    {
        var renderer = new SceneObject(key).Add<SpriteRenderer>();
        renderer.sprite = Content.Require<Sprite>(key);
        Frame(renderer.Object);
    }
}

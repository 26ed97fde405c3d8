/*
 * SetUp dresses a skeleton, points a camera at it and only then starts a clip, so the framing is
 * measured before the clip plays.
 */
namespace Nookery.ContentBuilder;

/// <summary>Shows a figure at rest, or playing a clip.</summary>
public sealed class FigureStage : Stage
{
    public override bool Takes(string key) => Content.Has<Figure>(key);

    public override void SetUp(string key, PictureOptions options)
    {
        var skeleton = new SceneObject(key).Add<Skeleton>();
        skeleton.SetFigure(Content.Require<Figure>(key));
        if (options.Skin is not null)
            skeleton.WearSkin(options.Skin);

        Frame(skeleton.Object);
        if (options.Clip is null)
            return;

        // Checked before playing, so that a wrong name is answered with the clips that exist.
        if (!skeleton.HasClip(options.Clip))
            throw new UsageException($"\"{key}\" has the clips {string.Join(", ", skeleton.Clips.Select(clip => clip.Name))}.");

        skeleton.Play(options.Clip, mix: 0);
    }
}

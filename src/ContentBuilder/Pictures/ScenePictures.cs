/*
 * Take first starts a host just to list the matching keys with a stage for each, then renders each
 * subject in a host of its own. There the stage builds the scene, the host is stepped to each
 * wanted time and painted, and logged errors join the problem list shared with the caller. Crop
 * then cuts all frames of a subject to one rectangle.
 */
using System.IO.Enumeration;
using SkiaSharp;

namespace Nookery.ContentBuilder;

/// <summary>Pictures of built content, painted from a host without a window.</summary>
sealed class ScenePictures(string bundleFolder, PictureOptions options, List<Problem> problems)
{
    const int Margin = 20;

    /// <summary>
    /// Sorted so that Find meets the highest priority first: SpriteStage, at -1, is asked only
    /// after the stages at 0 have declined.
    /// </summary>
    readonly List<Stage> stages = [.. Instances.Of<Stage>(typeof(Stage).Assembly).OrderByDescending(stage => stage.Priority)];

    /// <summary>Of every key that fits a pattern, in which "*" stands for anything.</summary>
    public List<Picture> Take(string pattern)
    {
        List<(string Key, Stage Stage)> subjects;
        using (ContentCheck.StartHost(bundleFolder))
        {
            // Filled before the host is disposed, because the query reads Content. Entries that
            // differ only in their extension count as one key.
            subjects = [
                .. from key in Content.Source.Entries.Select(entry => Path.ChangeExtension(entry, null)).Distinct().Order()
                   where FileSystemName.MatchesSimpleExpression(pattern, key)
                   let stage = stages.Find(stage => stage.Takes(key))
                   where stage is not null
                   select (key, stage),
            ];
        }

        return subjects.Count > 0
            ? [.. subjects.SelectMany(subject => Take(subject.Key, subject.Stage))]
            : throw new UsageException($"There is no template, figure, sprite or drawing \"{pattern}\".");
    }

    List<Picture> Take(string key, Stage stage)
    {
        using var host = ContentCheck.StartHost(bundleFolder);
        // Has to come before SetUp, as Stage.Frame fits its camera to the screen's height.
        if (options.Size is { } size)
            Screen.Fit(size.Width, size.Height);

        if (options.Language is not null)
            Languages.Use(options.Language);

        stage.SetUp(key, options);

        // It shows no layers, only its background colour, which Crop later compares with the
        // pixels.
        var backdrop = new SceneObject("backdrop").Add<Camera>();
        (backdrop.depth, backdrop.layers) = (int.MinValue, Layer.None);
        backdrop.background = Color.FromBytes(options.Backdrop.Red, options.Backdrop.Green, options.Backdrop.Blue);

        List<(string Caption, Texture Frame)> frames = [];
        var now = 0f;
        // Moments are taken in ascending order, since one host runs through them all and time only
        // moves forward.
        foreach (var time in options.Times.DefaultIfEmpty(0).Order())
        {
            // Even the first moment needs a frame, in which objects start and layouts run.
            do
            {
                // The last step is shortened to land on the moment; the loop's tolerance keeps
                // rounding in now from adding a tiny extra one.
                var step = Math.Min(time - now, GameHost.FrameSeconds);
                host.Step(step);
                now += step;
            }
            while (time - now > 1e-4f);

            frames.Add((options.Times.Count > 1 ? $"{key} {time:0.###} s" : key, host.Paint()));
        }

        problems.AddRange(Log.TakeErrors().Select(error => new Problem(".", 1, $"while showing {key}: {error}")));
        return Crop(frames, backdrop.background.Value.ToPremultiplied());
    }

    /// <summary>Cuts away the empty screen around a small thing, the same in all moments so that its motion can be seen.</summary>
    List<Picture> Crop(List<(string Caption, Texture Frame)> frames, uint backdrop)
    {
        var whole = SKRectI.Create(frames[0].Frame.Width, frames[0].Frame.Height);
        var painted = frames.Select(each => Cutout.PaintedArea(each.Frame.Pixels, whole.Width, backdrop)).OfType<SKRectI>().ToList();
        // The margin is clipped to the frame: in one 400 wide, paint from 5 to 105 grows to -15 to
        // 125 and is kept from 0 to 125. Frames with nothing painted stay whole.
        var kept = options.Size is not null || painted.Count == 0
            ? whole
            : SKRectI.Intersect(whole, SKRectI.Inflate(painted.Aggregate(SKRectI.Union), Margin, Margin));

        return frames.ConvertAll(each => new Picture(each.Caption, each.Frame.ToImage().Subset(kept)));
    }
}

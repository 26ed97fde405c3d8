namespace Nookery.ContentBuilder;

/// <summary>The command behind ./picture: draws content to a PNG so that its author sees it at once.</summary>
public static class PictureCommand
{
    /// <summary>Problems are printed and make the answer 1, but whatever can be drawn is drawn.</summary>
    public static int Run(Workspace workspace, string[] arguments)
    {
        if (arguments.Any(static word => word is "--help" or "-h"))
        {
            Console.WriteLine(PictureOptions.Usage);
            return 0;
        }

        var options = PictureOptions.Parse(arguments);
        List<Problem> problems = [];
        List<Picture> pictures = [];

        try
        {
            var scenes = new Lazy<ScenePictures>(() => Build(workspace, options, problems));
            foreach (var name in options.Keys)
            {
                pictures.AddRange(DrawingOf(workspace, name) is { } file
                    ? DrawingPictures.Take(workspace, file, options, problems)
                    : scenes.Value.Take(KeyOf(workspace, name)));
            }
        }
        finally
        {
            workspace.Print(problems.Distinct());
        }

        if (pictures.Count == 0)
            throw new UsageException("There is nothing to see.");

        using var sheet = ContactSheet.Compose(pictures, options);
        using var png = sheet.Encode();
        try
        {
            File.WriteAllBytes(options.Output, png.AsSpan());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new UsageException($"The picture cannot be written: {error.Message}");
        }

        Console.WriteLine($"{options.Output}: {sheet.Width} × {sheet.Height}");
        return problems.Count == 0 ? 0 : 1;
    }

    static ScenePictures Build(Workspace workspace, PictureOptions options, List<Problem> problems)
    {
        problems.AddRange(workspace.NewBuild().Run());
        return new ScenePictures(workspace.Output, options, problems);
    }

    /// <summary>The SVG file that a name means: by its path, or by its key unless an .xml beside it has that key too.</summary>
    static string? DrawingOf(Workspace workspace, string name)
    {
        var inContent = Path.Combine(workspace.Sources, name);
        if (name.EndsWith(".svg", StringComparison.Ordinal))
            return Array.Find([Path.GetFullPath(name), inContent], File.Exists) ?? throw new UsageException($"There is no {name}.");

        return File.Exists(inContent + ".svg") && !File.Exists(inContent + ".xml") ? inContent + ".svg" : null;
    }

    static string KeyOf(Workspace workspace, string name)
    {
        var path = File.Exists(name) ? Path.GetRelativePath(workspace.Sources, name).Replace('\\', '/') : name;
        return path.EndsWith(".xml", StringComparison.Ordinal) ? Path.ChangeExtension(path, null) : path;
    }
}

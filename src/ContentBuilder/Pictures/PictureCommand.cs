namespace Nookery.ContentBuilder;

/// <summary>The command behind ./picture: draws content to a PNG so that its author sees it at once.</summary>
public static class PictureCommand
{
    /// <summary>Problems are printed and make the answer 1, but whatever can be drawn is drawn.</summary>
    public static int Run(Workspace workspace, string[] arguments)
    {
        var options = PictureOptions.Parse(arguments);
        List<Problem> problems = [];
        List<Picture> pictures = [];

        try
        {
            foreach (var key in options.Keys)
                pictures.AddRange(DrawingPictures.Take(workspace, Path.GetFullPath(key), options, problems));
        }
        finally
        {
            workspace.Print(problems.Distinct());
        }

        if (pictures.Count == 0)
            throw new UsageException("There is nothing to see.");

        using var sheet = ContactSheet.Compose(pictures, options);
        using var png = sheet.Encode();
        File.WriteAllBytes(options.Output, png.AsSpan());
        Console.WriteLine($"{options.Output}: {sheet.Width} × {sheet.Height}");
        return problems.Count == 0 ? 0 : 1;
    }
}

namespace Nookery.ContentBuilder;

/// <summary>The checkout in which the builder runs: where its sources are and where their bundles go.</summary>
public sealed record Workspace(string Repository)
{
    public string Sources => Path.Combine(Repository, "content");

    public string Output => Path.Combine(Repository, "artifacts", "content");

    /// <summary>Judges the built bundles; by default with every rule of the engine, the game and the builder.</summary>
    public Func<string, List<Problem>> Check { get; init; } = ContentCheck.Run;

    /// <summary>The checkout in which this program was built.</summary>
    public static Workspace Find()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Nookery.slnx")))
            folder = folder.Parent ?? throw new UsageException("The content builder must run inside a checkout.");

        return new Workspace(folder.FullName);
    }

    /// <exception cref="UsageException">There are no sources, and a build of nothing would throw all bundles away.</exception>
    public ContentBuild NewBuild(string? copyTo = null) => Directory.Exists(Sources)
        ? new(Sources, Output) { Repository = Repository, CopyTo = copyTo, Check = Check }
        : throw new UsageException($"There is no folder {Sources}.");

    /// <summary>Writes problems as compilers do, which editors and the build turn into links.</summary>
    public void Print(IEnumerable<Problem> problems)
    {
        foreach (var problem in problems)
        {
            var place = $"{Path.GetFullPath(problem.File, Sources)}({Math.Max(problem.Line, 1)})";
            Console.WriteLine($"{place}: error CONTENT: {problem.Message.ReplaceLineEndings(" ")}");
        }
    }
}

/// <summary>A command that cannot be carried out as it was given; its message is for the person who gave it.</summary>
public sealed class UsageException(string message) : Exception(message);

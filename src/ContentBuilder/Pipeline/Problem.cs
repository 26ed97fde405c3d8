namespace Nookery.ContentBuilder;

/// <summary>Something wrong in a source; <paramref name="File"/> is its path under content/.</summary>
public sealed record Problem(string File, int Line, string Message)
{
    public override string ToString() => $"{File}:{Line}: {Message}";

    /// <summary>The form in which compilers report, which editors and the build turn into a link.</summary>
    public string AsCompilerError(string contentFolder) =>
        $"{Path.GetFullPath(File, contentFolder)}({Math.Max(Line, 1)}): error CONTENT: {Message.ReplaceLineEndings(" ")}";
}

/// <summary>Ends an import that cannot go on; the builder reports the problem.</summary>
public sealed class ProblemException(Problem problem) : Exception(problem.ToString())
{
    public Problem Problem { get; } = problem;
}

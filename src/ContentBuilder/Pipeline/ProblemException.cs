namespace Nookery.ContentBuilder;

/// <summary>Ends an import that cannot go on; the builder reports the problem.</summary>
public sealed class ProblemException(Problem problem) : Exception(problem.ToString())
{
    public Problem Problem { get; } = problem;
}

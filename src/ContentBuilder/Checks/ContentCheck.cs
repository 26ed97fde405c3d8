using System.Reflection;

namespace Nookery.ContentBuilder;

/// <summary>Runs the engine's own loader and every <see cref="IContentRule"/> over built content: what passes here loads in play.</summary>
public static class ContentCheck
{
    static readonly Assembly Game = Assembly.Load("Nookery.Game");

    /// <summary>A host without a window that holds the bundles of a folder and knows the game's classes.</summary>
    public static GameHost StartHost(string bundleFolder) =>
        new(new HostOptions { Assemblies = [Game], Content = new Bundles(bundleFolder) }) { ExpectsErrors = true };

    public static List<Problem> Run(string bundleFolder) =>
        Run(bundleFolder, Instances.Of<IContentRule>(typeof(IContentRule).Assembly, Game, typeof(ContentCheck).Assembly));

    public static List<Problem> Run(string bundleFolder, IEnumerable<IContentRule> rules)
    {
        using var host = StartHost(bundleFolder);
        var problems = Ask(nameof(Template), Template.CheckAll);
        var logged = Log.TakeErrors();

        // Rules build on sound templates; over broken ones they would only repeat what has been said.
        if (problems.Count == 0)
            problems.AddRange(rules.SelectMany(rule => Ask(rule.GetType().Name, rule.Check)));

        // Whatever the loader logs, it has mostly reported with its place as well.
        if (problems.Count == 0)
            problems.AddRange(logged.Concat(Log.TakeErrors()).Select(error => new Problem(".", 1, error)));

        return problems;
    }

    static List<Problem> Ask(string name, Func<IEnumerable<Problem>> check)
    {
        try
        {
            return [.. check()];
        }
        catch (Exception fault)
        {
            return [new Problem(".", 1, $"the check of {name} failed: {fault}")];
        }
    }
}

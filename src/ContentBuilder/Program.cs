/*
 * Picks a build or a picture from the arguments and ends with an exit code for the calling script.
 */
using System.Diagnostics;
using System.Globalization;
using Nookery.ContentBuilder;

// Set before any work starts, so that threads write 0.5 and not 0,5 whatever the machine's
// language.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

try
{
    return args switch
    {
        [] or ["build"] => Build(copyTo: null),
        ["build", "--copy-to", var folder] => Build(folder),
        ["picture", .. var rest] => PictureCommand.Run(Workspace.Find(), rest),
        _ => throw new UsageException("Expected: build [--copy-to FOLDER], or: picture KEY OUT.png"),
    };
}
catch (UsageException wrong)
{
    Console.Error.WriteLine(wrong.Message);
    return 2;
}

static int Build(string? copyTo)
{
    var watch = Stopwatch.StartNew();
    var workspace = Workspace.Find();
    var build = workspace.NewBuild(copyTo);

    var problems = build.Run();
    workspace.Print(problems);
    Console.WriteLine($"Content: {build.Imported.Count} imported, {problems.Count} problems, {watch.Elapsed.TotalSeconds:0.00} s");
    // A single problem makes the exit code 1; wrong usage gives 2 above.
    return problems.Count == 0 ? 0 : 1;
}

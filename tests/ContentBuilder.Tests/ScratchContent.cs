namespace Nookery.ContentBuilder.Tests;

/// <summary>A content folder and an output folder that last for one test.</summary>
public sealed class ScratchContent : IDisposable
{
    /// <summary>Without the game's rules, which would miss all its popups here.</summary>
    public Workspace Workspace { get; } = new(Directory.CreateTempSubdirectory("nookery").FullName)
    {
        Check = folder => ContentCheck.Run(folder, []),
    };

    public static string Sketch(string body) => $"<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 200 100'>\n{body}\n</svg>";

    public string PathOf(string file) => Path.Combine(Workspace.Sources, file);

    public ScratchContent Write(string file, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(PathOf(file))!);
        File.WriteAllText(PathOf(file), text);
        return this;
    }

    public ImportJob Job(string file) => new(Workspace.Sources, file);

    public void Dispose() => Directory.Delete(Workspace.Repository, recursive: true);
}

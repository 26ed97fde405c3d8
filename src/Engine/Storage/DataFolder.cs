namespace Nookery.Engine;

/// <summary>Where the player's files live, and the habits that keep them from ever being lost.</summary>
public static class DataFolder
{
    /// <summary>A file has been replaced, or the prefs committed: the folder now holds what a crash at this moment would leave.</summary>
    public static event Action? Written;

    public static string Path { get; private set; } = "";

    /// <summary>The folder of that name among the user's own for applications.</summary>
    public static string OfUser(string name) => System.IO.Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), name);

    /// <summary>The whole path of a file in the folder. A name that leads out of it is refused.</summary>
    public static string PathOf(string name)
    {
        var path = System.IO.Path.GetFullPath(System.IO.Path.Join(Path, name));
        return path.StartsWith(Path + System.IO.Path.DirectorySeparatorChar, StringComparison.Ordinal)
            ? path
            : throw new ArgumentException($"\"{name}\" is not inside the data folder.", nameof(name));
    }

    /// <summary>Writes a new file that then takes the old one's name, so that a crash leaves one of the two whole.</summary>
    public static void Replace(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(path)!);
        var fresh = path + ".new";
        using (var stream = File.Create(fresh))
        {
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }

        File.Move(fresh, path, overwrite: true);
        TellWritten();
    }

    /// <summary>Gives a file that cannot be read a name of its own, so that a fresh one does not overwrite it. Returns that path.</summary>
    public static string KeepAside(string path)
    {
        var aside = path + ".unreadable";
        for (var number = 2; System.IO.Path.Exists(aside); number++)
            aside = $"{path}.unreadable{number}";

        Directory.Move(path, aside);
        return aside;
    }

    /// <summary>Keeps other processes out of a folder until the result is disposed or this process ends, however it ends.</summary>
    /// <exception cref="IOException">Another process has the folder.</exception>
    public static IDisposable Claim(string folder)
    {
        var path = System.IO.Path.Join(Directory.CreateDirectory(folder).FullName, "lock");
        try
        {
            return File.OpenHandle(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (IOException error) when (File.Exists(path))
        {
            throw new IOException($"Another copy is already running on the data in {folder}.", error);
        }
    }

    internal static void TellWritten() => Written?.Invoke();

    internal static void Open(string path) =>
        Path = System.IO.Path.TrimEndingDirectorySeparator(Directory.CreateDirectory(path).FullName);
}

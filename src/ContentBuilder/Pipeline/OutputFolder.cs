namespace Nookery.ContentBuilder;

/// <summary>A folder of built content. Names that start with a dot are the builder's own and never ship.</summary>
sealed class OutputFolder(string root)
{
    public string PathOf(string name) => Path.Combine(root, name);

    /// <summary>Waits until no other build works in this folder, and keeps the others out until it is disposed.</summary>
    public IDisposable Lock()
    {
        Directory.CreateDirectory(root);
        for (var attempt = 0; ; attempt++)
        {
            try
            {
                return new FileStream(PathOf(".lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (attempt < 12_000)
            {
                Thread.Sleep(50);
            }
        }
    }

    public string? ReadText(string name) => File.Exists(PathOf(name)) ? File.ReadAllText(PathOf(name)) : null;

    /// <summary>A game that is running, or a build that is killed, never meets half a file.</summary>
    public void Write(string name, ReadOnlySpan<byte> data)
    {
        File.WriteAllBytes(PathOf(name + ".new"), data);
        File.Move(PathOf(name + ".new"), PathOf(name), overwrite: true);
    }

    public void RemoveAllBut(IEnumerable<string> names)
    {
        foreach (var stale in Shipped().Select(file => file.Name).Except(names))
            File.Delete(PathOf(stale));
    }

    /// <summary>Makes another folder hold the same files, copying only those that differ.</summary>
    public void CopyTo(string folder)
    {
        var target = new OutputFolder(Directory.CreateDirectory(folder).FullName);
        var files = Shipped();
        foreach (var file in files)
        {
            var copy = new FileInfo(target.PathOf(file.Name));
            if (copy.Exists && copy.Length == file.Length && copy.LastWriteTimeUtc == file.LastWriteTimeUtc)
                continue;

            target.Write(file.Name, File.ReadAllBytes(file.FullName));
            File.SetLastWriteTimeUtc(copy.FullName, file.LastWriteTimeUtc);
        }

        target.RemoveAllBut(files.Select(file => file.Name));
    }

    public FileInfo[] Shipped() => Array.FindAll(new DirectoryInfo(root).GetFiles(), file => !file.Name.StartsWith('.'));
}

using System.Security.Cryptography;
using System.Text;

namespace Nookery.ContentBuilder;

/// <summary>Short texts that change when a file, or the list of a folder's files, changes.</summary>
static class Fingerprint
{
    /// <summary>Of a file, or of a listing written as "folder/*.ending". Contents count, not dates: a checkout repaints nothing.</summary>
    public static string Of(string contentFolder, string dependency)
    {
        if (dependency.Split("/*") is [var folder, var extension])
            return Of(List(contentFolder, folder, extension));

        var file = Path.Combine(contentFolder, dependency);
        return File.Exists(file) ? Of(File.ReadAllBytes(file)) : "missing";
    }

    public static string Of(IEnumerable<string> texts) => Of(Encoding.UTF8.GetBytes(string.Join('\n', texts)));

    public static string Of(byte[] data) => Convert.ToHexStringLower(SHA256.HashData(data), 0, 12);

    public static List<string> List(string contentFolder, string folder, string extension)
    {
        var start = Path.Combine(contentFolder, folder);
        if (!Directory.Exists(start))
            return [];

        return Directory.EnumerateFiles(start, "*" + extension, SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(contentFolder, file).Replace('\\', '/'))
            .Where(file => !Path.GetFileName(file).StartsWith('.') && !file.EndsWith('~'))
            .Order(StringComparer.Ordinal)
            .ToList();
    }
}

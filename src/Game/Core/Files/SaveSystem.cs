using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Nookery.Game;

/// <summary>The game's own files: one gzip-compressed text each. Bad content never fails a load; errors of the disk do.</summary>
public static class SaveSystem
{
    // Far beyond any real save: what is larger is damage, and must not fill the memory.
    const int LargestText = 32 << 20;

    static readonly UTF8Encoding Utf8NoBom = new(encoderShouldEmitUTF8Identifier: false);

    public static string GetSavePath(string fileName) => DataFolder.PathOf(NameOf(fileName));

    /// <summary>Throws an <see cref="IOException"/> when the text was not saved; the old file is then untouched.</summary>
    public static void SaveFile(string fileName, string? text) => Write(fileName, Whole(fileName, text, Compress(text)));

    /// <summary>Saves a text in one commit with the prefs that change in this frame, so that no kill can part them.</summary>
    public static void SaveWithPrefs(string fileName, string text) =>
        Prefs.SetFile(NameOf(fileName), Whole(fileName, text, Compress(text)));

    /// <summary>Empty when there is no such file.</summary>
    public static string LoadFile(string fileName) => Decompress(ReadBytes(fileName));

    public static async Task SaveFileAsync(string fileName, string? text) =>
        Write(fileName, Whole(fileName, text, await Background.Run(() => Compress(text))));

    public static async Task<string> LoadFileAsync(string fileName) =>
        ReadBytes(fileName) is { Length: > 0 } bytes ? await Background.Run(() => Decompress(bytes)) : "";

    /// <summary>
    /// Reads a JSON record and never fails. A file that gives none is kept aside, so that the next save cannot overwrite it.
    /// </summary>
    public static T? LoadRecord<T>(string fileName, string? warning = null) where T : class
    {
        var path = GetSavePath(fileName);
        if (Prefs.FindFile(NameOf(fileName)) is null && !File.Exists(path))
            return null;

        T? record = null;
        TryDisk(fileName, () => record = Json.ReadOrWarn<T>(LoadFile(fileName), fileName, warning));
        if (record is null)
            TryDisk(fileName, () => Log.Warning($"[SaveSystem] An unreadable file was kept as {DataFolder.KeepAside(path)}"));
        return record;
    }

    /// <summary>Writes a JSON record as <see cref="SaveWithPrefs"/> does.</summary>
    public static void SaveRecord<T>(string fileName, T record) => SaveWithPrefs(fileName, Json.Write(record));

    public static bool IsGZip(byte[]? data) => data is [0x1F, 0x8B, ..];

    /// <summary>Empty for an empty text, and after a failure.</summary>
    public static byte[] Compress(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return [];

        try
        {
            using var buffer = new MemoryStream();
            using (var writer = new StreamWriter(new GZipStream(buffer, CompressionMode.Compress, leaveOpen: true), Utf8NoBom))
                writer.Write(text);

            Log.Info($"[GZipText] Compressed: {text.Length} chars -> {buffer.Length} bytes");
            return buffer.ToArray();
        }
        catch (Exception error)
        {
            Log.Error($"[GZipText] Compress failed: {error}");
            return [];
        }
    }

    public static string Decompress(byte[]? data)
    {
        if (data is null or [])
            return "";

        if (!IsGZip(data))
        {
            Log.Warning("[GZipText] Data is not GZip. Returning as UTF8 string.");
            return Utf8NoBom.GetString(data);
        }

        try
        {
            var text = Utf8NoBom.GetString(Inflate(data));
            Log.Info($"[GZipText] Decompressed: {data.Length} bytes -> {text.Length} chars");
            return text;
        }
        catch (Exception error) when (error is InvalidDataException or IOException)
        {
            Log.Warning("[GZipText] Decompress failed (data may be corrupted). Returning raw UTF8. Error: " + error.Message);
            return Utf8NoBom.GetString(data);
        }
    }

    /// <summary>A failure of the disk is logged and goes no further.</summary>
    public static void TryDisk(string fileName, Action work)
    {
        try
        {
            work();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[SaveSystem] {fileName}: {error.Message}");
        }
    }

    // The reader alone takes a stream that was cut short for a whole one; the length in the trailer tells them apart.
    static byte[] Inflate(byte[] data)
    {
        var length = data.Length < 18 ? uint.MaxValue : BinaryPrimitives.ReadUInt32LittleEndian(data.AsSpan(^4));
        if (length > LargestText)
            throw new InvalidDataException("The stream is cut short or too long.");

        using var reader = new GZipStream(new MemoryStream(data), CompressionMode.Decompress);
        var bytes = new byte[length];
        reader.ReadExactly(bytes);
        return reader.ReadByte() < 0 ? bytes : throw new InvalidDataException("The stream is longer than it says.");
    }

    static string NameOf(string fileName) => fileName + ".gz";

    static byte[] ReadBytes(string fileName)
    {
        if (Prefs.FindFile(NameOf(fileName)) is { } unwritten)
            return unwritten;

        var file = new FileInfo(GetSavePath(fileName));
        return file.Exists && file.Length <= LargestText ? File.ReadAllBytes(file.FullName) : [];
    }

    static byte[] Whole(string fileName, string? text, byte[] compressed) => compressed.Length > 0 || string.IsNullOrEmpty(text)
        ? compressed
        : throw new IOException($"{fileName} could not be compressed.");

    static void Write(string fileName, byte[] compressed)
    {
        var path = GetSavePath(fileName);
        DataFolder.Replace(path, compressed);
        DebugSystem.Log("File Saved:" + path);
    }
}

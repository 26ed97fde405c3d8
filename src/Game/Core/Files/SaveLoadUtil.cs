/*
 * Turns records into JSON bytes, seals them when a password applies, and replaces the file through
 * DataFolder; loading runs the same steps backwards. Record and byte methods meet in SaveDataFS
 * and LoadDataFS, which share dicStream, a table of streams left open between calls. The password
 * also decides the text encoding, so a record must be loaded with the TypeSave it was saved with.
 * The secrets are looked up on first use and then held for the run.
 */
using System.Security.Cryptography;
using System.Text;

namespace Nookery.Game;

/// <summary>The form in which a record is stored.</summary>
public enum TypeSave { None, Encryption }

/// <summary>Records as plain or encrypted JSON files, and raw byte files. A failed write is logged and leaves the old file whole.</summary>
public static class SaveLoadUtil
{
    const string SecretsFile = "save_key";

    /// <summary>
    /// Keyed by the file name as passed in, not by its path. An entry has to be closed and removed
    /// before its file is replaced, kept aside or deleted, which is why those steps begin with
    /// Close.
    /// </summary>
    static readonly Dictionary<string, FileStream> dicStream = [];

    static string PASSWORD => Secrets[0];
    static string SALT => Secrets[1];

    /// <summary>
    /// Password and salt come from one array, so they always belong to the same pair. The lookup
    /// waits for the first use because it may read or create a file.
    /// </summary>
    static string[] Secrets => field ??= FindSecrets();

    public static string GetWritablePath(string relativeFilePath) => DataFolder.PathOf(relativeFilePath);

    /// <summary>False when the file could not be written.</summary>
    public static bool SaveData<T>(T data, string fileName, bool isCacheStream = false, TypeSave typeSave = TypeSave.None) =>
        SerializeObjectToFile(data, fileName, PasswordOf(typeSave), isCacheStream);

    /// <summary>Saves a record in one commit with the prefs that change in this frame, so that no kill can part them.</summary>
    public static void SaveWithPrefs<T>(T data, string fileName, TypeSave typeSave = TypeSave.None)
    {
        var password = PasswordOf(typeSave);
        // When sealing gives null, nothing is handed to Prefs.
        if (Sealed(EncodingOf(password).GetBytes(Json.Write(data)), password) is { } bytes)
            Prefs.SetFile(fileName, bytes);
    }

    public static T? LoadData<T>(string fileName, bool isCacheStream = false, TypeSave typeSave = TypeSave.None) =>
        DeserializeObjectFromFile<T>(fileName, PasswordOf(typeSave), isCacheStream);

    /// <summary>Saves at once all the same, so that two saves of a name can never overtake each other.</summary>
    public static void SaveDataAsync<T>(T data, string fileName, bool isCacheStream = false, TypeSave typeSave = TypeSave.None) =>
        SaveData(data, fileName, isCacheStream, typeSave);

    public static async Task<T?> LoadDataAsync<T>(string fileName, bool isCacheStream = false, TypeSave typeSave = TypeSave.None)
    {
        DebugSystem.Log("Start Load " + fileName);
        var record = await DeserializeObjectFromFileAsync<T>(fileName, PasswordOf(typeSave), isCacheStream);
        DebugSystem.Log("End Load " + fileName);
        return record;
    }

    /// <summary>
    /// A null record answers false before anything is written, so it cannot replace a stored one
    /// with the JSON text null.
    /// </summary>
    public static bool SerializeObjectToFile<T>(T data, string fileName, string? password, bool isCacheStream) =>
        data is not null && ByteToFile(EncodingOf(password).GetBytes(Json.Write(data)), fileName, password, isCacheStream);

    /// <summary>A file that does not decrypt reads as the default; one that is no such record throws. Both are first kept aside.</summary>
    public static T? DeserializeObjectFromFile<T>(string fileName, string? password, bool isCacheStream) =>
        ToRecord<T>(LoadDataFS(fileName, isCacheStream), fileName, password);

    public static async Task<T?> DeserializeObjectFromFileAsync<T>(string fileName, string? password, bool isCacheStream) =>
        ToRecord<T>(await LoadDataFSAsync(fileName, isCacheStream), fileName, password);

    public static void SaveDataBytes(byte[]? data, string fileName, bool isCacheStream) =>
        ByteToFile(data, fileName, PASSWORD, isCacheStream);

    public static byte[]? LoadDataBytes(string fileName, bool isCacheStream) => ByteFromFile(fileName, PASSWORD, isCacheStream);

    public static bool ByteToFile(byte[]? byteData, string fileName, string? password, bool isCacheStream) =>
        SaveDataFS(byteData is null ? null : Sealed(byteData, password), fileName, isCacheStream);

    public static byte[]? ByteFromFile(string fileName, string? password, bool isCacheStream) =>
        Decrypted(LoadDataFS(fileName, isCacheStream), fileName, password);

    public static bool SaveDataFS(byte[]? data, string? fileName, bool cacheStream, FileAccess fileAccess = FileAccess.ReadWrite)
    {
        if (data is null || string.IsNullOrEmpty(fileName))
            return false;

        try
        {
            // An open stream would go on reading the file that the new one has replaced.
            var wasOpen = Close(fileName);
            DataFolder.Replace(GetWritablePath(fileName), data);
            // A name whose stream was open gets a new one even without cacheStream, so an ordinary
            // save does not end the caching. If the replacement throws, the name has no stream,
            // and the next cached load opens one.
            if (cacheStream || wasOpen)
                dicStream[fileName] = Open(fileName, fileAccess);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Warning($"[SaveLoadUtil] Save failed for '{fileName}'. {error.Message}");
            return false;
        }
    }

    /// <summary>Null for a file without bytes; a missing one is made.</summary>
    public static byte[]? LoadDataFS(string fileName, bool cacheStream, FileAccess fileAccess = FileAccess.ReadWrite)
    {
        // Bytes handed over by SaveWithPrefs may still wait in Prefs, and then they are newer than
        // the file on disk.
        if (Prefs.FindFile(fileName) is { } unwritten)
            return unwritten;

        // Stays null for a cached load, and using ignores null; so only the passing stream is
        // disposed here, while a kept one remains with dicStream.
        using var passing = cacheStream ? null : Open(fileName, fileAccess);
        return ReadAll(passing ?? Kept(fileName, fileAccess));
    }

    public static async Task<byte[]?> LoadDataFSAsync(string fileName, bool cacheStream, FileAccess fileAccess = FileAccess.ReadWrite)
    {
        using var passing = cacheStream ? null : Open(fileName, fileAccess);
        var stream = passing ?? Kept(fileName, fileAccess);
        // Only the reading goes to Background; the table is used before that. The await must stay,
        // because returning the task directly would dispose the passing stream during the read.
        return await Background.Run(() => ReadAll(stream));
    }

    /// <summary>Returns the path that was written.</summary>
    public static string? SaveFile(byte[] bytes, string? filePath, bool isAbsolutePath)
    {
        var path = PathOf(filePath, isAbsolutePath);
        if (path is not null)
            DataFolder.Replace(path, bytes);
        return path;
    }

    /// <summary>
    /// Unlike LoadDataFS, this creates nothing: an empty path or a missing file gives null.
    /// </summary>
    public static byte[]? LoadFile(string? filePath, bool isAbsolutePath) =>
        PathOf(filePath, isAbsolutePath) is var path && File.Exists(path) ? File.ReadAllBytes(path) : null;

    public static void DeleteFile(string? fileName)
    {
        if (string.IsNullOrEmpty(fileName))
            return;

        Close(fileName);
        if (File.Exists(GetWritablePath(fileName)))
            File.Delete(GetWritablePath(fileName));
    }

    static string? PasswordOf(TypeSave typeSave) => typeSave == TypeSave.Encryption ? PASSWORD : null;

    static byte[]? Sealed(byte[] bytes, string? password) =>
        string.IsNullOrEmpty(password) ? bytes : EncryptionHelper.Encrypt(bytes, password, SALT);

    /// <summary>
    /// Plain text is UTF-8 and encrypted text UTF-16, so "ab" is 2 bytes in one and 4 before
    /// sealing in the other. Changing either makes existing files unreadable.
    /// </summary>
    static Encoding EncodingOf(string? password) => string.IsNullOrEmpty(password) ? Encoding.UTF8 : Encoding.Unicode;

    static string? PathOf(string? filePath, bool isAbsolutePath) =>
        string.IsNullOrEmpty(filePath) ? null : isAbsolutePath ? filePath : GetWritablePath(filePath);

    // An installation's own secrets hold over a setting that appears later, because its files were written with them.
    static string[] FindSecrets()
    {
        if (LoadFile(SecretsFile, isAbsolutePath: false) is { } kept)
        {
            // Exactly two non-empty lines count. A trailing line break would split into three
            // parts, and the file would be kept aside.
            if (Encoding.UTF8.GetString(kept).Split('\n') is [{ Length: > 0 }, { Length: > 0 }] own)
                return own;
            KeepAside(SecretsFile);
        }

        if ((BuildSettings.Get(Setting.SavePassword), BuildSettings.Get(Setting.SaveSalt)) is ({ } password, { } salt))
            return [password, salt];

        // Hex digits contain no line break, so the joined text splits back into the same two. They
        // are stored before use, since files sealed with forgotten secrets could not be opened on
        // the next run.
        string[] made = [RandomNumberGenerator.GetHexString(32), RandomNumberGenerator.GetHexString(32)];
        SaveFile(Encoding.UTF8.GetBytes(string.Join('\n', made)), SecretsFile, isAbsolutePath: false);
        return made;
    }

    static byte[]? Decrypted(byte[]? bytes, string fileName, string? password)
    {
        if (bytes is null)
            DebugSystem.Log(fileName + " not exist, returning null");
        return bytes is null || string.IsNullOrEmpty(password) ? bytes : EncryptionHelper.DecryptToByte(bytes, password, SALT);
    }

    static T? ToRecord<T>(byte[]? bytes, string fileName, string? password)
    {
        try
        {
            if (Decrypted(bytes, fileName, password) is { } plain)
                return Json.Read<T>(EncodingOf(password).GetString(plain));
        }
        catch (System.Text.Json.JsonException)
        {
            KeepAside(fileName);
            throw;
        }

        // Bytes that reach this point did not decrypt. Null bytes, from a missing or empty file,
        // give the default without a warning.
        if (bytes is not null)
        {
            Log.Warning("Can't decrypt file " + fileName);
            KeepAside(fileName);
        }

        return default;
    }

    static void KeepAside(string fileName)
    {
        Close(fileName);
        DataFolder.KeepAside(GetWritablePath(fileName));
    }

    /// <summary>
    /// The access counts only when the stream is first opened; later calls get the open one as it
    /// is.
    /// </summary>
    static FileStream Kept(string fileName, FileAccess access) =>
        dicStream.GetValueOrDefault(fileName) ?? (dicStream[fileName] = Open(fileName, access));

    static FileStream Open(string fileName, FileAccess access)
    {
        var path = GetWritablePath(fileName);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // OpenOrCreate makes a missing file with zero length, which ReadAll reports as null.
        // FileShare.Delete lets the file be replaced or removed while a stream holds it.
        return new(path, FileMode.OpenOrCreate, access, FileShare.ReadWrite | FileShare.Delete);
    }

    static bool Close(string fileName)
    {
        dicStream.Remove(fileName, out var stream);
        stream?.Dispose();
        return stream is not null;
    }

    static byte[]? ReadAll(FileStream stream)
    {
        var bytes = new byte[stream.Length];
        // A kept stream still stands at the end of its last read, so it is rewound first.
        stream.Position = 0;
        stream.ReadExactly(bytes);
        return bytes.Length > 0 ? bytes : null;
    }
}

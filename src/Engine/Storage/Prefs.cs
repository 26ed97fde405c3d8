using System.Globalization;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Nookery.Engine;

/// <summary>
/// The settings store: whole numbers, decimals and texts under one key space. Reads come from memory, on any thread.
/// All that a frame changes, and the files that belong with it, is one commit at the frame's end: a game that is killed
/// has kept the whole of a frame or nothing of it.
/// </summary>
public static class Prefs
{
    const string FileName = "prefs.db";
    const string LossKey = "prefs_lost_entries";
    const string FilePrefix = "file:";
    const float RetrySeconds = 5;

    static readonly Lock gate = new();
    static readonly Dictionary<string, object> values = [];
    static readonly HashSet<string> changed = [];

    /// <summary>Files whose new content is still only here.</summary>
    static readonly HashSet<string> unwritten = [];

    static SqliteConnection? store;
    static double retryAt;
    static double retryFilesAt;

    public static IReadOnlyList<string> Keys
    {
        get
        {
            lock (gate)
                return [.. values.Keys];
        }
    }

    /// <summary>Set when entries were found changed on the disk and dropped. It lasts until whoever makes up for them clears it.</summary>
    public static bool HasLostEntries
    {
        get => Has(LossKey);
        set => Set(LossKey, value ? 1 : null);
    }

    public static bool Has(string key) => Find(key) is not null;

    /// <summary>The int, float or string under a key, or null.</summary>
    public static object? Find(string key)
    {
        lock (gate)
            return values.GetValueOrDefault(key);
    }

    public static int GetInt(string key, int otherwise = 0) => Find(key) is int value ? value : otherwise;

    public static float GetFloat(string key, float otherwise = 0) => Find(key) is float value ? value : otherwise;

    public static string GetString(string key, string otherwise = "") => Find(key) as string ?? otherwise;

    public static void SetInt(string key, int value) => Set(key, value);

    public static void SetFloat(string key, float value) => Set(key, float.IsNaN(value) ? null : value);

    public static void SetString(string key, string value) => Set(key, value);

    public static void Delete(string key) => Set(key, null);

    /// <summary>
    /// Gives a file of the data folder new content, in one commit with all that this frame changes. The file itself follows the
    /// commit, at the next start if the game ends in between.
    /// </summary>
    public static void SetFile(string name, byte[] content)
    {
        lock (gate)
        {
            Set(FilePrefix + name, content);
            unwritten.Add(name);
        }
    }

    /// <summary>The content that a file is about to get; null when the file has it already.</summary>
    public static byte[]? FindFile(string name) => Find(FilePrefix + name) as byte[];

    /// <summary>
    /// Commits now, and tells whether all is on the disk. What could not be written stays owed and is tried again.
    /// Every frame ends with this; call it only where something outside must not run ahead of the disk.
    /// </summary>
    public static bool Flush() => Commit() && WriteFiles();

    /// <summary>
    /// Commits now, and waits until a power cut could not undo it either. It needs no file: what one could not take lasts here.
    /// </summary>
    public static bool Secure() => Commit() && Force();

    /// <summary>The game ends: what is still owed is tried once more, however short ago that failed.</summary>
    internal static void FlushAtEnd()
    {
        retryAt = retryFilesAt = 0;
        Flush();
    }

    /// <exception cref="IOException">
    /// The store is in order, as far as anybody can tell, but cannot be used now. Who played on without it would lose all that he wins.
    /// </exception>
    internal static void Open()
    {
        var path = DataFolder.PathOf(FileName);
        try
        {
            OpenStore(path);
        }
        catch (Exception error) when (error is not IOException)
        {
            Log.Warning($"The settings in {FileName} are damaged and kept aside: {error.Message}");
            Close();
            values.Clear();
            foreach (var file in new[] { path, path + "-wal", path + "-shm" }.Where(Path.Exists))
                DataFolder.KeepAside(file);
            OpenStore(path);
        }

        unwritten.UnionWith(values.Keys.Where(key => key.StartsWith(FilePrefix, StringComparison.Ordinal))
            .Select(key => key[FilePrefix.Length..]));
        WriteFiles();
    }

    internal static void Close()
    {
        store?.Dispose();
        store = null;
    }

    static void Set(string key, object? value)
    {
        lock (gate)
        {
            if (Equals(values.GetValueOrDefault(key), value))
                return;

            changed.Add(key);
            if (value is null)
                values.Remove(key);
            else
                values[key] = value;
        }
    }

    static bool Commit()
    {
        lock (gate)
        {
            if (changed.Count == 0)
                return true;
            if (store is null || Time.Real < retryAt)
                return false;

            try
            {
                Commit(store, changed);
                changed.Clear();
            }
            catch (SqliteException error)
            {
                Log.Warning($"The settings could not be written: {error.Message}");
                retryAt = Time.Real + RetrySeconds;

                // What has been forced gives its room in the log to the next try.
                Force();
                return false;
            }
        }

        DataFolder.TellWritten();
        return true;
    }

    /// <summary>A commit survives the end of the game by itself, but a power cut only once it has been forced to the disk.</summary>
    static bool Force()
    {
        if (store is null)
            return false;

        try
        {
            using var command = store.CreateCommand();
            command.CommandText = "PRAGMA wal_checkpoint(FULL)";
            return command.ExecuteScalar() is 0L;
        }
        catch (SqliteException error)
        {
            Log.Warning($"The settings could not be forced to the disk: {error.Message}");
            return false;
        }
    }

    static bool WriteFiles()
    {
        if (unwritten.Count == 0)
            return true;
        if (Time.Real < retryFilesAt)
            return false;

        // Files are forced to the disk one by one, and none may get there before what belongs with it.
        if (store is not null && !Force())
        {
            retryFilesAt = Time.Real + RetrySeconds;
            return false;
        }

        foreach (var name in unwritten.ToList())
        {
            try
            {
                if (FindFile(name) is { } content)
                    DataFolder.Replace(DataFolder.PathOf(name), content);
                Set(FilePrefix + name, null);
                unwritten.Remove(name);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"{name} could not be written and stays in the settings: {error.Message}");
                retryFilesAt = Time.Real + RetrySeconds;
            }
        }

        // At once, or the next start would undo what somebody does to the files in between.
        return Commit() && unwritten.Count == 0;
    }

    /// <summary>What keeps a sound store from being used; null for an error that tells of damage.</summary>
    static string? ReasonOf(SqliteException error, string path) => error.SqliteErrorCode switch
    {
        5 or 6 => "another program is using it",
        // A file that may only be read cannot be locked either.
        10 when error.SqliteExtendedErrorCode == 3850 => "you may not write there",
        10 or 13 => "the disk may be full",
        3 or 8 or 14 or 23 when !RefusesEverybody(path) => "you may not write there",
        _ => null,
    };

    /// <summary>No rights would help: it is a folder, or its header names a format that nobody can write.</summary>
    static bool RefusesEverybody(string path)
    {
        const int formatAt = 18, newestFormat = 2;
        try
        {
            using var file = File.OpenHandle(path, share: FileShare.ReadWrite);
            Span<byte> format = [0];
            RandomAccess.Read(file, format, formatAt);
            return format[0] > newestFormat;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return Directory.Exists(path);
        }
    }

    static void OpenStore(string path)
    {
        try
        {
            store = new(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = 2 }.ToString());
            store.Open();
            using var command = store.CreateCommand();
            command.CommandText = """
                -- Without it, the store needs memory that programs share, which many a network folder has not.
                PRAGMA locking_mode = EXCLUSIVE;
                PRAGMA journal_mode = WAL;
                PRAGMA synchronous = NORMAL;
                CREATE TABLE IF NOT EXISTS prefs (key TEXT PRIMARY KEY NOT NULL, value NOT NULL, sum) WITHOUT ROWID;
                """;
            command.ExecuteNonQuery();

            // Damaged pages may still give rows, but not all of them.
            command.CommandText = "PRAGMA integrity_check(1)";
            if (command.ExecuteScalar() is not "ok")
                throw new InvalidDataException("The store is damaged.");

            // Nothing of it is kept, but it fails where an evening's saves would, and leaves them the room that it took.
            command.CommandText = """
                REPLACE INTO prefs (key, value) VALUES ('', zeroblob(65536));
                DELETE FROM prefs WHERE key = '';
                PRAGMA wal_checkpoint(FULL);
                """;
            command.ExecuteNonQuery();

            // A store from before the sums is taken on trust.
            command.CommandText = "SELECT 1 FROM pragma_table_info('prefs') WHERE name = 'sum'";
            if (command.ExecuteScalar() is null)
            {
                command.CommandText = "ALTER TABLE prefs ADD COLUMN sum";
                command.ExecuteNonQuery();
            }

            if (!ReadSoundRows(command))
            {
                Log.Warning($"Damaged entries of {FileName} were dropped.");
                HasLostEntries = true;
                Commit(store, values.Keys, isAll: true);
            }
        }
        catch (SqliteException error) when (ReasonOf(error, path) is { } reason)
        {
            throw new IOException($"Your progress is safe in {path}, but cannot be used now: {reason}.", error);
        }
    }

    // The database's own check sees a broken page, but not a changed bit inside a key or a value.
    static bool ReadSoundRows(SqliteCommand command)
    {
        var areAllSound = true;
        command.CommandText = "SELECT key, value, sum FROM prefs";
        using var rows = command.ExecuteReader();
        while (rows.Read())
        {
            var key = rows.GetString(0);
            var value = rows.GetValue(1) switch { long whole => (int)whole, double real => (float)real, var text => text };
            if (rows.IsDBNull(2) || rows.GetInt64(2) == SumOf(key, value))
                values[key] = value;
            else
                areAllSound = false;
        }

        return areAllSound;
    }

    static long SumOf(string key, object value) => Encoding.UTF8
        .GetBytes(string.Create(CultureInfo.InvariantCulture,
            $"{key} {value.GetType().Name} {(value is byte[] content ? Convert.ToBase64String(content) : value)}"))
        .Aggregate(uint.MaxValue, BitOperations.Crc32C);

    static void Commit(SqliteConnection connection, IEnumerable<string> keys, bool isAll = false)
    {
        using var transaction = connection.BeginTransaction();
        if (isAll)
        {
            // A damaged key may no longer find its own row.
            using var clearing = new SqliteCommand("DELETE FROM prefs", connection, transaction);
            clearing.ExecuteNonQuery();
        }

        foreach (var key in keys)
        {
            using var command = connection.CreateCommand();
            command.Parameters.AddWithValue("$key", key);
            command.CommandText = "DELETE FROM prefs WHERE key = $key";
            if (values.TryGetValue(key, out var value))
            {
                command.Parameters.AddWithValue("$value", value);
                command.Parameters.AddWithValue("$sum", SumOf(key, value));
                command.CommandText = "INSERT OR REPLACE INTO prefs (key, value, sum) VALUES ($key, $value, $sum)";
            }

            command.ExecuteNonQuery();
        }

        transaction.Commit();
    }
}

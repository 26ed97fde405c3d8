using Microsoft.Data.Sqlite;

namespace Nookery.Backend;

/// <summary>The server's database, used by one request at a time. Values are always bound: <c>$1</c> stands for the first.</summary>
public sealed class Store : IDisposable
{
    const string Schema = """
        PRAGMA journal_mode = WAL;
        CREATE TABLE IF NOT EXISTS secret (value TEXT NOT NULL);
        CREATE TABLE IF NOT EXISTS tokens (digest TEXT PRIMARY KEY, expires INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS saves (groupId TEXT PRIMARY KEY, data TEXT NOT NULL);
        CREATE TABLE IF NOT EXISTS devices (digest TEXT PRIMARY KEY, groupId TEXT NOT NULL);
        CREATE TABLE IF NOT EXISTS codes (digest TEXT PRIMARY KEY, groupId TEXT NOT NULL, expires INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS apps (id TEXT PRIMARY KEY, name, platform, bundleId, appStoreId, isActive, createdAt, updatedAt);
        CREATE TABLE IF NOT EXISTS events (name TEXT NOT NULL, query TEXT NOT NULL, body TEXT NOT NULL, received INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS users (userid TEXT PRIMARY KEY, point INTEGER, weeklyPoint INTEGER, country TEXT COLLATE NOCASE,
            posted INTEGER NOT NULL, entry TEXT NOT NULL);
        """;

    readonly Lock gate = new();
    readonly SqliteConnection connection;

    public Store(string path)
    {
        CreatePrivate(path);
        connection = new(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        connection.Open();
        Run(Schema);
    }

    /// <summary>Makes sure that a file is there, and that only its owner can read it.</summary>
    public static void CreatePrivate(string path)
    {
        File.AppendAllBytes(path, []);
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(path, UnixFileMode.UserRead | UnixFileMode.UserWrite);
    }

    /// <summary>Returns the number of rows that were changed.</summary>
    public int Run(string sql, params object?[] values) => With(sql, values, command => command.ExecuteNonQuery());

    /// <summary>The first value of the first row, if there is one.</summary>
    public string? Text(string sql, params object?[] values) => Rows(sql, row => row.GetString(0), values).FirstOrDefault();

    public List<T> Rows<T>(string sql, Func<SqliteDataReader, T> read, params object?[] values) => With(sql, values, command =>
    {
        using var reader = command.ExecuteReader();
        List<T> rows = [];
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    });

    /// <summary>Does all of the work or none of it, with no other request in between.</summary>
    public T Atomically<T>(Func<T> work)
    {
        lock (gate)
        {
            using var transaction = connection.BeginTransaction();
            var result = work();
            transaction.Commit();
            return result;
        }
    }

    public void Dispose() => connection.Dispose();

    static object Stored(object? value) => value is DateTimeOffset time ? time.ToUnixTimeMilliseconds() : value ?? DBNull.Value;

    T With<T>(string sql, object?[] values, Func<SqliteCommand, T> use)
    {
        lock (gate)
        {
            using var command = connection.CreateCommand();
            command.CommandText = sql;
            foreach (var (index, value) in values.Index())
                command.Parameters.AddWithValue($"${index + 1}", Stored(value));
            return use(command);
        }
    }
}

/*
 * Reads the options, starts the server and waits until it is stopped. The exit code is 0 after a
 * normal stop or a call for help, 1 when the folder, database or port fails, and 2 for wrong
 * options.
 */
using Microsoft.Data.Sqlite;

namespace Nookery.Backend;

/// <summary>Runs the server until it is told to stop.</summary>
static class Program
{
    const string Usage = "Usage: ./backend [--data folder] [--port n]";

    static async Task<int> Main(string[] arguments)
    {
        var folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData,
            Environment.SpecialFolderOption.DoNotVerify), "NookeryBackend");
        ushort port = 5180;
        // Options come in pairs, so a name without its value forms a chunk of one, matches neither
        // pattern and prints the usage.
        foreach (var option in arguments.Chunk(2))
        {
            if (option is ["--data", { Length: > 0 } given])
            {
                folder = given;
            }
            else if (option is not ["--port", var number] || !ushort.TryParse(number, out port))
            {
                Console.WriteLine(Usage);
                return option is ["--help" or "-h"] ? 0 : 2;
            }
        }

        try
        {
            // Leaving the block disposes the server, which also closes the database.
            await using var server = await Server.Start(folder, port, TimeProvider.System);
            Console.WriteLine($"The backend listens on {server.Address}. Copy {server.SettingsFile} into a game's data folder.");
            await server.UntilStopped();
            return 0;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SqliteException)
        {
            Console.Error.WriteLine($"The backend cannot run: {error.Message}");
            return 1;
        }
    }
}

using System.Net.Http.Headers;
using System.Text;
using System.Text.Json.Nodes;
using Nookery.Backend;

namespace Nookery.Game.Tests;

/// <summary>The stand-in server on a free port, with a clock that stands still until the test moves it.</summary>
public sealed class TestBackend : TimeProvider, IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("nookery-backend-").FullName;
    readonly HttpClient client = new();
    Server? server;

    public TestBackend() => Start();

    /// <summary>Begins at the date at which a game's host does.</summary>
    public DateTime Now { get; set; } = new HostOptions().Date;

    public Uri Address { get; private set; } = new("http://127.0.0.1:0/");

    public Store Store => server!.Store;

    public string Secret => (string)JsonNode.Parse(File.ReadAllText(Path.Combine(folder, BuildSettings.FileName)))!["CloudSecret"]!;

    /// <summary>The events that have arrived, in order.</summary>
    public List<(string Name, string Query, string Body)> Events =>
        Store.Rows("SELECT name, query, body FROM events ORDER BY rowid", row => (row.GetString(0), row.GetString(1), row.GetString(2)));

    public override DateTimeOffset GetUtcNow() => Now;

    /// <summary>Gives the running host the settings that lead here; made for <see cref="GameSetup.BeforeStart"/>.</summary>
    public void Connect() => BuildSettings.Load(folder);

    /// <summary>After a <see cref="Stop"/>, the server comes back on the same port and with the same data.</summary>
    public void Start()
    {
        server = Await(() => Server.Start(folder, Address.Port, this));
        Address = server.Address;
    }

    public void Stop()
    {
        if (server is { } running)
            Task.Run(() => running.DisposeAsync().AsTask()).Wait();
        server = null;
    }

    /// <summary>Calls the server past the game, as in <c>Ask("POST api/v1/users", json)</c>.</summary>
    public (int Status, JsonNode? Body) Ask(string methodAndPath, string? json = null, params (string Name, string Value)[] headers) =>
        Await(async () =>
        {
            var words = methodAndPath.Split(' ', 2);
            using var request = new HttpRequestMessage(new(words[0]), new Uri(Address, words[1]));
            request.Content = json is null ? null : new StringContent(json, Encoding.UTF8, WebCall.JsonType);
            request.Headers.ExpectContinue = json?.Length > Server.LargestBody;
            foreach (var (name, value) in headers)
            {
                if (name == "Content-Type")
                    request.Content!.Headers.ContentType = MediaTypeHeaderValue.Parse(value);
                else
                    request.Headers.Add(name, value);
            }

            using var response = await client.SendAsync(request);
            var text = await response.Content.ReadAsStringAsync();
            return ((int)response.StatusCode, text == "" ? null : JsonNode.Parse(text));
        });

    public void Dispose()
    {
        Stop();
        client.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    // Away from the main thread, on which an await would resume only with the host's next step.
    static T Await<T>(Func<Task<T>> work) => Task.Run(work).GetAwaiter().GetResult();
}

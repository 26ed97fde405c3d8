using System.Net;
using System.Text.Json;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Nookery.Backend;

/// <summary>Stands in, on this machine alone, for the servers of the cloud save, the event log, the time and the rankings.</summary>
public sealed class Server : IAsyncDisposable
{
    public const int LargestBody = 1 << 20;

    readonly WebApplication app;
    readonly Access access;

    Server(string folder, int port, TimeProvider clock)
    {
        SettingsFile = Path.Combine(Directory.CreateDirectory(folder).FullName, "settings.json");
        Store = new(Path.Combine(folder, "backend.db"));
        access = new(Store, clock);

        // The empty builder reads no environment and no file, so nothing can move the server off the loopback address.
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, port);
            kestrel.Limits.MaxRequestBodySize = LargestBody;
        });
        builder.Services.AddRoutingCore();
        builder.Logging.AddSimpleConsole().SetMinimumLevel(LogLevel.Error).AddFilter("Microsoft.Extensions.Hosting", LogLevel.None);
        app = builder.Build();

        // The framework's reader of JSON fails over a charset that it does not know.
        app.Use((call, next) =>
        {
            if (call.Request.GetTypedHeaders().ContentType?.Charset is not { HasValue: true } charset
                || charset.Equals("utf-8", StringComparison.OrdinalIgnoreCase))
                return next(call);

            call.Response.StatusCode = StatusCodes.Status415UnsupportedMediaType;
            return Task.CompletedTask;
        });

        app.MapGet("/", (HttpResponse response) => { response.Headers.Date = clock.GetUtcNow().ToString("r"); });
        var api = app.MapGroup("/api");
        var withToken = access.Map(api);
        new Saves(Store, clock).Map(withToken);
        new Apps(Store, clock).Map(withToken);
        new Events(Store, clock).Map(api);
        new Rankings(Store, clock).Map(api);
    }

    public Store Store { get; }

    public Uri Address => new(app.Urls.Single());

    /// <summary>The settings that lead a game here.</summary>
    public string SettingsFile { get; }

    /// <summary>Port 0 takes a free one.</summary>
    public static async Task<Server> Start(string folder, int port, TimeProvider clock)
    {
        var server = new Server(folder, port, clock);
        try
        {
            await server.app.StartAsync();
            server.WriteSettings();
            return server;
        }
        catch
        {
            await server.DisposeAsync();
            throw;
        }
    }

    public Task UntilStopped() => app.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        await app.StopAsync();
        await app.DisposeAsync();
        Store.Dispose();
    }

    void WriteSettings()
    {
        var settings = new
        {
            CloudAddress = $"{Address}api",
            CloudSecret = access.Secret,
            LogAddress = $"{Address}api",
            TimeAddress = Address,
            RankingAddress = Address,
        };
        Store.CreatePrivate(SettingsFile);
        File.WriteAllText(SettingsFile, JsonSerializer.Serialize(settings, new JsonSerializerOptions { WriteIndented = true }) + "\n");
    }
}

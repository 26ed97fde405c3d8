using Nookery.Services;

namespace Nookery.Game.Tests;

/// <summary>The SDK's services alone, with an internet that a test answers by hand.</summary>
sealed class SdkRun : IDisposable, IWeb
{
    /// <summary>
    /// Kept across restarts, so whatever the services wrote to disk is there again for the next
    /// start.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("nookery-sdk-").FullName;
    /// <summary>
    /// Runs at every start, restarts included, so a file or pref that it writes is written again
    /// after a kill.
    /// </summary>
    readonly Action? prepare;

    public SdkRun(Action? prepare = null)
    {
        this.prepare = prepare;
        Start();
    }

    public GameHost Host { get; private set; }

    public List<(WebCall Call, TaskCompletionSource<WebAnswer> Answer)> Calls { get; } = [];

    public static MemoryAnalytics Analytics => (MemoryAnalytics)FIRhelper.Analytics!;

    public static MemoryPush Push => (MemoryPush)FIRhelper.Push!;

    public static MemoryAttribution Attribution => (MemoryAttribution)AppsFlyerHelperScript.Service!;

    public static void WriteConfig(string json) => File.WriteAllText(DataFolder.PathOf(FileConfig.PlayerFile), json);

    public static void SetUpEventService()
    {
        BuildSettings.Set(Setting.EventsAddress, "https://events.example/");
        BuildSettings.Set(Setting.EventsKey, "k3y");
    }

    /// <summary>
    /// The task stays open until Answer completes it, which is how a test keeps a request in
    /// flight.
    /// </summary>
    public Task<WebAnswer> Send(WebCall call)
    {
        Calls.Add((call, new()));
        return Calls[^1].Answer.Task;
    }

    /// <summary>
    /// The index counts from the last time Calls was cleared. The short run afterwards lets the
    /// waiting code take up the answer, and a second answer to the same call throws.
    /// </summary>
    public void Answer(Index call, WebAnswer answer)
    {
        Calls[call].Answer.SetResult(answer);
        Host.Run(0.1f);
    }

    /// <summary>
    /// Kills the host instead of closing it in order. Requests still open are dropped unanswered,
    /// and index 0 becomes the first call of the new start.
    /// </summary>
    public void KillAndRestart()
    {
        Host.Kill();
        Calls.Clear();
        Start();
    }

    public void Dispose()
    {
        Host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    void Start()
    {
        Host = new(new()
        {
            Assemblies = [typeof(FIRhelper).Assembly, typeof(StandIns).Assembly],
            Content = new Bundles(),
            DataFolder = folder,
        });
        StandIns.PlugIn();
        Web.Client = this;
        prepare?.Invoke();
        Scenes.Load("scenes/parts/sdk-services");
    }
}

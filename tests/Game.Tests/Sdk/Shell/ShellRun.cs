using Nookery.Services;

namespace Nookery.Game.Tests;

/// <summary>Stands in for the game scene: it only notes how often it was told to begin.</summary>
public sealed class BeginProbe : Component
{
    public int Begun { get; private set; }

    protected override void OnStarted() => SDKManager.CBFinishShowLanAge += _ => Begun++;
}

/// <summary>The first scene over a game scene that is only a <see cref="BeginProbe"/>. No configuration overwrites its prefs.</summary>
sealed class ShellRun : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("nookery-shell-").FullName;
    readonly string? missing;

    /// <param name="missing">The key of a template that is not to be had.</param>
    public ShellRun(Action? beforeStart = null, string? missing = null)
    {
        this.missing = missing;
        Start(new HostOptions().Date, beforeStart);
    }

    public GameHost Host { get; private set; }

    public int Begun => Scenes.Find<BeginProbe>()?.Begun ?? 0;

    public static SDKManager Shell => SDKManager.Instance;

    public static DesktopHelper Plugin => (DesktopHelper)GameHelperAndroid.Plugin!;

    /// <summary>The names of the analytics events so far.</summary>
    public static IEnumerable<string> Events => ((MemoryAnalytics)FIRhelper.Analytics!).Events.All.Select(entry => entry.Name);

    /// <summary>Makes the run a later one, whose splash has the configured length.</summary>
    public static void SetSplash(int seconds)
    {
        Prefs.SetInt("mem_gl_count_play", 3);
        Prefs.SetInt("time_splash_scr", seconds);
    }

    public ShellRun Begin()
    {
        Host.RunUntil(() => Begun > 0 && Scenes.Find<SplashLoadingCtr>() is null);
        return this;
    }

    public void Restart(TimeSpan after = default, Action? beforeStart = null)
    {
        var date = Time.UtcNow + after;
        Prefs.Flush();
        Host.Kill();
        Start(date, beforeStart);
    }

    /// <summary>Taps a part of a popup with a real touch, once the popup has come to rest.</summary>
    public void Tap<T>(string path) where T : Component
    {
        Host.RunUntil(() => Scenes.Find<T>(includeInactive: false) is not null);
        Host.Run(0.5f);
        Host.Tap(Canvas.ScreenPointOf(Scenes.Find<T>()!.Object.Find(path)!));
    }

    public void Dispose()
    {
        try
        {
            Host.Dispose();
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    void Start(DateTime date, Action? beforeStart)
    {
        Host = new(new()
        {
            Assemblies = [typeof(SDKManager).Assembly, typeof(StandIns).Assembly, typeof(ShellRun).Assembly],
            Content = new MemoryContent(new Without(new Bundles(), missing + ".template"))
                .Add("scenes/Game.template", "<object><object><BeginProbe /></object></object>"),
            DataFolder = folder,
            Date = date,
        })
        { ExpectsErrors = missing is not null };

        StandIns.PlugIn();
        FIRhelper.RemoteConfig = null;
        Prefs.SetInt("cf_open_ad_showat", 0);
        beforeStart?.Invoke();
        Scenes.Load("scenes/Start");
    }

    sealed class Without(Bundles content, string lost) : IContentSource, IDisposable
    {
        public IEnumerable<string> Entries => content.Entries.Where(Has);

        public bool Has(string entry) => !entry.Equals(lost, StringComparison.OrdinalIgnoreCase) && content.Has(entry);

        public byte[] Read(string entry) => Has(entry) ? content.Read(entry) : throw new FileNotFoundException(entry);

        public void Dispose() => content.Dispose();
    }
}

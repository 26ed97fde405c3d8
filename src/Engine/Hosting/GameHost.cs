using System.Globalization;
using System.Reflection;

namespace Nookery.Engine;

/// <summary>How a host is set up. The defaults are a test's: a fixed date and dice, a folder of its own, no error let pass.</summary>
public sealed record HostOptions
{
    /// <summary>The game's assemblies: templates may name their classes, and their statics are put back when the host ends.</summary>
    public IReadOnlyList<Assembly> Assemblies { get; init; } = [];

    public IContentSource? Content { get; init; }

    /// <summary>Where saves and settings live. Without one, the host makes a temporary folder and removes it again.</summary>
    public string? DataFolder { get; init; }

    /// <summary>True for a player's game: the system's date, real chance, and frames that never wait for other threads.</summary>
    public bool IsRealTime { get; init; }

    public DateTime Date { get; init; } = new(2026, 3, 4, 12, 0, 0, DateTimeKind.Utc);
    public int Seed { get; init; } = 1;
    public Device? Device { get; init; }
}

/// <summary>One run of the game, stepped frame by frame by a window or by a test. One host runs at a time in a process.</summary>
public sealed class GameHost : IDisposable
{
    public const float FrameSeconds = 1 / 60f;

    const int MostLingeringFrames = 180;

    readonly HostOptions options;
    readonly Statics[] statics;
    readonly SynchronizationContext? formerContext = SynchronizationContext.Current;
    readonly DrawList picture = new();
    readonly List<(Func<bool> IsBusy, Action Then)> lingerers = [];

    public GameHost(HostOptions? options = null)
    {
        if (Current is not null)
            throw new InvalidOperationException("Another host is still running in this process.");

        this.options = options ??= new();
        statics = [.. options.Assemblies.Prepend(typeof(GameHost).Assembly).Select(Statics.Of)];
        Current = this;

        Device.Current = options.Device ?? (options.IsRealTime ? new SystemDevice() : new Device());
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        if (!options.IsRealTime)
        {
            (Time.UtcNow, Time.Zone) = (options.Date, TimeZoneInfo.Utc);
            Dice.Seed(options.Seed);
        }

        Log.TakeErrors();
        MainThread.Adopt();
        foreach (var assembly in options.Assemblies)
            KnownClasses.Add(assembly);

        DataFolder.Open(options.DataFolder ?? Directory.CreateTempSubdirectory("nookery-").FullName);
        Content.Open(options.Content ?? new MemoryContent());
        try
        {
            Prefs.Open();
        }
        catch
        {
            Kill();
            throw;
        }
    }

    public static GameHost? Current { get; private set; }

    /// <summary>Gets each frame's picture. Without a painter none is made.</summary>
    public Action<DrawList>? Painter { get; set; }

    /// <summary>A test that provokes errors sets this and reads them with <see cref="Log.TakeErrors"/>.</summary>
    public bool ExpectsErrors { get; set; }

    public bool WantsToQuit { get; private set; }
    public bool IsPaused { get; private set; }
    public bool HasFocus { get; private set; } = true;

    /// <summary>Asks whoever steps the host to end it.</summary>
    public static void Quit() => Current?.WantsToQuit = true;

    /// <summary>
    /// For <c>OnQuit</c>: once all have heard of the end, awaited work goes on while this is busy, for about three seconds at most.
    /// No frame runs meanwhile. <paramref name="then"/> comes in any case, before the scene is destroyed.
    /// </summary>
    public static void LingerWhile(Func<bool> isBusy, Action then) => Current?.lingerers.Add((isBusy, then));

    /// <summary>One frame that took the given real seconds.</summary>
    public void Step(float seconds = FrameSeconds)
    {
        Time.Advance(seconds, IsPaused);
        Moments.StartNewcomers();
        Input.Step();
        Pointers.Step();
        Background.Step(waits: !options.IsRealTime);
        MainThread.Step();

        while (Time.TakeFixedStep())
            Moments.Step(Moment.FixedStep);

        Moments.Step(Moment.Frame);
        Routine.Step(isFrameEnd: false);
        Tween.Step();
        ClipPlayer.Step();
        Skeleton.Step();
        Moments.Step(Moment.LateFrame);
        Tween.LateStep();
        Layout.Now();
        ParticleEmitter.Step();
        Painter?.Invoke(Draw());
        Routine.Step(isFrameEnd: true);
        Audio.Step(IsPaused || Time.IsHeld);

        Prefs.Flush();
        FailOnErrors();
    }

    /// <summary>The picture of the scene as it stands. The list is reused by the next call.</summary>
    public DrawList Draw()
    {
        picture.Clear();
        Camera.DrawAll(picture);
        return picture;
    }

    /// <summary>The window was minimised or restored. No game time passes in between.</summary>
    public void SetPaused(bool isPaused)
    {
        if (IsPaused == isPaused)
            return;

        IsPaused = isPaused;
        Audio.Output?.IsSuspended = isPaused || Time.IsHeld;
        Moments.Announce(isPaused ? Moment.Paused : Moment.Resumed);
        Prefs.Flush();
    }

    public void SetFocus(bool hasFocus)
    {
        if (HasFocus == hasFocus)
            return;

        HasFocus = hasFocus;
        if (!hasFocus)
            Input.CancelAll();
        Moments.Announce(hasFocus ? Moment.FocusGained : Moment.FocusLost);
    }

    public void ReportLowMemory() => Moments.Announce(Moment.LowMemory);

    /// <summary>Ends the game as closing its window does.</summary>
    public void Dispose() => End(isOrderly: true);

    /// <summary>Ends the game as a crash does: no component hears of it, and only what is on the disk remains.</summary>
    public void Kill() => End(isOrderly: false);

    void End(bool isOrderly)
    {
        if (Current != this)
            return;

        try
        {
            MainThread.Reclaim();
            if (isOrderly)
            {
                Moments.Announce(Moment.Quit);
                Linger();
                foreach (var root in Scenes.Roots.Reverse().ToList())
                    root.Destroy();
                Prefs.FlushAtEnd();
            }

            Background.Step(waits: !options.IsRealTime);
            FailOnErrors();
        }
        finally
        {
            Prefs.Close();
            Content.Close();
            if (options.DataFolder is null)
                Directory.Delete(DataFolder.Path, recursive: true);

            SynchronizationContext.SetSynchronizationContext(formerContext);
            foreach (var assembly in statics)
                assembly.Restore();
        }
    }

    void Linger()
    {
        // The process may be killed while it waits.
        Prefs.FlushAtEnd();
        for (var frame = 0; frame < MostLingeringFrames && lingerers.Exists(static each => each.IsBusy()); frame++)
        {
            if (options.IsRealTime)
                Thread.Sleep(TimeSpan.FromSeconds(FrameSeconds));
            Background.Step(waits: !options.IsRealTime);
            MainThread.Step();
        }

        lingerers.ForEach(static each => Log.Guard(each.Then));
    }

    void FailOnErrors()
    {
        if (!options.IsRealTime && Log.HasErrors && !ExpectsErrors)
            throw new InvalidOperationException($"The game logged errors:\n{string.Join('\n', Log.TakeErrors())}");
    }
}

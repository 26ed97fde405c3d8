namespace Nookery.Game.Tests;

/// <summary>The managers of the player's data alone, without screens or rooms, on a data folder that outlives restarts.</summary>
sealed class CoreRun : IDisposable
{
    const string Managers = """
        <object>
          <LocalSaveManager /><TessTime /><DataCSV /><ConfigManager /><HeartManager /><DataManager /><PersonalizeSystem />
        </object>
        """;

    /// <summary><paramref name="before"/> runs when prefs and files can be written and no manager exists yet.</summary>
    public CoreRun(Action? before = null, string? folder = null)
    {
        Folder = folder ?? Directory.CreateTempSubdirectory("nookery-core-").FullName;
        Start(new HostOptions().Date, before);
    }

    public string Folder { get; }
    public GameHost Host { get; private set; }

    public static DataManager Player => DataManager.Instance;
    public static string SavePath => SaveSystem.GetSavePath(DataManager.DATAPATH);

    public static GameHost BareHost() => new(new() { Assemblies = [typeof(DataManager).Assembly] });

    public void Restart(bool killed = false, TimeSpan after = default, Action? before = null)
    {
        var date = Time.UtcNow + after;
        if (killed)
            Host.Kill();
        else
            Host.Dispose();
        Start(date, before);
    }

    /// <summary>Lets the date jump, and runs enough frames for the hearts to notice.</summary>
    public void Pass(TimeSpan span)
    {
        Time.UtcNow += span;
        Host.Run(0.2f);
    }

    public void Dispose()
    {
        Host.Dispose();
        Directory.Delete(Folder, recursive: true);
    }

    void Start(DateTime date, Action? before)
    {
        Host = new(new() { Assemblies = [typeof(DataManager).Assembly], Content = new Bundles(), DataFolder = Folder, Date = date });
        try
        {
            before?.Invoke();
            Template.Parse(Managers).Spawn();
            Host.Step();
        }
        catch
        {
            Host.ExpectsErrors = true;
            Dispose();
            throw;
        }
    }
}

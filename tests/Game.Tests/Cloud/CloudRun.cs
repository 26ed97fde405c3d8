using Nookery.Services;

namespace Nookery.Game.Tests;

/// <summary>The backend, devices that take turns at it, and a wire between them that a test can tamper with.</summary>
sealed class CloudRun : IDisposable, IWeb
{
    readonly string folder = Directory.CreateTempSubdirectory("nookery-devices-").FullName;
    GameRun? game;

    public TestBackend Backend { get; } = new();

    public GameRun Game => game!;

    public List<WebCall> Calls { get; } = [];

    /// <summary>Answers in the server's place, or lets a call through by giving null.</summary>
    public Func<WebCall, Task<WebAnswer>?> Tamper { get; set; } = _ => null;

    /// <summary>The save of the running device's group, as the server holds it.</summary>
    public string? Stored => Backend.Store.Text("SELECT data FROM saves JOIN devices USING (groupId) WHERE digest = upper($1)",
        Helper.HashUrl(CloudSaveUtils.GetDeviceId()));

    public int StoredLevel => Json.Read<PlayerData>(Stored!)!.level;

    public IEnumerable<string> SyncCalls => Calls.Where(call => call.Address.Contains("/sync/")).Select(call => call.Address[^4..]);

    public static bool IsPush(WebCall call) => call.Address.EndsWith("/push", StringComparison.Ordinal);

    public static bool IsPull(WebCall call) => call.Address.EndsWith("/pull", StringComparison.Ordinal);

    public Task<WebAnswer> Send(WebCall call)
    {
        Calls.Add(call);
        return Tamper(call) ?? new HttpWeb().Send(call);
    }

    /// <summary>Ends the running device and starts the named one, for the first time or again.</summary>
    public GameRun Use(string device, bool hasSettings = true)
    {
        game?.Dispose();
        game = null;
        var data = Path.Combine(folder, device);
        game = new(new()
        {
            DataFolder = data,
            Level = Directory.Exists(data) ? 1 : 2,
            BeforeStart = () =>
            {
                Web.Client = this;
                if (hasSettings)
                    Backend.Connect();
            },
        });
        Calls.Clear();
        return game;
    }

    public T Finish<T>(Task<T> operation)
    {
        Game.RunUntil(() => operation.IsCompleted);
        return operation.Result;
    }

    public UISettingPopup OpenSettings()
    {
        Game.ClosePopups();
        Game.Tap(UIManager.Instance.GetScreen<UIMainMenuScreen>().settingBtn);
        return Game.WaitForPopup<UISettingPopup>();
    }

    /// <summary>Reaches a level and saves, as a win does.</summary>
    public void Reach(int level)
    {
        DataManager.SetLevel(DataManager.curLevel = level);
        LocalSaveManager.Instance.ForceSave();
        Game.Run(0.3f);
    }

    /// <summary>Links "b" to "a" at level 3, and leaves "b" running.</summary>
    public void Link()
    {
        Use("a");
        Reach(3);
        var code = Finish(CloudSaveUtils.GenerateOtp());
        Use("b");
        Assert.True(Finish(CloudSaveUtils.ConsumeOtp(code)));
        Game.Run(3);
    }

    public void Dispose()
    {
        try
        {
            game?.Dispose();
        }
        finally
        {
            Backend.Dispose();
            Directory.Delete(folder, recursive: true);
        }
    }
}

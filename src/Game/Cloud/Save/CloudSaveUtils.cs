using System.Diagnostics.CodeAnalysis;

namespace Nookery.Game;

/// <summary>
/// What the game does with the cloud: push, pull, let the player choose, link a device. One operation runs at a time, and each turns
/// its failure into a log line and a plain result.
/// </summary>
public static class CloudSaveUtils
{
    const string Tag = "[CloudSaveUtils] ";

    static Task? lastTurn;
    static bool isAutoSyncWaiting;

    public static bool IsAvailable => NetworkManager.Current is { HasServer: true };

    /// <summary>True while the player is choosing between the local save and the server's.</summary>
    public static bool IsAskingWhichSave => UIManager.Current?.GetPopupActive<UISyncDataPopup>() is { isShowing: true };

    /// <summary>True while an operation runs or waits for its turn.</summary>
    public static bool IsBusy => lastTurn is { IsCompleted: false };

    static CloudSaveManager Cloud => CloudSaveManager.Instance;

    static LocalSaveManager Local => LocalSaveManager.Instance;

    /// <summary>Whoever knows this id owns the save, so it is not the one that rankings and events show, and it is never logged.</summary>
    public static string GetDeviceId() => Prefs.RandomId("sync_device_id");

    public static bool IsOnline() => Device.Current.Reachability != Reachability.None;

    /// <summary>Overwrites the server's copy, whatever it is.</summary>
    public static Task<bool> QuickPush(CloudIds ids = default) => Operate(nameof(QuickPush), "Skipping Push.", () => Push(ids));

    /// <summary>Takes the server's copy without asking. Where there is none, it pushes.</summary>
    public static Task<bool> QuickPull(CloudIds ids = default) => Operate(nameof(QuickPull), "Skipping Pull.", async () =>
    {
        if (await Pull(ids) is { } answer)
        {
            Log.Info(Tag + "Applying server data to local...");
            return Take(answer.Data);
        }

        Log.Info(Tag + "Server has no save data. Pushing local data as source of truth...");
        return await Push(ids);
    });

    /// <summary>True when the player has been asked which save to keep, or when the server had none and has the local one now.</summary>
    public static Task<bool> QuickSync(CloudIds ids = default) => Operate(nameof(QuickSync), "Skipping Sync.", async () =>
    {
        if (!SocialManager.HasLoggedIn && SocialManager.Instance.isLogin)
        {
            Log.Info(Tag + "QuickSync: User not logged in. Need to show Login UI.");
            UIManager.Instance.ShowPopup<UILoginServerPopup>();
            Log.Info(Tag + "Opened UILoginServer popup.");
            return false;
        }

        Log.Info(Tag + "QuickSync: Pulling data from server to check conflict...");
        if (await Pull(ids) is { } answer)
        {
            UIManager.Instance.ShowPopup<UISyncDataPopup>().Setup(ids, answer);
            return true;
        }

        Log.Info(Tag + "QuickSync: Server has no data. Pushing local data to server...");
        return await Push(ids);
    });

    /// <summary>
    /// A code that links another device to this one's save as it is now, or null. There is none while the server holds another device's.
    /// </summary>
    public static Task<string?> GenerateOtp(CloudIds ids = default) => Operate(nameof(GenerateOtp), "Cannot generate OTP.", async () =>
    {
        if (!await PushIfHarmless(ids))
            return null;

        var answer = await Cloud.GenerateOtp(ids);
        if (IsRefused(answer, "OTP generation failed: "))
            return null;

        Log.Info(Tag + "OTP generated. Expires at: " + answer.ExpiresAt);
        return answer.Otp;
    });

    /// <summary>Joins the device that made the code, and takes its save. The progress made here is gone.</summary>
    public static Task<bool> ConsumeOtp(string? otp, CloudIds ids = default) =>
        Operate(nameof(ConsumeOtp), "Cannot consume OTP.", async () =>
        {
            if (string.IsNullOrEmpty(otp))
            {
                Log.Error(Tag + "OTP is null or empty.");
                return false;
            }

            var answer = await Cloud.ConsumeOtp(otp, ids);
            if (IsRefused(answer, "ConsumeOtp returned failure: "))
                return false;

            if (answer.Data == "")
            {
                Log.Warning(Tag + "OTP consumed but server returned no data.");
                return false;
            }

            Log.Info(Tag + "OTP consumed. Restoring data.");
            return Take(answer.Data);
        });

    /// <summary>Makes a copy that was pulled earlier the local save. Fails, with nothing changed, when it cannot be read.</summary>
    public static Task TakeServerCopy(string text) => InTurn(() => Task.FromResult(Take(text)));

    /// <summary>The automatic sync. All that are asked for while another operation runs become one.</summary>
    internal static async Task FollowLocalSave()
    {
        if (!IsAvailable || isAutoSyncWaiting)
            return;

        isAutoSyncWaiting = true;
        await Operate(nameof(CloudSaveManager.AutoSyncData), "Skipping Push.", () => PushIfHarmless(default),
            LogLevel.Warning, MayFollow);

        static bool MayFollow()
        {
            isAutoSyncWaiting = false;
            return Cloud.isAutoSave;
        }
    }

    static async Task<bool> PushIfHarmless(CloudIds ids)
    {
        if (await Pull(ids) is not { } answer || (ServerCopy.IsOwn(answer.Data) && DataManager.Level >= ServerCopy.Level))
            return await Push(ids);

        Log.Warning(Tag + "The server's copy is another device's, or further on. It stays until the player syncs.");
        return false;
    }

    /// <summary>Null only when the server says that it holds no save.</summary>
    static async Task<SyncResponse?> Pull(CloudIds ids)
    {
        var answer = await Cloud.PullSync(ids);
        if (answer is not { Success: true })
            throw new CloudException("The pull was refused: " + answer?.Message);

        // Proof that a push without an answer did arrive; the next push would forget it.
        if (ServerCopy.IsOwn(answer.Data))
            ServerCopy.NoteOwn(answer.Data, Local.DeserializeDataString(answer.Data).level);

        return answer.Data == "" ? null : answer;
    }

    static async Task<bool> Push(CloudIds ids)
    {
        var (text, level) = (Local.GetLocalDataString(), DataManager.Level);
        ServerCopy.NoteSending(text);
        if (IsRefused(await Cloud.PushSync(text, ids), "QuickPush returned failure: "))
            return false;

        Log.Info(Tag + "QuickPush successful.");
        ServerCopy.NoteOwn(text, level);
        return true;
    }

    static bool Take(string text)
    {
        var level = Local.DeserializeDataString(text).level;
        Local.ReplaceLocalDataWithServer(text);
        ServerCopy.Forget();
        ServerCopy.NoteOwn(text, level);
        return true;
    }

    static bool IsRefused([NotNullWhen(false)] CloudResponse? answer, string warning)
    {
        if (answer is { Success: true })
            return false;

        Log.Warning(Tag + warning + answer?.Message);
        return true;
    }

    static Task<T?> Operate<T>(string name, string whenOffline, Func<Task<T>> work, LogLevel failure = LogLevel.Error,
        Func<bool>? isStillWanted = null) => InTurn(async () =>
    {
        if (isStillWanted?.Invoke() == false)
            return default;

        if (!IsAvailable || !IsOnline())
        {
            Log.Warning(Tag + (IsAvailable ? "No internet connection. " : "No server is set. ") + whenOffline);
            return default;
        }

        try
        {
            Log.Info($"{Tag}---> Executing {name}");
            return await work();
        }
        catch (Exception error)
        {
            Action<string> log = failure == LogLevel.Error ? Log.Error : Log.Warning;
            log($"{Tag}{name} failed: {error.Message}");
            return default;
        }
    });

    static async Task<T> InTurn<T>(Func<Task<T>> work)
    {
        var (before, turn) = (lastTurn, new TaskCompletionSource());
        lastTurn = turn.Task;
        try
        {
            await (before ?? Task.CompletedTask);
            return await work();
        }
        finally
        {
            turn.SetResult();
        }
    }
}

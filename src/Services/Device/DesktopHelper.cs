using Nookery.Game;

namespace Nookery.Services;

/// <summary>The device helper of a desktop: it knows country and language, and only remembers what a phone would have done.</summary>
public sealed class DesktopHelper(PlaceholderAds ads) : IDeviceHelper
{
    const float AnswerSeconds = 0.1f;

    int lastNotification;

    /// <summary>Makes every call throw, as a broken plugin does.</summary>
    public bool Fails { get; set; }

    /// <summary>A desktop has none.</summary>
    public string AdvertisingId { get; set; } = "";

    public PlaceholderOpenAd AppOpenAd { get; } = new(ads);

    /// <summary>Makes it claim an app-open ad that starts and never reports its end.</summary>
    public bool HasStuckAd { get; set; }

    public (int Amplitude, int Milliseconds)? LastVibration { get; private set; }

    /// <summary>A desktop never learns of another country and reads no ad; a test may speak for it.</summary>
    public Action<string>? TellCountry { get; private set; }

    public Action<string>? TellAdText { get; private set; }
    public int ReviewRequests { get; private set; }
    public Recent<string> GameServiceCalls { get; } = new();
    public string NotificationSchedule { get; private set; } = "";
    public Dictionary<int, (int Seconds, string Title, string Message)> Notifications { get; } = [];

    public string Country => Answer(Device.Current.Country);
    public string Language => Answer(Device.Current.Language);
    public bool IsInVietnam => Country == "VN";
    public int FreeMegabytes => Answer(Device.Current.MemoryMegabytes - (int)(GC.GetGCMemoryInfo().MemoryLoadBytes >> 20));
    public string BidderToken => Answer("");
    public bool IsAppOpenAdLoaded => Answer(HasStuckAd) || AppOpenAd.IsLoaded;

    public void Listen(Action<string> countryFound, Action<string> adTextRead) =>
        (TellCountry, TellAdText) = Answer((countryFound, adTextRead));

    public void AskAdvertisingId(Action<string> answer)
    {
        var id = Answer(AdvertisingId);
        Background.Answer(AnswerSeconds, () => answer(id));
    }

    public bool IsTestDevice(string deviceId) => Answer(false);

    public bool IsInstalled(string package) => Answer(package == AppConfig.appid);

    public void Vibrate(int amplitude, int milliseconds) => LastVibration = Answer((amplitude, milliseconds));

    public void SwitchTorch(bool isOn) => Accept();

    public void AskForReview() => ReviewRequests += Answer(1);

    public void SignIn() => GameServiceCalls.Add(Answer("sign in"));

    public void SubmitScore(int score, string leaderboard) => GameServiceCalls.Add(Answer($"{score} to {leaderboard}"));

    public void ShowLeaderboard() => GameServiceCalls.Add(Answer("show leaderboard"));

    // Nothing here collects personal data, so there is no form; the ads must hear so, or they would wait for it.
    public void ShowConsentForm(bool isTest)
    {
        Accept();
        MainThread.Post(GameAdsHelperBridge.gameOnNotShowCMP);
    }

    public void ConfigureAppOpenAd(int backgroundSeconds) => AppOpenAd.Configure(Answer(backgroundSeconds));

    public void LoadAppOpenAd(string unitId) => AppOpenAd.Load(Answer(unitId));

    public bool ShowAppOpenAd() => Answer(HasStuckAd) || AppOpenAd.Show();

    public void WatchAdErrors(bool isOn) => Accept();

    public void ConfirmAdCallback() => Accept();

    public void PrepareNotifications(string appName, string iconName) => Accept();

    public void ScheduleNotifications(string schedule) => NotificationSchedule = Answer(schedule);

    public int Notify(int afterSeconds, string title, string message)
    {
        Accept();
        Notifications[++lastNotification] = (afterSeconds, title, message);
        return lastNotification;
    }

    public void CancelNotifications(string ids)
    {
        foreach (var piece in Answer(ids).Split(','))
        {
            if (int.TryParse(piece, out var id))
                Notifications.Remove(id);
        }
    }

    void Accept()
    {
        if (Fails)
            throw new InvalidOperationException("The device helper was told to fail.");
    }

    T Answer<T>(T value)
    {
        Accept();
        return value;
    }
}

namespace Nookery.Game;

/// <summary>What the game asks of the device's helper plugin. Any call may throw: see <see cref="GameHelperAndroid"/>.</summary>
public interface IDeviceHelper
{
    /// <summary>Two letters in either case, or empty.</summary>
    string Country { get; }

    string Language { get; }
    bool IsInVietnam { get; }
    int FreeMegabytes { get; }
    string BidderToken { get; }
    bool IsAppOpenAdLoaded { get; }

    /// <summary>Whom the plugin tells unasked, on any thread, of a country that it has found and of the text of an ad.</summary>
    void Listen(Action<string> countryFound, Action<string> adTextRead);

    /// <summary>Answers later, on any thread, with the id; ";true" follows it when tracking is limited.</summary>
    void AskAdvertisingId(Action<string> answer);

    bool IsTestDevice(string deviceId);

    bool IsInstalled(string package);

    /// <summary>An amplitude of -1 leaves the strength to the device.</summary>
    void Vibrate(int amplitude, int milliseconds);

    void SwitchTorch(bool isOn);

    void AskForReview();

    /// <summary>Signs the player in to the platform's game services.</summary>
    void SignIn();

    void SubmitScore(int score, string leaderboard);

    void ShowLeaderboard();

    /// <summary>The outcome goes to <see cref="GameAdsHelperBridge"/>.</summary>
    void ShowConsentForm(bool isTest);

    void ConfigureAppOpenAd(int backgroundSeconds);

    void LoadAppOpenAd(string unitId);

    bool ShowAppOpenAd();

    void WatchAdErrors(bool isOn);

    /// <summary>Tells the watch for ad errors that an ad has answered.</summary>
    void ConfirmAdCallback();

    void PrepareNotifications(string appName, string iconName);

    /// <summary>Takes the text of <see cref="NotifyObject.data2String"/>.</summary>
    void ScheduleNotifications(string schedule);

    /// <summary>Returns the id of the notification.</summary>
    int Notify(int afterSeconds, string title, string message);

    /// <summary>Takes ids with commas between them.</summary>
    void CancelNotifications(string ids);
}

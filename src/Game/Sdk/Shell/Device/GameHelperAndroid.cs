/*
 * Passes the game's requests to whatever IDeviceHelper is in Plugin, through two private wrappers.
 * Ask runs a call that has a result and supplies the fallback; Tell gives a call without one a
 * result of true and sends it through Ask, so one try block and one log line serve both. A missing
 * plugin becomes an exception inside that block and takes the same path as a call that throws. A
 * caller cannot tell a fallback from a real answer of the same value, except by the log.
 */
using System.Runtime.CompilerServices;

namespace Nookery.Game;

/// <summary>The one door to the helper plugin. A call that fails, or finds no plugin, is logged and gives a harmless answer.</summary>
public static class GameHelperAndroid
{
    public static IDeviceHelper? Plugin { get; set; }

    /// <summary>The device's time is the engine's clock, so it is there without a plugin.</summary>
    public static long CurrentTimeMilisReal() => Time.UnixMilliseconds;

    /// <summary>
    /// 0 means either outside Vietnam or unknown.
    /// </summary>
    public static int isVn() => Ask(plugin => plugin.IsInVietnam ? 1 : 0, otherwise: 0);

    public static string getDetectedCountryCode() => Ask(plugin => plugin.Country, otherwise: "");

    public static string getLanguageCode() => Ask(plugin => plugin.Language, otherwise: "");

    public static void listen(Action<string> countryFound, Action<string> adTextRead) =>
        Tell(plugin => plugin.Listen(countryFound, adTextRead));

    /// <summary>
    /// Without a plugin the answer is never called, so a caller must not wait for it.
    /// </summary>
    public static void getAdsIdentify(Action<string> answer) => Tell(plugin => plugin.AskAdvertisingId(answer));

    public static bool isContainDeviceTest(string deviceId) => Ask(plugin => plugin.IsTestDevice(deviceId), otherwise: false);

    public static bool checkGameInstalled(string pkgName) => Ask(plugin => plugin.IsInstalled(pkgName), otherwise: false);

    public static void Vibrate(int amply, int lenght) => Tell(plugin => plugin.Vibrate(amply, lenght));

    public static void switchFlash(bool isOn) => Tell(plugin => plugin.SwitchTorch(isOn));

    /// <summary>
    /// A failure reads as 10000 megabytes free, so it does not look like a shortage of memory.
    /// </summary>
    public static int getFreeMem() => Ask(plugin => plugin.FreeMegabytes, otherwise: 10000);

    /// <summary>
    /// True says only that the request went through without an exception, not that the player wrote
    /// a review.
    /// </summary>
    public static bool appReview() => Tell(plugin => plugin.AskForReview());

    public static bool showCMP(bool istest) => Tell(plugin => plugin.ShowConsentForm(istest));

    public static void configAppOpenAd(int timeBg) => Tell(plugin => plugin.ConfigureAppOpenAd(timeBg));

    public static void loadAppOpenAd(string adUnitId) => Tell(plugin => plugin.LoadAppOpenAd(adUnitId));

    public static bool isAppOpenAdLoaded() => Ask(plugin => plugin.IsAppOpenAdLoaded, otherwise: false);

    public static bool showAppOpenAd() => Ask(plugin => plugin.ShowAppOpenAd(), otherwise: false);

    public static void cfCheckAdErr(bool isCheck) => Tell(plugin => plugin.WatchAdErrors(isCheck));

    public static void sendFlagCheckMaxAdsErr() => Tell(plugin => plugin.ConfirmAdCallback());

    public static string getBidderToken() => Ask(plugin => plugin.BidderToken, otherwise: "");

    public static void setupEnviromentNotify(string nameAc, string nameIcon) =>
        Tell(plugin => plugin.PrepareNotifications(nameAc, nameIcon));

    public static bool setupLocalNotifyNotify(string dataNoti) => Tell(plugin => plugin.ScheduleNotifications(dataNoti));

    /// <summary>
    /// A failed call gives -1 in place of an id.
    /// </summary>
    public static int pushNotify(int timeFireInseconds, string title, string msg) =>
        Ask(plugin => plugin.Notify(timeFireInseconds, title, msg), otherwise: -1);

    public static void cancelNoti(string ids) => Tell(plugin => plugin.CancelNotifications(ids));

    /// <summary>
    /// The operation is handed on explicitly; otherwise Ask would log "Tell" instead of the public
    /// method's name.
    /// </summary>
    static bool Tell(Action<IDeviceHelper> call, [CallerMemberName] string operation = "") => Ask(plugin =>
    {
        call(plugin);
        return true;
    }, otherwise: false, operation);

    static T Ask<T>(Func<IDeviceHelper, T> call, T otherwise, [CallerMemberName] string operation = "")
    {
        try
        {
            // The throw sits inside the try so that the catch below logs it. The last ?? also
            // turns a null result into the fallback, without a log line.
            return call(Plugin ?? throw new InvalidOperationException("There is no helper plugin.")) ?? otherwise;
        }
        catch (Exception error)
        {
            Log.Error($"tesskit GameHelperAndroid {operation} ERROR: {error.Message}");
            return otherwise;
        }
    }
}

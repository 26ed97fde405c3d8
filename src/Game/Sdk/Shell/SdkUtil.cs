using System.Diagnostics;
using System.Text;

namespace Nookery.Game;

/// <summary>Small sums about time stamps, numbers and the screen.</summary>
public static class SdkUtil
{
    public const int SecondsPerDay = 86_400;

    const float LowestBanner = 150;

    // Seconds stay below this for thirty thousand years, and milliseconds have been above it since 2001.
    const long LargestSeconds = 1_000_000_000_000;

    static readonly string[] testAdTexts = ["test ad", "test mode", "sample ad", "demo ad"];

    public static long toTimestamp(DateTime datetime) => (datetime.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerMillisecond;

    /// <summary>Takes Unix seconds or milliseconds.</summary>
    public static DateTime timeStamp2DateTime(long secondsUTC) =>
        secondsUTC > LargestSeconds ? DateTime.UnixEpoch.AddMilliseconds(secondsUTC) : DateTime.UnixEpoch.AddSeconds(secondsUTC);

    public static TimeSpan MillisecondToTimeSpan(long millisecond) => TimeSpan.FromMilliseconds(millisecond);

    public static long GetStartOfDayTimestamp(long seconds) => toTimestamp(DateTime.UnixEpoch.AddSeconds(seconds).Date) / 1000;

    /// <summary>The UTC days between two stamps, with 365 to a year: the turn of a leap year counts for none.</summary>
    public static int SubDay(long from, long to) => DayNumber(timeStamp2DateTime(from)) - DayNumber(timeStamp2DateTime(to));

    /// <summary>A date as stored counters know it, with 365 days to every year.</summary>
    public static int DayNumber(DateTime date) => date.Year * 365 + date.DayOfYear;

    /// <summary>The whole days that have really passed.</summary>
    public static int SubDay(DateTime from, DateTime to) => (from - to).Days;

    public static string int2TimeString(int seconds) => $"{seconds / 3600}:{seconds / 60 % 60:d2}:{seconds % 60:d2}";

    /// <summary>The CRC-32 of a text, in hexadecimal.</summary>
    public static string ShortId(string? input)
    {
        if (string.IsNullOrEmpty(input))
            return "00000000";

        var register = uint.MaxValue;
        foreach (var value in Encoding.UTF8.GetBytes(input))
        {
            register ^= value;
            for (var bit = 0; bit < 8; bit++)
                register = (register >> 1) ^ ((register & 1) * 0xEDB88320);
        }

        return $"{~register:x}";
    }

    public static string converMoney(long money) => $"{money:N0}".Replace(',', '.');

    public static string formatNumber(int number) => converMoney(number);

    public static string converMoneyK(int money) => converMoney(money < 1000 ? money : money / 1000);

    public static string convertMoneyToString(long money) => money switch
    {
        >= 1_000_000_000 => $"{money / 1_000_000_000}B",
        >= 1_000_000 => $"{money / 1_000_000}M",
        >= 10_000 => $"{money / 1000}K",
        _ => $"{money}",
    };

    /// <summary>The stored name, or a made-up one that is not stored.</summary>
    public static string genPlayerName()
    {
        return Prefs.GetString("mem_name_player") is { Length: > 0 } name
            ? name
            : $"Player_{Letter()}{Letter()}{GameHelper.CurrentTimeMilisReal() / 1000 % 10000}";

        static char Letter() => (char)('a' + Dice.Range(0, 26));
    }

    public static bool IsTestAdText(string text) => testAdTexts.Any(text.ToLowerInvariant().Contains);

    /// <summary>True on a screen as broad as a tablet's.</summary>
    public static bool isiPad() => IsBroaderThan(1.65f, Screen.Size);

    /// <summary>The size of the shell's dialogs, which leave more room around them on such a screen.</summary>
    public static float PromptScale => isiPad() ? 0.9f : 1;

    public static bool isFold() => IsBroaderThan(1.45f, Screen.Size);

    public static bool IsBroaderThan(float ratio, Vector2 size) =>
        MathF.Min(size.X, size.Y) is > 0 and var shorter && MathF.Max(size.X, size.Y) / shorter < ratio;

    public static float ScreenDpi() => Device.Current.DotsPerInch switch
    {
        > 1 and var dots => dots,
        > 0 and var dots => dots * 1.5f,
        _ => 264,
    };

    public static float GetSizeBanner(int dp) => (isiPad() ? 90 : dp) * Device.Current.DotsPerInch / 160;

    /// <summary>A monitor has so few dots to the inch that its banner would be too low to read.</summary>
    public static float getHeightBanner() => Math.Max(LowestBanner, ScreenDpi() * (isiPad() ? 100 : 60) / 160);

    /// <summary>0 on any other system.</summary>
    public static int getAndroidBuildVersion() => OperatingSystem.IsAndroid() ? Environment.OSVersion.Version.Major : 0;

    public static bool isDevicesStrong() => Device.Current.MemoryMegabytes >= 4000;

    /// <summary>Paints with a share of the pixels. The screen's own measures stay as they are.</summary>
    public static void setScreenResolution(int percentage) => Screen.PictureScale = percentage / 100f;

    public static (int Width, int Height) ScreenOriginSize() => (Screen.Width, Screen.Height);

    /// <summary>The SDK's chatter: calls to it are compiled only where SDK_LOG is defined.</summary>
    [Conditional("SDK_LOG")]
    public static void logd(string text) => Log.Info(text);
}

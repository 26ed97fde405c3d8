using System.Globalization;

namespace Nookery.Game;

// What is looked at shortly after the start: an update, the leave to notify, and the country.
public sealed partial class FIRhelper
{
    const int UpdateIsOptional = 1;
    const int MinutesBetweenUpdatePrompts = 1800;

    (int Version, int Status)? promptedUpdate;
    bool hasStarted;

    /// <summary>For when the country has become known.</summary>
    public void checkcounty()
    {
        CallAfter(30, checkCoty);
        if (values.Count > 0 && parsedCountry != GameHelper.Current?.countryCode)
            ParseAdRules();
    }

    /// <summary>Offers each update at most once in a run, and none before the start.</summary>
    public void checkUpdate()
    {
        if (!hasStarted)
            return;

        var today = SdkUtil.DayNumber(Time.LocalNow);
        if (Prefs.GetInt("update_day_install", -1) is var installed && (installed < 0 || installed > today))
            Prefs.SetInt("update_day_install", today);

        var version = Prefs.GetInt("update_ver", AppConfig.verapp);
        var status = Prefs.GetInt("update_status");
        if (status == 0 || version < AppConfig.verapp || today - Prefs.GetInt("update_day_install") < Prefs.GetInt("update_day_cf"))
            return;

        var minutes = (int)(Now / TimeSpan.MillisecondsPerMinute);
        var wasJustShown = Prefs.GetInt("update_ver_show") >= AppConfig.verapp
            && !GameHelper.HasPassed((MinutesBetweenUpdatePrompts + 1) * TimeSpan.MillisecondsPerMinute,
                since: Prefs.GetInt("update_memtime_show") * TimeSpan.MillisecondsPerMinute);
        var gameId = Prefs.GetString("update_gameid", AppConfig.appid);
        var link = Prefs.GetString("update_link");
        if ((status == UpdateIsOptional && wasJustShown) || (gameId.Length <= 3 && link.Length < 11) || promptedUpdate == (version, status))
            return;

        // A forced update whose button opens nothing would lock the player out for good.
        if (!GameHelper.LeadsToWeb(link.Length > 3 ? link : GameHelper.StoreLink(gameId)))
        {
            Log.Warning($"An update is not offered: it leads to the store, and the setting {Setting.StoreAddress} has no value.");
            return;
        }

        promptedUpdate = (version, status);
        SDKManager.Current?.showUpdate(version, status, gameId, link, Prefs.GetString("update_title"), Prefs.GetString("update_des"));
        if (status != UpdateIsOptional)
            return;

        Prefs.SetInt("update_status", 0);
        Prefs.SetInt("update_ver_show", AppConfig.verapp);
        Prefs.SetInt("update_memtime_show", minutes);
    }

    /// <summary>Asks less and less often.</summary>
    public static void requestPermissionNoti()
    {
        var count = Prefs.GetInt("mem_count_req_noti");
        var days = count < 2 ? 1 : count < 4 ? 2 : 5;
        var seconds = Now / 1000;
        if (Push is not { NeedsPermission: true } ||
            !GameHelper.HasPassed(days * TimeSpan.MillisecondsPerDay, since: Prefs.GetLong("mem_t_req_noti") * 1000))
            return;

        Prefs.SetLong("mem_t_req_noti", seconds);
        Prefs.SetInt("mem_count_req_noti", count + 1);
        Push.RequestPermission();
    }

    static void checkCoty()
    {
        if (GameHelper.Current?.countryCode == "cn")
            AdsHelper.Instance.IsDisabled = true;
    }

    // The pref reads "package,time;package,time". A game that was clicked may be promoted again after a day.
    static void checkOvertimePromoClick()
    {
        var clicks = Prefs.GetString(PromoClicksKey).Split(';').Where(click => AgeOf(click) is not null).ToList();
        if (clicks.RemoveAll(click => AgeOf(click) > TimeSpan.MillisecondsPerDay) > 0)
            Prefs.SetString(PromoClicksKey, string.Join(';', clicks));

        static long? AgeOf(string click) =>
            click.Split(',') is [_, var time] && long.TryParse(time, CultureInfo.InvariantCulture, out var then) ? Now - then : null;
    }
}

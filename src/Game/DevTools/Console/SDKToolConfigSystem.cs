/*
 * Lets a tester set the game's time and country while it runs. OnEnabled fills the inputs from the
 * present state, and the handlers check what was typed before passing it to GameHelper, Prefs and
 * the services that depend on the country. The custom time is kept as one timestamp, where 0 means
 * automatic. Results are shown through ShowNotification, which clears them after a moment.
 */
using System.Globalization;

namespace Nookery.Game;

/// <summary>The testers' panel that moves the game's clock, and makes it believe that it is in another country.</summary>
public sealed class SDKToolConfigSystem : Component
{
    const string TimeTag = "[UIPopupSetUpTime] ";
    /// <summary>
    /// ShowNotification compares its message with this text to tell bad from good, so a failure
    /// must be reported with this very constant.
    /// </summary>
    const string Failure = "An error occurred";
    const float StatusSeconds = 1.5f;

    // Earlier dates would read as "no offset", and much later ones overflow the game's sums of dates at every start.
    const int FirstYear = 1971;
    const int LastYear = 2999;

    public TextInput inputCountryID;
    public Button btnSetCountryID;
    public Toggle toggleAutomaticTime;
    public SceneObject panelManualTime;
    public TextInput inputDay;
    public TextInput inputMonth;
    public TextInput inputYear;
    public TextInput inputHour;
    public TextInput inputMinute;
    public Button btnChange;
    public Text _txtStatusNotification;
    public Button Close;

    /// <summary>
    /// Replaced at each Show, also by null, so a callback from an earlier opening is not called
    /// again.
    /// </summary>
    Action? onClose;

    protected override void OnCreated()
    {
        toggleAutomaticTime.onChanged.Add(OnToggleAutomaticChanged);
        btnChange.onClick.Add(OnClickChange);
        btnSetCountryID.onClick.Add(OnClickSetCountryID);
        Close.onClick.Add(() =>
        {
            Object.SetActive(false);
            onClose?.Invoke();
        });
    }

    protected override void OnEnabled()
    {
        toggleAutomaticTime.SetQuietly(GameHelper.flagCustomeTime == 0);
        panelManualTime.SetActive(!toggleAutomaticTime.isOn);
        SetDateTimeInputs();
        // An empty or missing device code falls back to the one that OnClickSetCountryID stored.
        inputCountryID.SetQuietly(GameHelper.Current?.countryCode is { Length: > 0 } code ? code : Prefs.GetString(GameHelper.CountryKey));
        _txtStatusNotification.Report("");
    }

    /// <summary>
    /// Takes country and language codes alike, whatever their case or outer spaces: " KR " and "ko"
    /// both give "ko", while "us" gives the default.
    /// </summary>
    public static string GetLangCodeFromCountry(string code) => code.Trim().ToLowerInvariant() switch
    {
        "sa" or "eg" or "ae" or "qa" or "ar" => "ar",
        "il" or "he" => "he",
        "vn" or "vi" => "vi",
        "br" or "pt" => "pt",
        "kr" or "ko" => "ko",
        "jp" or "ja" => "ja",
        ("it" or "ru" or "fr" or "de") and var same => same,
        _ => Languages.Default,
    };

    public void Show(Action? onClose = null)
    {
        this.onClose = onClose;
        Object.SetActive(true);
    }

    /// <summary>
    /// Empty text means the present value, unreadable text means 0. The caller's limits then turn
    /// that 0 into month or day 1, or hour or minute 0, and the year check refuses it.
    /// </summary>
    static int Read(TextInput input, int otherwise) =>
        input.text == "" ? otherwise : int.TryParse(input.text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>
    /// Switching to manual only opens the inputs; the clock stays as it is until btnChange is
    /// pressed. Switching to automatic takes effect at once, and the inputs are read afresh after
    /// it.
    /// </summary>
    void OnToggleAutomaticChanged(bool isAutomatic)
    {
        panelManualTime.SetActive(!isAutomatic);
        if (isAutomatic)
        {
            Log.Info(TimeTag + "SetTimeAutomaticAPI: automatic time sync requested.");
            GameHelper.setCustomTime(0);
            ShowNotification("Set automatic time success !");
        }

        SetDateTimeInputs();
    }

    void OnClickChange()
    {
        var now = Time.LocalNow;
        // The month is limited before DaysInMonth uses it, since that throws for 13. The year is
        // left as typed, to be refused below rather than silently changed.
        var (year, month) = (Read(inputYear, now.Year), Math.Clamp(Read(inputMonth, now.Month), 1, 12));
        var (hour, minute) = (Math.Clamp(Read(inputHour, now.Hour), 0, 23), Math.Clamp(Read(inputMinute, now.Minute), 0, 59));
        var day = Math.Clamp(Read(inputDay, now.Day), 1, 31);
        try
        {
            // Thrown inside the try so that a bad year ends in the same log and notification as a
            // failed conversion.
            if (year is < FirstYear or > LastYear)
                throw new ArgumentException($"The year must be {FirstYear} to {LastYear}.");

            // The month's length depends on the year, so this waits for the year check: 31
            // February 2023 becomes the 28th.
            day = Math.Min(day, DateTime.DaysInMonth(year, month));
            // The typed time is local to Time.Zone. An hour that the zone skips when its clocks go
            // forward makes the conversion throw, and the custom time stays unchanged.
            var stamp = SdkUtil.toTimestamp(TimeZoneInfo.ConvertTimeToUtc(new(year, month, day, hour, minute, 0), Time.Zone));
            Log.Info($"{TimeTag}Setting custom time: {day:00}/{month:00}/{year:0000} {hour:00}:{minute:00} (Timestamp: {stamp})");
            GameHelper.setCustomTime(stamp);
            // Shows the values that were really set, after the limits.
            SetDateTimeInputs();
            ShowNotification("Change Time Success !");
        }
        catch (ArgumentException error)
        {
            Log.Error(TimeTag + "Error setting custom time: " + error.Message);
            ShowNotification(Failure);
        }

        // The sum turns 24 hours into 12: hour 0 gives 12 AM and hour 13 gives 1 PM.
        Log.Info($"{TimeTag}SetManualTimeAPI: Setting manual date/time to {year}-{month:D2}-{day:D2} "
            + $"{(hour + 11) % 12 + 1}:{minute} {(hour < 12 ? "AM" : "PM")}");
        Log.Info(TimeTag + "CallIAPSetUp: Triggering In-App Purchase Setup.");
    }

    void OnClickSetCountryID()
    {
        // The code goes into addresses.
        var code = inputCountryID.text.Trim().ToLowerInvariant();
        // Checked before anything is written, so "usa" or "u1" leaves the country and language
        // untouched.
        if (code.Length != 2 || !code.All(char.IsAsciiLetter))
        {
            ShowNotification(Failure);
            return;
        }

        var language = GetLangCodeFromCountry(code);
        // Prefs get both codes even when there is no current GameHelper; if there is one, it is
        // changed too and need not read them again.
        Prefs.SetString(GameHelper.CountryKey, code);
        Prefs.SetString(GameHelper.LanguageKey, language);
        if (GameHelper.Current is { } device)
            (device.countryCode, device.languageCode) = (code, language);

        MutilLanguage.Instance().setLang(language);
        AdsHelper.Instance.FbntFullECPMdefault = AdsFbEcpmDF.getDefault(code);
        FIRhelper.checkGroupTier(code);
        ShowNotification("Set Country ID Success !");
    }

    void SetDateTimeInputs()
    {
        var now = GameTime();
        inputDay.SetQuietly($"{now.Day}");
        inputMonth.SetQuietly($"{now.Month}");
        inputYear.SetQuietly($"{now.Year}");
        inputHour.SetQuietly($"{now.Hour}");
        inputMinute.SetQuietly($"{now.Minute:00}");

        static DateTime GameTime()
        {
            // The conversion refuses a time marked as local; the inputs then show the local clock
            // instead of staying empty.
            try
            {
                return TimeZoneInfo.ConvertTimeFromUtc(TimeHelper.Now, Time.Zone);
            }
            catch (ArgumentException error)
            {
                Log.Error("[SDKToolConfigSystem] Error getting game time: " + error.Message);
                return Time.LocalNow;
            }
        }
    }

    void ShowNotification(string message)
    {
        _txtStatusNotification.Report(message, isGood: message != Failure);
        // Drops the clearing still pending from an earlier message. Otherwise one shown a second
        // later would vanish after half a second instead of 1.5.
        StopRoutines();
        CallAfter(StatusSeconds, () => _txtStatusNotification.Report(""));
    }
}

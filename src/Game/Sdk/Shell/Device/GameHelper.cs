namespace Nookery.Game;

public enum Type_vibreate { Vib_Max, Vib_Error, Vib_Success, Vib_Waring, Vib_Light, Vib_Medium, Vib_Heavy, Vib_Min }

/// <summary>The device as the game sees it: the one clock, country and language, vibration, links and notifications.</summary>
public sealed partial class GameHelper : Singleton<GameHelper>
{
    public const string CountryDefault = "default";
    public const string CountryKey = "mem_countryCode";
    public const string LanguageKey = "mem_languageCode";
    public const string KeyConfigVibrate = "key_config_vibrate";

    const string OffsetKey = "cf_game_custom_systime";
    const string VietnamKey = "mem_dt_iam";

    /// <summary>The milliseconds by which a tester has moved the clock.</summary>
    public static long flagCustomeTime { get; private set; }

    /// <summary>Random, and made once for each installation: it says nothing about the machine.</summary>
    public string deviceid => Helper.DeviceId;

    /// <summary>In small letters; empty or "default" while none has been found.</summary>
    public string countryCode { get; set; } = "";

    public string languageCode { get; set; } = Languages.Default;

    protected override void OnCreated()
    {
        if (Current != this)
            return;

        flagCustomeTime = Prefs.GetLong(OffsetKey);
        countryCode = Prefs.GetString(CountryKey);
        AdsIdentify = Prefs.GetString(AdvertisingIdKey);
        isLAT = Prefs.GetFlag(LimitedTrackingKey);

        getLanguageCode();
        FIRhelper.checkGroupTier(countryCode);
        MutilLanguage.Instance().initRes();
    }

    protected override void OnStarted()
    {
        if (Current != this)
            return;

        GameHelperAndroid.listen(HandleGetCountryCode, SaveContent);
        if (countryCode is not ("" or CountryDefault) && (countryCode == "vn" || languageCode == "vi"))
        {
            Log.Info("tesskit: GameHelper Start countryCode=" + countryCode);
            RateCountry();
        }
        else
        {
            getCountryCode();
        }

        AdsHelper.Instance.configWithRegion(false);
        if (AdsIdentify.Length < 2 || AdsIdentify.StartsWith("00000", StringComparison.Ordinal))
            getAdsIdentify();
    }

    /// <summary>The one clock of the game, in Unix milliseconds.</summary>
    public static long CurrentTimeMilisReal() => CurrentTimeMilisReal_notCustom() + flagCustomeTime;

    /// <summary>A stamp is so old. One from the future was left by a clock that has been set back, and is old enough.</summary>
    public static bool HasPassed(long milliseconds, long since) =>
        CurrentTimeMilisReal() - since is var age && (age >= milliseconds || age < 0);

    public static long CurrentTimeMilisReal_notCustom() => GameHelperAndroid.CurrentTimeMilisReal();

    public static long CurrentTimeMilis() => SdkUtil.toTimestamp(Time.UtcNow);

    /// <summary>Moves the clock to an instant. 0, or an instant within a minute of the device's time, moves it back.</summary>
    public static void setCustomTime(long custonTimeStampMilli)
    {
        var offset = custonTimeStampMilli - CurrentTimeMilisReal_notCustom();
        flagCustomeTime = custonTimeStampMilli > 1000 && Math.Abs(offset) > 60_000 ? offset : 0;
        Prefs.SetLong(OffsetKey, flagCustomeTime);
    }

    public static int getFlagVn() => Prefs.GetInt(VietnamKey, 3);

    public void getLanguageCode()
    {
        languageCode = GameHelperAndroid.getLanguageCode() is { Length: > 0 } code ? code.ToLowerInvariant() : Languages.Default;
        Log.Info("tesskit: GameHelper getLanguageCode=" + languageCode);
        Prefs.SetString(LanguageKey, languageCode);
    }

    public void getCountryCode()
    {
        countryCode = GameHelperAndroid.getDetectedCountryCode().ToLowerInvariant();
        Log.Info("tesskit: GameHelper getCountryCode countryCode=" + countryCode);
        Prefs.SetString(CountryKey, countryCode);
        RateCountry();
        FIRhelper.Current?.checkcounty();

        if (countryCode == "vn")
        {
            Prefs.SetInt(VietnamKey, 1);
            FIRhelper.logEvent($"check_isvna1{countryCode}_1");
        }
        else if (getFlagVn() != 1)
        {
            Prefs.SetInt(VietnamKey, GameHelperAndroid.isVn());
            FIRhelper.logEvent($"check_isvna2{countryCode}_{getFlagVn()}");
        }

        Log.Info($"tesskit: GameHelper getCountryCode iam={getFlagVn()}");
    }

    /// <summary>The plugin has found another country. It may say so on any thread.</summary>
    public void HandleGetCountryCode(string? description)
    {
        var before = countryCode;
        countryCode = (description ?? "").ToLowerInvariant();

        MainThread.Post(() =>
        {
            Log.Info("tesskit: GameHelper HandleGetCountryCode countryCode=" + countryCode);
            Prefs.SetString(CountryKey, countryCode);
            FIRhelper.Current?.checkcounty();
            if (before != countryCode)
                AdsHelper.Instance.configWithRegion(false);
            RateCountry();
        });
    }

    /// <summary>Tells analytics and the ads what an ad is worth in the player's country.</summary>
    void RateCountry()
    {
        AdsHelper.Instance.FbntFullECPMdefault = AdsFbEcpmDF.getDefault(countryCode);
        FIRhelper.checkGroupTier(countryCode);
    }

    public static void ChangeSettingVibrate(bool value) => Prefs.SetFlag(KeyConfigVibrate, value);

    public void Vibrate(Type_vibreate type)
    {
        if (Prefs.GetInt(KeyConfigVibrate, 1) == 0)
            return;

        var (amplitude, milliseconds) = type switch
        {
            Type_vibreate.Vib_Max => (100, 200),
            Type_vibreate.Vib_Error => (-1, 70),
            Type_vibreate.Vib_Success => (-1, 60),
            Type_vibreate.Vib_Waring => (-1, 50),
            Type_vibreate.Vib_Light => (70, 40),
            Type_vibreate.Vib_Medium => (85, 55),
            Type_vibreate.Vib_Heavy => (100, 70),
            _ => (60, 35),
        };
        GameHelperAndroid.Vibrate(amplitude, milliseconds);
    }

    public void switchFlash(bool isOn) => GameHelperAndroid.switchFlash(isOn);

    public int getFreeMem() => GameHelperAndroid.getFreeMem();

    public float getScreenWidth() => Screen.Width;

    public bool isContainDeviceTest(string deviceId) => GameHelperAndroid.isContainDeviceTest(deviceId);

    public bool checkGameInstalled(string package) => GameHelperAndroid.checkGameInstalled(package);

    /// <summary>Returns the id of the notification, or -1.</summary>
    public static int pushNotify(int timeFireInseconds, string title, string msg)
    {
        Log.Info($"tesskit: GameHelper pushNotify when={timeFireInseconds}, title={title}, msg={msg}");
        return GameHelperAndroid.pushNotify(timeFireInseconds, title, msg);
    }

    public static void cancelNoti(string ids)
    {
        Log.Info("tesskit: GameHelper cancelNoti idsNoti=" + ids);
        GameHelperAndroid.cancelNoti(ids);
    }
}

/*
 * Tests memory, model and a hardware score at the start, and on the first failure lowers the frame
 * cap and picture scale and begins regular garbage collection. FrameRateWatch can reach the same
 * ApplyLowEndSettings later, when play turns out slow. The shared devicesIsLowEnd flag lets that
 * step happen once and also stops the watch. A separate static rule decides from the same stored
 * flag whether the ads must spare memory.
 */
namespace Nookery.Game;

/// <summary>Decides once for each run whether the machine is a weak one, and then asks less of it.</summary>
public sealed class AutoPerformanceOptimizer : Singleton<AutoPerformanceOptimizer>
{
    const string Tag = "[AutoPerformanceOptimizer]";
    const int LowRamForAdsMB = 2100;
    const float CleanUpSeconds = 15;

    /// <summary>
    /// Matched as parts of the model name in capitals, so entries must be in capitals too; "SM-J2"
    /// also covers "SM-J250F".
    /// </summary>
    static readonly string[] weakModels =
    [
        "SM-A107F", "SAMSUNG J6PRIMELTE", "SM-J2", "VIVO Y11", "VIVO Y12", "VIVO Y15", "VIVO 2034", "VIVO 1906", "VIVO 1904", "VIVO 2015",
        "VIVO 1915", "VIVO 1907", "VIVO 2120", "REDMI 6A", "REDMI 7A", "REDMI 8A", "REALME RMX2185", "XIAOMI OLIVELITE",
        "REDMI OLIVEWOOD", "CPH1803", "CPH1909", "TECNO", "INFINIX", "ITEL", "MALI-400", "MALI-450", "MALI-T720", "POSITIVO T770G",
        "LENOVO 8505F", "LGE DH0LM", "MOTOROLA CHANNEL",
    ];

    public float lowEndRenderScale = 0.75f;
    public float highEndRenderScale = 1;
    public int lowEndTargetFPS = 30;
    public int highEndTargetFPS = 60;
    public int lowRamThresholdMB = 3000;
    /// <summary>
    /// FrameRateWatch counts a frame as slow when its smoothed rate is below this.
    /// </summary>
    public int FPSDetectLowEnd = 30;

    /// <summary>Modulo 100, how many of the three tests run; from 100 on, little memory also means lighter ads.</summary>
    public static int flagCheckDevice4Ads { get; set; } = AppConfig.FlagCheckLowEndDevice;

    /// <summary>101 while the ads must spare memory, else 0.</summary>
    public static int isChangeLogicAdsLowRam { get; private set; }

    public static bool SparesMemory => isChangeLogicAdsLowRam == 101;

    public bool devicesIsLowEnd { get; private set; }

    protected override void OnStarted()
    {
        ReadAdsRule();

        Func<bool>[] tests = [IsLowEndDevice, IslowDeviceByName, IslowDeviceByScore];
        // The search stops at the first test that reports a weak machine, and gives -1 if none
        // does. A flag of 102 runs two tests, 5 is clamped to three, and 0 runs none. The index
        // plus one is the type that gets logged.
        var failed = Array.FindIndex(tests, 0, Math.Clamp(flagCheckDevice4Ads % 100, 0, tests.Length), test => test());
        if (failed >= 0)
            ApplyLowEndSettings(failed + 1);
    }

    public static void ReadAdsRule()
    {
        flagCheckDevice4Ads = Prefs.GetInt("flag_cde_4_ad", AppConfig.FlagCheckLowEndDevice);
        checkChangeLogicAdsLowRam();
    }

    public static void checkChangeLogicAdsLowRam()
    {
        // Below 100 the earlier answer stays as it is; it is not set back to 0.
        if (flagCheckDevice4Ads < 100)
            return;

        isChangeLogicAdsLowRam = Device.Current.MemoryMegabytes < LowRamForAdsMB ? 101 : 0;
        if (isChangeLogicAdsLowRam != 0)
            FIRhelper.logEvent("to_low_ram_logicad");
    }

    public bool IsLowEndDevice()
    {
        Log.Info($"{Tag} IsLowEndDevice RAM:{Device.Current.MemoryMegabytes}MB)");
        return Device.Current.MemoryMegabytes < lowRamThresholdMB;
    }

    public bool IslowDeviceByName()
    {
        var model = Device.Current.Model.ToUpperInvariant();
        Log.Info($"{Tag} IslowDeviceByName deviceModel={model}");
        return weakModels.Any(model.Contains);
    }

    public bool IslowDeviceByScore()
    {
        var device = Device.Current;
        var graphics = device.GraphicsName.ToLowerInvariant();
        // Memory, cores and graphics give 1 to 3 points each, so the sum runs from 3 to 9. With
        // 3000 MB, 8 cores and an unlisted graphics chip it is 1 + 3 + 1 = 5.
        var score = Points(device.MemoryMegabytes >= 4000, device.MemoryMegabytes >= 8000)
            + Points(device.ProcessorCount >= 4, device.ProcessorCount >= 8)
            + Points(graphics.Contains("g76") || graphics.Contains("adreno 6"), graphics.Contains("g710") || graphics.Contains("adreno 7"));

        Log.Info($"{Tag} IslowDeviceByScore RAM:{device.MemoryMegabytes}MB | GPU:{graphics} (cpuCores:{device.ProcessorCount})");
        Log.Info($"{Tag} IslowDeviceByScore score={score}");
        // Only a sum of 3 is below 4, so one fair part is enough to pass.
        return score < 4;

        static int Points(bool isFair, bool isStrong) => isStrong ? 3 : isFair ? 2 : 1;
    }

    /// <param name="type">What gave the machine away: 1 memory, 2 model, 3 score, 4 and 5 its frame rate.</param>
    public void ApplyLowEndSettings(int type)
    {
        // Keeps a second caller from logging again and from adding another clean-up timer.
        if (devicesIsLowEnd)
        {
            Log.Info($"{Tag} ApplyLowEndSettings but is low devices");
            return;
        }

        Log.Info($"{Tag} ApplyLowEndSettings {type}");
        FIRhelper.logEvent($"to_low_device_v2_{type}");
        AdsHelper.Instance.hideBanner(0, false);

        // From here on FrameRateWatch returns early, so frames held to the lower cap are not
        // counted as slow.
        devicesIsLowEnd = true;
        Screen.FrameCap = lowEndTargetFPS;
        Screen.PictureScale = lowEndRenderScale;
        CallEvery(CleanUpSeconds, GC.Collect, firstAfter: CleanUpSeconds);
    }

    public void ApplyHighEndSettings()
    {
        Log.Info($"{Tag} ApplyHighEndSettings");
        // Changes the cap and scale only: devicesIsLowEnd and a running clean-up timer stay as
        // they are.
        Screen.FrameCap = highEndTargetFPS;
        Screen.PictureScale = highEndRenderScale;
    }
}

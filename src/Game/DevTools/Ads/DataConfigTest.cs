namespace Nookery.Game;

/// <summary>A tester's overrides of the ad rules, as they are stored.</summary>
public sealed class DataConfigTest
{
    /// <summary>The text of a rule as "ads_region_android" would hold it.</summary>
    public string? adsConfig;

    public DisplayConfigNative? adsNativeConfig;
}

/// <summary>A tester's setting of the second interstitial track.</summary>
public sealed class DisplayConfigNative
{
    public int type;
    public int levelStartShow;

    /// <summary>In seconds.</summary>
    public int deltaTimeShow;

    public string stepFull2 = "";

    public static DisplayConfigNative Of(ObjectAdsCf rules) => new()
    {
        type = rules.full2TypeShow,
        levelStartShow = rules.full2LevelStart,
        deltaTimeShow = rules.full2Deltatime / 1000,
        stepFull2 = rules.full2StepShow,
    };

    public void Apply() => FIRhelper.Instance.setAds2(type, levelStartShow, deltaTimeShow, stepFull2);
}

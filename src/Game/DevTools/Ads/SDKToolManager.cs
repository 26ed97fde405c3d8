namespace Nookery.Game;

/// <summary>Keeps a tester's overrides of the ad rules in force, across restarts and downloads, until they are cleared.</summary>
public sealed class SDKToolManager : master.SingletonAutoCreate<SDKToolManager>
{
    const string Key = "mem_sdk_tool_data_config_test";

    public DataConfigTest dataConfigTest { get; set; } = new();

    protected override void OnCreated()
    {
        if (Instance != this)
        {
            Object.Destroy();
            return;
        }

        Load();
        FIRhelper.CBGetconfig += OnGetConfigSuccess;
    }

    protected override void OnStarted()
    {
        OnGetConfigSuccess();
        Run(WaitForTestDevice());
    }

    protected override void OnDestroyed() => FIRhelper.CBGetconfig -= OnGetConfigSuccess;

    public void Load() => dataConfigTest = Json.ReadOrWarn<DataConfigTest>(Prefs.GetString(Key), Key) ?? new();

    public void Save() => Prefs.SetString(Key, Json.Write(dataConfigTest));

    public void OnGetConfigSuccess()
    {
        if (dataConfigTest.adsConfig is { } rules)
            FIRhelper.Instance.setConfigTest(rules);
        dataConfigTest.adsNativeConfig?.Apply();
    }

    /// <summary>What a tester's device gets without anybody asking. It is not stored.</summary>
    public void ApplyDefaultTestConfig()
    {
        var track = dataConfigTest.adsNativeConfig ??= DisplayConfigNative.Of(AdsHelper.Instance.currConfig);
        if (AdsHelper.Instance.UsesTestOrder)
            track.type = 0;
        track.Apply();
    }

    public void ShowConfigAdsPanel(Action? onClose = null) => Panel<SDKToolConfigAds>()?.Initialize(onClose);

    public void ShowConfigSystemPanel(Action? onClose = null) => Panel<SDKToolConfigSystem>()?.Show(onClose);

    // The panels belong to the game's scene, which comes after this manager's.
    static T? Panel<T>() where T : Component
    {
        var panel = Scenes.Find<T>();
        if (panel is null)
            Log.Warning($"[SDKToolManager] {typeof(T).Name} prefab is not assigned and instance not found in scene!");
        return panel;
    }

    IEnumerator<Wait> WaitForTestDevice()
    {
        while (!AdsHelper.Instance.isQcGMobThu)
            yield return Wait.Seconds(3);
        ApplyDefaultTestConfig();
    }
}

using System.Text.Json;

namespace Nookery.Game;

/// <summary>The testers' panel for the ads: it loads the rules of a campaign, lets them be edited, and applies or clears them.</summary>
public sealed class SDKToolConfigAds : Component
{
    const float StatusSeconds = 3;

    public Template rowTemplate;
    public SceneObject _rowConfigContainer;
    public SceneObject _rowNativeConfigContainer;
    public Toggle _toggleIsAdsDeviceTest;
    public TextInput _inputCampaignName;
    public Text _txtStatusNotification;

    Action? onClose;

    static SDKToolManager Manager => SDKToolManager.Instance;

    static AdsHelper Ads => AdsHelper.Instance;

    /// <summary>Shows the panel, filled from what is stored.</summary>
    public void Initialize(Action? onClose = null)
    {
        this.onClose = onClose;
        Object.SetActive(true);
        _txtStatusNotification.Report("");
        PopulateConfigRows(Manager.dataConfigTest.adsConfig);
        SetAdsNativeConfig(Manager.dataConfigTest.adsNativeConfig);

        _toggleIsAdsDeviceTest.interactable = false;
        _toggleIsAdsDeviceTest.SetQuietly(Ads.isQcGMobThu);
        if (!Ads.isQcGMobThu)
            Run(WaitForTestDevice());
    }

    public void Close()
    {
        Object.SetActive(false);
        onClose?.Invoke();
    }

    public void LoadConfigAdsAudience() => LoadOrDefault("AdROAS_any", "Load AdROAS_any");

    public void LoadConfigIAPAudience() => LoadOrDefault("IAP_any", "Load IAP_any");

    public void LoadConfigRealCampaign()
    {
        var campaign = SDKManager.Current?.mediaCampain is { Length: > 0 } name ? name : ObjectAdsCf.Default;
        LoadOrDefault(campaign, $"Load campaign '{campaign}'");
    }

    public void LoadConfigCampaign()
    {
        if (_inputCampaignName.text is not "" and var campaign)
            ReportLoad($"Load campaign '{campaign}'", Load(campaign), "failed!");
        else
            ShowNotification("Campaign name is empty!", isGood: false);
    }

    /// <summary>Puts the campaign's rules in force at once, and gives their text and that of the second track.</summary>
    public static void LoadConfig(string campaign, out string adsConfig, out string adsNativeConfig)
    {
        adsConfig = FIRhelper.Instance.fetchConfig4Dev(campaign.ToLowerInvariant());
        adsNativeConfig = ConfigJson.Indented(DisplayConfigNative.Of(Ads.currConfig));
    }

    public void ApplyConfig()
    {
        var record = Manager.dataConfigTest;
        record.adsConfig = Read(_rowConfigContainer) is { Count: > 0 } rules ? ConfigJson.Indented(rules) : "";
        try
        {
            record.adsNativeConfig = Read(_rowNativeConfigContainer) is { Count: > 0 } track
                ? Json.Read<DisplayConfigNative>(Json.Write(track))
                : null;
        }
        catch (JsonException error)
        {
            Log.Warning("Error parsing DisplayConfigNative from rows: " + error.Message);
            ShowNotification("Error parsing DisplayConfigNative!", isGood: false);
            return;
        }

        Manager.Save();
        Manager.OnGetConfigSuccess();
        ShowNotification("Apply config success!");
    }

    public void ClearConfigTest()
    {
        PopulateConfigRows(null);
        PopulateNativeConfigRows(null);
        _inputCampaignName.SetQuietly("");
        Manager.dataConfigTest = new();
        Manager.Save();
        FIRhelper.Instance.cleartest();
        ShowNotification("Clear config test success!");
    }

    /// <summary>Asks for a load, whose outcome the tester follows in the log.</summary>
    public void CheckAdsConfig() => Ads.loadFull4ThisTurn("default", false, 100, 1);

    public void PopulateConfigRows(string? json) => Fill(_rowConfigContainer, json);

    public void PopulateNativeConfigRows(string? json) => Fill(_rowNativeConfigContainer, json);

    public void SetAdsNativeConfig(DisplayConfigNative? track) => PopulateNativeConfigRows(track is null ? null : Json.Write(track));

    public void ShowNotification(string message, bool isGood = true)
    {
        _txtStatusNotification.Report(message, isGood);
        StopRoutines();
        CallAfter(StatusSeconds, () => _txtStatusNotification.Report(""));
    }

    static Dictionary<string, string> Read(SceneObject container)
    {
        Dictionary<string, string> values = [];
        foreach (var row in container.GetAllInChildren<RowConfigAds>().Where(row => row.textKey.text != ""))
            values[row.textKey.text] = row.inputValue.text;
        return values;
    }

    void Fill(SceneObject container, string? json)
    {
        container.DestroyChildren();
        if (string.IsNullOrEmpty(json))
            return;

        ConfigJson.Try("adsConfig", () =>
        {
            foreach (var member in ConfigJson.Parse(json).Members())
            {
                var row = rowTemplate.Spawn<RowConfigAds>(container);
                row.textKey.text = member.Name;
                row.inputValue.SetQuietly(member.Value.ValueKind is JsonValueKind.Object or JsonValueKind.Array
                    ? Json.Write(member.Value)
                    : $"{member.Value}");
            }
        });
    }

    bool Load(string campaign)
    {
        LoadConfig(campaign, out var rules, out var track);
        PopulateConfigRows(rules);
        PopulateNativeConfigRows(track);
        return rules != "";
    }

    void LoadOrDefault(string campaign, string what)
    {
        var isFound = Load(campaign);
        if (!isFound)
            Load(ObjectAdsCf.Default);
        ReportLoad(what, isFound, "failed, loaded default!");
    }

    void ReportLoad(string what, bool isFound, string failure) => ShowNotification($"{what} {(isFound ? "success!" : failure)}", isFound);

    IEnumerator<Wait> WaitForTestDevice()
    {
        while (!Ads.isQcGMobThu)
            yield return Wait.Seconds(1);

        _toggleIsAdsDeviceTest.SetQuietly(true);
        yield return Wait.Seconds(0.2f);

        if (Manager.dataConfigTest.adsNativeConfig is { } track)
            SetAdsNativeConfig(track);
    }
}

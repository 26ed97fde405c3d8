/*
 * Drives the ads panel of the developer console and checks which rules AdsHelper holds afterwards.
 * Open starts a game with Map as its configuration and the console enabled, Show brings up the
 * panel, and Press taps a button and compares the status text. After a restart, Show has to come
 * before the panel is used again.
 */
namespace Nookery.Game.Tests;

public sealed class AdsPanelTests
{
    const string Map = """
        { "default": { "maskAdsStatus": 4, "cf_open_ad_showat": 0 },
          "iap_any": { "fullLevelStart": 7, "cf_ads_conditions_level": { "1,5": { "dCall": 2 } } },
          "c7": { "fullLevelStart": 8, "special_con": { "data": [{ "start": 0, "end": 9, "full": "cir:9" }] } } }
        """;

    static ObjectAdsCf Rules => AdsHelper.Instance.currConfig;

    static SDKToolConfigAds Panel => Scenes.Find<SDKToolConfigAds>()!;

    [Fact]
    public void Applied_rules_outlive_a_restart_and_clear_brings_back_those_from_before_the_first_load()
    {
        using var game = Open();
        Press(game, "iapAudience", "Load IAP_any success!");
        Row("fullLevelStart").SetQuietly("12");
        Row("deltaTimeShow").SetQuietly("33");
        Press(game, "apply", "Apply config success!");

        game.Restart();
        // Level 3 lies in the range 1,5 of iap_any, so the 2 comes from the loaded set, while 12
        // and 33 were typed over it. The row takes seconds and the rule holds milliseconds, hence
        // 33_000.
        Assert.Equal((12, 33_000, 2), (Rules.fullLevelStart, Rules.full2Deltatime, Rules.getAdsConByLevel(3)?.deltaCall));

        Show(game);
        Assert.Equal("12", Row("fullLevelStart").text);
        // C7x finds the entry c7, so neither the case nor the extra letter keeps it from matching.
        // The 9 below comes from that entry's cir:9.
        Panel._inputCampaignName.SetQuietly("C7x");
        Press(game, "loadCampaign", "Load campaign 'C7x' success!");
        Assert.Equal([9], Rules.fullStepShowCircle);
        Press(game, "clear", "Clear config test success!");
        AssertUntouched();

        game.Restart();
        AssertUntouched();

        // Neither 3 nor 10_000 stands in Map, whose default entry leaves both fields out, so these
        // values cannot come from a set that was loaded by hand.
        static void AssertUntouched() => Assert.Equal((3, 10_000, null, "cir:6#re:0,10,20"),
            (Rules.fullLevelStart, Rules.full2Deltatime, Rules.getAdsConByLevel(3), Rules.FullOrder.toDataString()));
    }

    [Fact]
    public void What_cannot_be_loaded_or_read_is_told_and_not_applied()
    {
        using var game = Open();
        Press(game, "loadCampaign", "Campaign name is empty!");
        // Map has no entry for this audience, so the panel falls back to the default one and says
        // so.
        Press(game, "adsAudience", "Load AdROAS_any failed, loaded default!");
        Row("maskAdsStatus").SetQuietly("0");
        Row("type").SetQuietly("often");

        // One unreadable row holds back the whole form: the 0 typed for maskAdsStatus could be
        // read, yet the rule stays at 4.
        Press(game, "apply", "Error parsing DisplayConfigNative!");

        Assert.Equal((4, ""), (Rules.maskAdsStatus, Prefs.GetString("mem_sdk_tool_data_config_test")));
    }

    static GameRun Open()
    {
        var game = new GameRun(new() { Config = { ["ads_region_android"] = Map }, Prefs = { ["enable_debug_system"] = 1 } });
        Show(game);
        return game;
    }

    static void Show(GameRun game)
    {
        game.Tap(DebugSystem.Instance!.developerConsolePanel.Object.Find("panel/openAds")!);
        game.Run(0.2f);
    }

    static void Press(GameRun game, string button, string message)
    {
        game.Tap(Panel.Object.Find("panel/" + button)!);
        game.Run(0.2f);
        Assert.Equal(message, Panel._txtStatusNotification.text);
    }

    static TextInput Row(string key) => Panel.Object.GetAllInChildren<RowConfigAds>().Single(row => row.textKey.text == key).inputValue;
}

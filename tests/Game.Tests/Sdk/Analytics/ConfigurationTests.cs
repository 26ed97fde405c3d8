/*
 * Checks how configuration values travel from JSON files and a download into preferences, saved
 * files and static switches. Most tests start the SDK through SdkRun, whose callback runs before
 * the services are loaded, so a player's file written there already counts for that start. A file
 * written later counts only after KillAndRestart. Results are read from Prefs, from the switches
 * and from the log, where a rejected value has to show up as a warning. The last test starts the
 * whole game instead, because it asks the game's own ConfigManager.
 */
using Nookery.Services;

namespace Nookery.Game.Tests;

public class ConfigurationTests
{
    [Fact]
    public void The_shipped_file_names_exactly_the_keys_that_are_read_and_every_value_is_taken()
    {
        using var sdk = new SdkRun();

        // The tables are joined without removing duplicates, so a key read by two tables fails the
        // comparison just as a missing or surplus key in the shipped file does.
        var read = new[] { AdRuleMaps.Keys, PromotionLists.Keys, SdkSwitches.Keys, FIRParserOtherConfig.Keys }
            .SelectMany(table => table.Select(key => key.Name));
        Assert.Equal(read.Order(), new FileConfig().ReadLocal().Keys.Order());
        // A value that is refused leaves a warning, so a log with nothing above Info shows that
        // the shipped values were accepted.
        Assert.DoesNotContain(Log.Lines, line => line.Level != LogLevel.Info);
        Assert.Equal(1, Prefs.GetInt("cf_show_langage"));
    }

    /// <summary>
    /// Each row gives a key, its raw JSON, the pref it ends in and the stored value, where null
    /// means that nothing may be stored. 4294967301 is 2^32 + 5 and has to arrive as 5, the seconds
    /// 8 as 8000, and 150 as 1.5 for one key but 1 for another. The two cf_level_item rows sit on
    /// either side of a bound: 5509 is taken and 5510 is not. The last two rows keep a key and a
    /// player's gold from being set through the file.
    /// </summary>
    [Theory]
    [InlineData("cf_scroll_view", "4294967301", "cf_scrollview", 5)]
    [InlineData("cf_lv_show_rate", "\"7\"", "cf_level_show_rate", 7)]
    [InlineData("cf_delta_time_load_ad", "8", "cf_dt_load_ad", 8000)]
    [InlineData("cf_log_tallybox", "2", "cf_enable_log_tally_box", 0)]
    [InlineData("cf_enable_log_tally_box", "0", "cf_enable_logserver", 0)]
    [InlineData("cf_post_ad_ntsplash", "150", "cf_post_ad_ntsplash", 1.5f)]
    [InlineData("cf_post_ad_ntfull2", "150", "cf_post_ad_ntfull2", 1f)]
    [InlineData("cf_heart_system", "{ \"a\": [1, 2] }", "heart_sys", "{\"a\":[1,2]}")]
    [InlineData("cf_level_item_5509", "\"x\"", "cf_level_item_5509", "x")]
    [InlineData("cf_level_item_5510", "\"x\"", "cf_level_item_5510", null)]
    [InlineData("cf_key_tally_box", "\"secret\"", "dlxdi_xapi", null)]
    [InlineData("game_res_gold", "9999", "game_res_gold", null)]
    public void A_value_of_the_players_file_lands_in_its_pref(string key, string json, string pref, object? stored)
    {
        // With two dollar signs only double braces are holes, so the single ones are JSON. The
        // value goes in unquoted, which lets a row choose between the number 8 and the text "7".
        using var sdk = new SdkRun(() => SdkRun.WriteConfig($$"""{ "{{key}}": {{json}} }"""));
        sdk.Host.Run(0.1f);

        Assert.Equal(stored, Prefs.Find(pref));
    }

    [Fact]
    public void A_line_that_is_taken_out_again_leaves_nothing_behind()
    {
        using var sdk = new SdkRun();
        // The first three keys end in three different places, namely a pref of the same name, a
        // pref of another name and a saved file, so that clearing is checked for each kind.
        SdkRun.WriteConfig("""{ "cf_tut_zoom": 1, "cf_mapvip": "[5001]", "cf_ranking_sys": "{}", "cf_enable_log_tally_box": 0 }""");
        sdk.KillAndRestart();
        sdk.Host.Step();
        Assert.Equal((1, "[5001]", "{}"), Stored());

        // The file stays but names no key, so whatever the previous start stored has to be undone
        // by this start.
        SdkRun.WriteConfig("{}");
        sdk.KillAndRestart();

        Assert.Equal((6, "", ""), Stored());
        // The file had turned this switch off with 0. Both static flags have to be on again, not
        // just the stored prefs.
        Assert.True(LogTallybox.CF_EnableLogTallybox && LogEventVelmora.EnableLog == 1);

        static (int, string, string) Stored() =>
            (Prefs.GetInt("cf_tut_zoom"), Prefs.GetString("vip_level_order"), SaveSystem.LoadFile("ranking_config.dt"));
    }

    [Theory]
    [InlineData("70.5")]
    [InlineData("\"\\ud800\"")]
    [InlineData("[\"\\ud800\"]")]
    public void A_malformed_value_is_reported_and_holds_up_no_other(string value)
    {
        using var sdk = new SdkRun(() =>
        {
            // The pref is seeded with 80 so that a refused value can be told from one stored as 0.
            // The good key stands behind the bad one, so its 3 also proves that reading went on.
            Prefs.SetInt("mem_va_of_ad_postfir", 80);
            SdkRun.WriteConfig($$"""{ "cf_per_post_adva": {{value}}, "cf_tier_iap": 3 }""");
        });

        Assert.Equal((80, 3), (Prefs.GetInt("mem_va_of_ad_postfir"), Prefs.GetInt("cf_tier_iap")));
        Assert.Contains(Log.Lines, line => line.Level == LogLevel.Warning && line.Text.Contains("cf_per_post_adva"));
    }

    /// <summary>
    /// The first text lacks its closing brace although its one entry is readable, and the second is
    /// sound JSON but no object. The expected 1 shows that not even the readable 0 is taken.
    /// </summary>
    [Theory]
    [InlineData("{ \"cf_show_langage\": 0")]
    [InlineData("[1]")]
    public void A_broken_file_is_reported_and_ignored(string text)
    {
        using var sdk = new SdkRun(() => SdkRun.WriteConfig(text));

        Assert.Equal(1, Prefs.GetInt("cf_show_langage"));
        Assert.Contains(Log.Lines, line => line.Level == LogLevel.Warning && line.Text.Contains(FileConfig.PlayerFile));
    }

    [Fact]
    public void A_test_named_like_another_pref_neither_changes_nor_tells_it()
    {
        using var sdk = new SdkRun(() =>
        {
            Prefs.SetInt("game_res_gold", 120);
            Prefs.SetString("get_gcm_id", "token");
            // The first entry lists the names of the tests to report. game_res_gold is told as
            // "rich", its value in this file, and not as the player's 120. get_gcm_id has no value
            // here, so the stored token stays out, and "default" is left out too, which leaves
            // "rich,blue".
            SdkRun.WriteConfig("""
                { "cf_log_ab_test_key": ["game_res_gold", "get_gcm_id", "a", "b"], "game_res_gold": "rich", "a": "default", "b": "blue" }
                """);
        });

        Assert.Equal(120, Prefs.GetInt("game_res_gold"));
        Assert.Equal("rich,blue", LogEventManager.GetLogABTest());
    }

    [Theory]
    [InlineData(null, 9)]
    [InlineData("HTTP 500", 4)]
    public void The_local_files_hold_at_once_and_a_download_is_laid_over_them(string? error, int tier)
    {
        var told = 0;
        using var sdk = new SdkRun(() =>
        {
            BuildSettings.Set(Setting.ConfigAddress, "https://config.example/");
            SdkRun.WriteConfig("""{ "cf_tier_iap": 4, "cf_tut_zoom": 1 }""");
            FIRhelper.CBGetconfig += () => told++;
        });
        // No request has been answered yet, so this 4 can only come from the player's file.
        Assert.Equal(4, Prefs.GetInt("cf_tier_iap"));

        sdk.Host.Run(1);
        Assert.Equal(0, told);
        sdk.Answer(0, error is null ? new("""{ "cf_tier_iap": 9 }""") : new(Error: error));

        // The download names only cf_tier_iap, so cf_tut_zoom keeps its local 1. The callback
        // count is 1 in both rows: listeners are told once the attempt is over, even if it failed.
        Assert.Equal((tier, 1, 1), (Prefs.GetInt("cf_tier_iap"), Prefs.GetInt("cf_tut_zoom"), told));
    }

    [Fact]
    public void A_download_holds_through_starts_without_a_connection_until_the_next_one()
    {
        // SdkRun repeats this callback at each restart, so the address is set for all the starts
        // below.
        using var sdk = new SdkRun(() => BuildSettings.Set(Setting.ConfigAddress, "https://config.example/"));
        WebAnswer[] answers =
            [new("""{ "cf_tier_iap": 9, "cf_key_tally_box": "s3cret" }"""), new(Error: "No route"), new("<html>"), new("{}")];

        // Each answer is followed by a restart, and the pref is read before the new request is
        // answered, so it shows what was kept on disk. The 9 outlives the failed request and the
        // HTML page, while the valid but empty object replaces the kept download and brings the
        // pref back to 0.
        Assert.Equal([9, 9, 9, 0], answers.Select(answer =>
        {
            sdk.Host.Run(1);
            sdk.Answer(0, answer);
            sdk.KillAndRestart();
            Assert.DoesNotContain("s3cret", File.ReadAllText(DataFolder.PathOf(FileConfig.DownloadFile)));
            return Prefs.GetInt("cf_tier_iap");
        }).ToList());
    }

    [Fact]
    public void A_misspelt_setting_is_named_and_costs_no_other()
    {
        using var sdk = new SdkRun();
        // The start is already over, so the settings file is loaded by hand. The misspelt name
        // comes first, to show that the entry behind it is still read.
        File.WriteAllText(DataFolder.PathOf(BuildSettings.FileName), """{ "LogAdress": "a", "TimeAddress": "b" }""");
        BuildSettings.Load(DataFolder.Path);

        Assert.Equal("b", BuildSettings.Get(Setting.TimeAddress));
        Assert.Contains(Log.Lines, line => line.Level == LogLevel.Warning && line.Text.Contains("LogAdress"));
    }

    [Fact]
    public void Changing_the_players_file_changes_the_game_at_the_next_start()
    {
        using var game = new GameRun();
        Assert.Equal(500, ConfigManager.Instance.GetPriceHint());
        Assert.True(ConfigManager.Instance.IsEnableAdReward("win_popup"));

        SdkRun.WriteConfig("""{ "cf_show_langage": 0, "cf_game_params": { "hintPrice": 70 } }""");
        game.Restart();

        Assert.Equal(70, ConfigManager.Instance.GetPriceHint());

        // A negative price is refused, and the warning names the whole cf_game_params entry as
        // ignored, not just the one field.
        SdkRun.WriteConfig("""{ "cf_show_langage": 0, "cf_game_params": { "hintPrice": -1 } }""");
        game.Restart();
        Assert.Contains(Log.Lines, line => line.Text.Contains("cf_game_params is ignored"));
    }
}

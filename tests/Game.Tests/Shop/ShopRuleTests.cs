/*
 * Exercises the rules that decide when a package or card is offered, and the reading of those
 * rules from configuration. Conditions are judged against a player whose level, coins, purchases
 * and clock are fixed beforehand. Other cases follow a weekly package over a restart, work through
 * the queue of cards, and write the built-in catalogue out to read it back. Rows that could cheat
 * or strand a customer must be refused on reading. Most steps need the game to run for a moment
 * before the result can be asserted.
 */
using System.Text.Json;
using static Nookery.Game.Tests.Shopping;

namespace Nookery.Game.Tests;

public class ShopRuleTests
{
    [Fact]
    public void Each_kind_of_condition_is_met_when_it_should_be_and_a_faulty_one_never()
    {
        // The cases lean on these values: level 9, 500 coins, and noon UTC on Friday 8 January
        // 2027. Thus minLevel 9 is met exactly, an end at midnight on the 9th is still ahead, one
        // at midnight on the 8th has passed, and allowed day 5 is Friday.
        using var game = new GameRun(OnAFriday with { Coins = 500 });
        // A recorded spend of 7.99 lies just under the 8 that the total spend case compares with.
        // It must be booked before the cases are judged.
        Packs.SaveInvoceData(new(EPackName.OldPack, 0, 7.99f));
        (string Rule, bool IsMet)[] cases =
        [
            ("""{ "type": 0, "minLevel": 9 }""", true),
            ("""{ "type": 0, "minLevel": 2, "maxLevel": 8 }""", false),
            ("""{ "type": 0, "minLevel": 1, "specificLevels": [8, 10] }""", false),
            ($$"""{ "type": 1, "endTime": {{new DateTime(2027, 1, 9).Ticks}} }""", true),
            ($$"""{ "type": 1, "endTime": {{new DateTime(2027, 1, 8).Ticks}} }""", false),
            ("""{ "type": 2 }""", false),
            ("""{ "type": 3, "minSessions": 5 }""", false),
            ("""{ "type": 4, "allowedDays": [5] }""", true),
            ("""{ "type": 4 }""", false),
            ("""{ "type": 5, "operatorCompare": 3, "requireAmount": 500 }""", true),
            ("""{ "type": 5, "operatorCompare": 2, "requireAmount": 500 }""", false),
            ("""{ "type": 5, "operatorCompare": 17 }""", false),
            ("""{ "type": 6, "requiredPackName": 6, "requiredPackStatuses": [1] }""", true),
            ("""{ "type": 7, "spendOperatorCompare": 0, "minTotalSpend": 8 }""", true),
            ("""{ "type": 8, "adsShowOperatorCompare": 4 }""", true),
            ("""{ "type": 9, "winLossOperatorCompare": 2 }""", false),
            ("""{ "type": 10, "customConditionID": "nobody" }""", false),
        ];
        // Each condition is the sole one of a fresh package, so the package's answer is that
        // condition's answer. With 500 coins against a required 500, operator 3 accepts equality
        // and operator 2 does not. The unknown operator 17 and the unknown custom name give false
        // and must not throw.
        Assert.All(cases, each => Assert.Equal(each.IsMet,
            new IAPPackageInfo { activeConditions = [Json.Read<ActiveConditionWrapper>(each.Rule)!] }.CanActive()));
        Assert.Equal(1, Packs.GetTierSpend());
    }

    /// <summary>
    /// A missing type counts as kind 0, which keeps minLevel and drops requireAmount. Kind 4 does
    /// the reverse with minLevel, and the day name "Friday" is written back as 5.
    /// </summary>
    [Theory]
    [InlineData("""{ "minLevel": 5, "requireAmount": 9 }""", """{"type":0,"minLevel":5}""")]
    [InlineData("""{ "type": 4, "allowedDays": ["Friday"], "minLevel": 5 }""", """{"type":4,"allowedDays":[5]}""")]
    [InlineData("""{ "type": 5, "operatorCompare": 3, "requireAmount": 500 }""", """{"type":5,"operatorCompare":3,"requireAmount":500}""")]
    public void A_condition_in_its_compact_form_holds_only_what_its_kind_reads(string full, string compact)
    {
        // Copies the shared options before adding the converter, so that other readers of
        // Json.Options are not affected.
        JsonSerializerOptions options = new(Json.Options) { Converters = { new ActiveConditionWrapperConverter() } };
        Assert.Equal(compact, JsonSerializer.Serialize(JsonSerializer.Deserialize<ActiveConditionWrapper>(full, options), options));
    }

    /// <summary>
    /// Both moments are still Sunday in UTC: 23:00 on the 10th is 14:00, and 01:00 on the 11th is
    /// 16:00 on the 10th. Only a week counted in the player's zone tells them apart.
    /// </summary>
    [Theory]
    [InlineData(10, 23, EPackStatus.Active)]
    [InlineData(11, 1, EPackStatus.Inactive)]
    public void A_weekly_package_begins_anew_on_the_players_own_monday(int day, int hour, EPackStatus status)
    {
        var zone = TimeZoneInfo.CreateCustomTimeZone("East", TimeSpan.FromHours(9), "East", "East");
        var local = new DateTime(2027, 1, 10, 20, 0, 0);
        // The action captures the variable, not its value, so the restart below takes up whatever
        // local time has been assigned by then.
        using var game = new GameRun(new()
        {
            BeforeStart = () => (Time.Zone, Time.UtcNow) = (zone, TimeZoneInfo.ConvertTimeToUtc(local, zone)),
        });
        Packs.ActivePack(EPackName.WeekendPack);
        // Bought on Sunday evening, the package lasts only until the coming midnight, not for
        // seven days.
        Assert.Equal(new DateTime(2027, 1, 11),
            Packs.GetIAPPackageInfo(EPackName.WeekendPack).FindExpiry(Packs.GetPackageData(EPackName.WeekendPack).activeTime));

        local = new(2027, 1, day, hour, 0, 0);
        game.Restart();
        Assert.Equal(status, Packs.GetPackStatus(EPackName.WeekendPack));
    }

    [Fact]
    public void The_queue_shows_one_card_at_a_time_and_then_runs_its_closing_action_once()
    {
        using var game = new GameRun(new() { Level = 30 });
        PackType[] due = [PackType.StarterPack, PackType.SpecialPack];
        // Level 30 is a multiple of the loop of 5, and both cards are given the same loop so that
        // they fall due together.
        foreach (var rules in due.Select(type => Packs.GetPromoData(type)!.Config))
            (rules.levelLoop, rules.showAnyWhere) = (5, 1);

        var closings = 0;
        Packs.ShowPackControl(30, ELevelDiff.Easy, IAP_ShowPosition.win_popup, 0, () => closings++);
        foreach (var type in due)
        {
            game.Run(1);
            // The next card appears only after the one before it is closed, and the closing action
            // must wait while any card is up.
            Assert.Equal((type, 0), (Packs.CurrentPromo!.type, closings));
            game.Tap(Packs.CurrentPromo.btnClose!);
        }

        game.Run(1);
        // A further call finds the queue empty. It must neither bring a card back nor run the
        // closing action a second time.
        Packs.ShowPromo(IAP_ShowPosition.win_popup, true);
        Assert.Equal((null, 1), (Packs.CurrentPromo, closings));
    }

    [Fact]
    public void The_written_catalogue_reads_back_as_configuration()
    {
        using var game = new GameRun();
        // The component needs no scene of its own: given the built-in packages, it turns them into
        // the text that a configuration would carry.
        var aid = new SceneObject("aid").Add<IAPJsonConfigParse>();
        aid.packages = Packs.packageContainer.container;
        var text = aid.Parse();

        // Written into the player's configuration file, which takes effect with the restart that
        // follows.
        File.WriteAllText(DataFolder.PathOf(Services.FileConfig.PlayerFile),
            Json.Write(new Dictionary<string, object> { ["cf_iap_packinfo"] = text, ["cf_show_langage"] = 0, ["time_splash_scr"] = 1 }));
        game.Restart();
        Assert.All(Packs.packageContainer.Packages, builtIn =>
        {
            var configured = Packs.GetIAPPackageInfo(builtIn.packType);
            // A different object proves that the package came from the configuration and not from
            // the built-in fallback. Without this, the comparison below would hold even if nothing
            // had been read.
            Assert.NotSame(builtIn, configured);
            Assert.Equal(Json.Write(builtIn), Json.Write(configured));
        });
    }

    [Fact]
    public void A_configured_row_that_takes_money_for_nothing_or_has_a_dead_button_is_impossible()
    {
        using var game = new GameRun();
        // Fragments without their outer braces, which are added when they are read. They cover
        // missing, empty and zero rewards, a magnet as the reward, a free bundle in packages that
        // must not have one, and a journey whose stock or bundles do not fit.
        string[] packages =
        [
            """ "packType": "LifeBoostPack" """,
            """ "packType": "LifeBoostPack", "bundles": [{ "id": "life_boost" }] """,
            """ "packType": "LifeBoostPack", "bundles": [{ "id": "life_boost", "rewards": [{ "amount": 0 }] }] """,
            """
            "packType": "LifeBoostPack",
            "bundles": [{ "id": "life_boost", "rewards": [{ "dataTypeResource": { "type": "MAGNET" }, "amount": 3 }] }]
            """,
            """ "packType": "LifeBoostPack", "bundles": [{ "id": "free", "rewards": [{ "amount": 7 }] }] """,
            """ "packType": "GoldenPowerPack", "bundles": [{ "rewards": [{ "amount": 7 }] }] """,
            """ "packType": "BonusPack1Plus2", "bundles": [{ "id": "free", "rewards": [{ "amount": 7 }] }] """,
            """ "packType": "EverAfterPack", "bundles": [{ "id": "free", "rewards": [{ "amount": 7 }] }] """,
            """ "packType": "RicherOffer", "bundles": [{ "id": "richer_all", "rewards": [{ "amount": 7 }] }, { "id": "free" }] """,
            """
            "packType": "JourneyOffer", "deactiveConditions": [{ "type": "LimitStock", "maxPurchase": 1 }],
            "bundles": [{ "id": "journey1", "rewards": [{ "amount": 7 }] }]
            """,
        ];
        Assert.All(packages, package => Assert.Null(Json.ReadOrWarn<IAPPackageInfo>($"{{ {package} }}", "a row")));
        // The counterpart to the magnet row above: same package, product and amount, but hearts.
        // It shows that the kind of reward is what had that row refused.
        Assert.NotNull(Json.ReadOrWarn<IAPPackageInfo>("""
            { "packType": "LifeBoostPack",
              "bundles": [{ "id": "life_boost", "rewards": [{ "dataTypeResource": { "type": "HEART" }, "amount": 3 }] }] }
            """, "a row that gives hearts"));

        string[] jars = [""" "rewards": [] """, """ "rewards": [null] """, """ "rewards": [{ "amount": -1 }] """, """ "require": -1 """];
        Assert.All(jars, jar => Assert.Null(Json.ReadOrWarn<StarlightJarConfig>($"{{ {jar} }}", "the jar")));
        // An empty reward list is refused in the first jar above, yet accepted here because the
        // jar is switched off.
        Assert.NotNull(Json.ReadOrWarn<StarlightJarConfig>("""{ "isEnable": false, "rewards": [] }""", "a jar that sells nothing"));
        Assert.Null(Json.ReadOrWarn<GameConfig>("""{ "timeBonus": 0 }""", "the prices"));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void The_back_quote_key_lists_the_packages_in_debug_mode_only(int debugMode)
    {
        using var game = new GameRun(new() { Prefs = { ["enable_debug_system"] = debugMode } });
        var cheats = Scenes.Find<IAPCheatPanel>()!;
        Input.FeedKey(Key.BackQuote, true);
        game.Run(0.1f);
        Assert.Equal(debugMode == 1, cheats.panel.IsActive);
        if (debugMode == 0)
            return;

        Scenes.Find<UIDeveloperConsolePanel>()!.Object.SetActive(false);
        // Capitals on purpose, since the search must ignore case. It must also leave just one
        // entry, which is then tapped.
        cheats.search.text = "RICHER";
        game.Run(0.2f);
        game.Tap(Assert.Single(cheats.list.Children));
        game.WaitForPopup<UIMidiPack>(atMost: 1);
    }
}

/*
 * Turns the stored text of each experiment into a typed record: a string property fetches the
 * text, and the matching method passes it to Read along with a default. No parsed record is kept,
 * so a newly stored text counts from the next call.
 */
using static Nookery.Game.PrefsOf<Nookery.Game.ABTestConfig>;

namespace Nookery.Game;

/// <summary>The four experiments that remote configuration can run. Each read parses its pref anew, or gives the default.</summary>
public sealed class ABTestConfig
{
    /// <summary>
    /// Fallbacks hand out these shared instances themselves, so a caller that changed one would
    /// change the default for later reads.
    /// </summary>
    static readonly Config_ABTest001 config_ABTest = new();
    static readonly Config_AbTestHint config_AbTestHint = new();
    static readonly Config_AbTestRemoveLv config_AbTestRemoveLv = new();
    static readonly Config_AbTestRewardPiggy config_AbTestRewardPiggy = new();

    /// <summary>
    /// Keeps others from creating one; the class cannot be static, since C# allows no static class
    /// as the type argument of PrefsOf.
    /// </summary>
    ABTestConfig() { }

    [Pref("cf_ab_test_level")] public static string CF_ABTestLevel { get => Words(); set => Store(value); }
    [Pref("cf_ab_test_hint")] public static string CF_ABTestHint { get => Words(); set => Store(value); }
    [Pref("cf_ab_test_remove_lv")] public static string CF_ABTestRemoveLv { get => Words(); set => Store(value); }
    [Pref("cf_reward_piggy")] public static string CF_ABTestRewardPiggy { get => Words(); set => Store(value); }

    public static Config_ABTest001 Config_ABTestLevel() => Read(CF_ABTestLevel, config_ABTest);

    public static Config_AbTestHint Config_AbTestHint() => Read(CF_ABTestHint, config_AbTestHint);

    public static Config_AbTestRemoveLv Config_AbTestRemoveLv() => Read(CF_ABTestRemoveLv, config_AbTestRemoveLv);

    public static Config_AbTestRewardPiggy Config_AbTestRewardPiggy() => Read(CF_ABTestRewardPiggy, config_AbTestRewardPiggy);

    /// <summary>
    /// The default steps in only as a whole, when parsing gives null; it is not merged into a
    /// parsed record.
    /// </summary>
    static T Read<T>(string text, T otherwise) where T : class => Json.ReadOrWarn<T>(text, typeof(T).Name) ?? otherwise;
}

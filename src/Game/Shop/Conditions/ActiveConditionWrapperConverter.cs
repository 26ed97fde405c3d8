/*
 * Turns one activation rule into a JSON object that holds its kind and the parameters of that
 * kind, and reads such an object back. Write serializes the whole rule to an element first, then
 * copies across the members that ParametersOf names. The inner calls use terse instead of the
 * options passed in; terse must not lead back to this converter, or they would recurse without
 * end.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Rule = Nookery.Game.ActiveConditionWrapper;

namespace Nookery.Game;

/// <summary>Writes one rule for beginning with only what its kind reads. The catalogue does not use it, and carries whole rules.</summary>
public sealed class ActiveConditionWrapperConverter : JsonConverter<Rule>
{
    static readonly JsonSerializerOptions terse = new(Json.Options) { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault };

    public override Rule? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        JsonSerializer.Deserialize<Rule>(ref reader, terse);

    public override void Write(Utf8JsonWriter writer, Rule rule, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        // Written by hand because terse would drop a kind whose value is 0. ParametersOf must not
        // list it, or the key would appear twice.
        writer.WriteNumber(nameof(rule.type), (int)rule.type);
        foreach (var member in JsonSerializer.SerializeToElement(rule, terse).EnumerateObject())
        {
            // A level rule with minLevel 5, maxLevel 0 and null specificLevels comes out as its
            // kind and minLevel, since terse has already dropped the 0 and the null.
            if (ParametersOf(rule.type).Contains(member.Name))
                member.WriteTo(writer);
        }

        writer.WriteEndObject();
    }

    /// <summary>
    /// A kind without an arm here is written without parameters, so a new kind needs its own arm.
    /// </summary>
    static string[] ParametersOf(EActiveConditionType type) => type switch
    {
        EActiveConditionType.Level => [nameof(Rule.minLevel), nameof(Rule.maxLevel), nameof(Rule.specificLevels)],
        EActiveConditionType.Time => [nameof(Rule.startTime), nameof(Rule.endTime)],
        EActiveConditionType.Session => [nameof(Rule.minSessions)],
        EActiveConditionType.DayOfWeek => [nameof(Rule.allowedDays)],
        EActiveConditionType.ResourceRequire => [nameof(Rule.resType), nameof(Rule.operatorCompare), nameof(Rule.requireAmount)],
        EActiveConditionType.PurchasedPack => [nameof(Rule.requiredPackName), nameof(Rule.requiredPackStatuses)],
        EActiveConditionType.TotalSpend => [nameof(Rule.spendOperatorCompare), nameof(Rule.minTotalSpend)],
        EActiveConditionType.AdsShowCount => [nameof(Rule.adsCountType), nameof(Rule.adsShowOperatorCompare), nameof(Rule.adsShowCount)],
        EActiveConditionType.WinLossCount =>
            [nameof(Rule.winLossCountType), nameof(Rule.winLossOperatorCompare), nameof(Rule.winLossCount)],
        EActiveConditionType.Custom => [nameof(Rule.customConditionID), nameof(Rule.customParameter)],
        _ => [],
    };
}

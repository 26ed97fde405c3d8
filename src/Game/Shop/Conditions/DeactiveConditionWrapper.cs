/*
 * Models one rule for ending a package together with its JSON form, in which the kind decides the
 * single parameter that counts. The converter reads all keys into AllKeys, copies over the one
 * that the kind uses and leaves the other at 0. GetCondition then builds the condition that can be
 * asked, and IsPossible refuses undefined kinds and negative numbers.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Nookery.Game;

/// <summary>The kinds of rule by which a package ends.</summary>
public enum EDeactiveConditionType { TimeExpire, LimitStock, Custom }

/// <summary>One rule for ending as content and configuration write it.</summary>
[JsonConverter(typeof(DeactiveConditionWrapperConverter))]
public sealed class DeactiveConditionWrapper : IPlausible
{
    public EDeactiveConditionType type;

    /// <summary>Seconds.</summary>
    public int activeDuration;

    /// <summary>
    /// A limit of 0 never ends the package, whereas an activeDuration of 0 ends it at the first
    /// check after activation.
    /// </summary>
    public int maxPurchase;

    /// <summary>
    /// Custom gives null, which OfferConditions.Holds takes as not met, so such a rule ends
    /// nothing.
    /// </summary>
    public IOfferCondition? GetCondition(EPackName packType) => type switch
    {
        EDeactiveConditionType.TimeExpire => new TimeExpireCondition(activeDuration, packType),
        EDeactiveConditionType.LimitStock => new LimitStockCondition(maxPurchase, packType),
        _ => null,
    };

    public bool IsPossible() => Enum.IsDefined(type) && activeDuration >= 0 && maxPurchase >= 0;
}

/// <summary>Keeps to the one parameter that a rule's kind reads.</summary>
sealed class DeactiveConditionWrapperConverter : JsonConverter<DeactiveConditionWrapper>
{
    public override DeactiveConditionWrapper Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        // AllKeys is a type of its own, so this call does not come back to this converter.
        var all = JsonSerializer.Deserialize<AllKeys>(ref reader, options)!;
        // For example, type 1 with activeDuration 3600 and maxPurchase 2 becomes a LimitStock rule
        // with maxPurchase 2 and activeDuration 0.
        var rule = new DeactiveConditionWrapper { type = all.type };
        if (rule.type == EDeactiveConditionType.TimeExpire)
            rule.activeDuration = all.activeDuration;
        else if (rule.type == EDeactiveConditionType.LimitStock)
            rule.maxPurchase = all.maxPurchase;
        return rule;
    }

    public override void Write(Utf8JsonWriter writer, DeactiveConditionWrapper rule, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        writer.WriteNumber(nameof(rule.type), (int)rule.type);
        // A 0 can be left out because a missing key reads back as 0.
        if (rule is { type: EDeactiveConditionType.TimeExpire, activeDuration: not 0 })
            writer.WriteNumber(nameof(rule.activeDuration), rule.activeDuration);
        if (rule is { type: EDeactiveConditionType.LimitStock, maxPurchase: not 0 })
            writer.WriteNumber(nameof(rule.maxPurchase), rule.maxPurchase);
        writer.WriteEndObject();
    }

    sealed record AllKeys(EDeactiveConditionType type, int activeDuration, int maxPurchase);
}

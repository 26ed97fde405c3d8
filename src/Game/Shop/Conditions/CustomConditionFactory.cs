namespace Nookery.Game;

/// <summary>Conditions that code brings, under the ids by which a package may ask for them.</summary>
public static class CustomConditionFactory
{
    static readonly Dictionary<string, Func<string?, IOfferCondition?>> creators = [];

    public static void RegisterCustomCondition(string id, Func<string?, IOfferCondition?> creator) => creators[id] = creator;

    public static IOfferCondition? Create(string? conditionID, string? parameter)
    {
        if (creators.TryGetValue(conditionID ?? "", out var creator))
            return creator(parameter);

        Log.Warning("Unknown custom condition: " + conditionID);
        return null;
    }
}

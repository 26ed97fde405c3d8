namespace Nookery.Game;

/// <summary>One rule by which a package begins or ends.</summary>
public interface IOfferCondition
{
    bool IsMet();

    /// <summary>The status that a package takes when this rule decides it.</summary>
    EPackStatus GetConditionStatus() => EPackStatus.Active;

    /// <summary>For developers.</summary>
    string GetDescription() => "";
}

/// <summary>The one way to ask a condition that may be missing or faulty.</summary>
public static class OfferConditions
{
    /// <summary>A condition that is missing or throws is not met.</summary>
    public static bool Holds(Func<IOfferCondition?> make)
    {
        try
        {
            return make()?.IsMet() == true;
        }
        catch (Exception error)
        {
            Log.Warning("[IAP] A condition is taken as not met: " + error.Message);
            return false;
        }
    }
}

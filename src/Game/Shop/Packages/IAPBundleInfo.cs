using System.Text.Json.Serialization;

namespace Nookery.Game;

/// <summary>One thing of a package that can be bought or claimed.</summary>
public sealed record IAPBundleInfo : IPlausible
{
    public const string FreeId = "free";

    /// <summary>The product, or "free".</summary>
    public string id = "";

    /// <summary>The spend tier that it is meant for.</summary>
    public int packTier;

    public float USDValue;
    public string logName = "";
    public DataResource[] rewards = [];

    [JsonIgnore] public bool IsFree => id is "" or FreeId;

    /// <summary>It needs no product, or the catalogue has it.</summary>
    [JsonIgnore] public bool IsAvailable => IsFree || InappHelper.Instance.IsContain(id);

    public bool IsPossible() => USDValue >= 0 && IsAvailable && RewardLists.ArePossible(rewards);
}

namespace Nookery.Game;

/// <summary>What the reward tables have in common: how configuration writes a reward, and how a list of them is paid.</summary>
public static class RewardLists
{
    /// <summary>Configuration writes a reward as the number of its kind and an amount; further numbers mean nothing.</summary>
    public static bool ArePossible(int[]?[] pairs) =>
        pairs.All(pair => pair is [var kind, >= 0, ..] && Enum.IsDefined((RES_type)kind));

    public static bool ArePossible(IEnumerable<DataResource?> rewards) =>
        rewards.All(reward => reward is { amount: >= 0 } && Enum.IsDefined(reward.dataTypeResource.type));

    /// <summary>Whether anybody has something of it. Nothing spends the two kinds.</summary>
    public static bool IsOfUse(this DataResource reward) =>
        reward.amount > 0 && reward.dataTypeResource.type is not (RES_type.MAGNET or RES_type.RANDOMBOOSTERS);

    public static RewardData[] FromPairs(int[]?[] pairs) =>
        [.. pairs.OfType<int[]>().Select(pair => new RewardData((RES_type)pair[0], pair[1]))];

    /// <summary>Entries that have nothing to show come first.</summary>
    public static RewardData[] InShownOrder(this IEnumerable<RewardData> rewards) =>
        [.. rewards.OrderBy(reward => reward.icon is not null && reward.rewardAmount > 0)];

    /// <summary>One entry for each kind, in the order of the kinds.</summary>
    public static RewardData[] Merged(this IEnumerable<RewardData> rewards) =>
    [
        .. rewards.GroupBy(reward => reward.rewardType).OrderBy(kind => kind.Key)
            .Select(kind => new RewardData(kind.Key, int.CreateSaturating(kind.Sum(reward => (long)reward.rewardAmount)))),
    ];

    /// <summary>The same, in the order in which the kinds first appear.</summary>
    public static DataResource[] Merged(this IEnumerable<DataResource> rewards) =>
    [
        .. rewards.GroupBy(reward => reward.dataTypeResource.ToKey())
            .Select(kind => kind.Aggregate((sum, reward) => new(sum.dataTypeResource, sum.amount + reward.amount))),
    ];

    public static DataResource[] ToResources(this IEnumerable<RewardData> rewards, int times = 1) =>
        [.. rewards.Select(reward => reward.ToResource(times))];

    /// <summary>Hands the rewards over in their popup, to the sound of a box that opens.</summary>
    public static void Present(this IEnumerable<RewardData> rewards, string where, int times = 1, Action? onClose = null)
    {
        AudioManager.Instance.PlayOneShot("openbox", 1, 1, 0.1f);
        GameEvent.NotifyReceiveResources(ETypeReceiveGiftt.popup, "reward", where, onClose, rewards.ToResources(times));
    }

    /// <summary>For the check of an authored table. Only a table that draws random boosters may list them.</summary>
    public static IEnumerable<string> Faults(IReadOnlyCollection<RewardData> rewards, bool drawsBoosters = false)
    {
        if (rewards.Count == 0 || rewards.Any(reward => reward.rewardAmount <= 0))
            yield return "expected at least one reward, and amounts above 0";
        if (!drawsBoosters && rewards.Any(reward => reward.rewardType == RES_type.RANDOMBOOSTERS))
            yield return "nothing draws the random boosters of this table: name the boosters";
    }
}

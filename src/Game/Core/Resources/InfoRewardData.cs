namespace Nookery.Game;

/// <summary>One row of a reward table. <see cref="lives"/> counts seconds of unlimited hearts.</summary>
public sealed class InfoRewardData
{
    public string? key;
    public int gold;
    public int hint;
    public int freezetime;
    public int compass;
    public int randombooster;
    public int magicwand;
    public int starx2;
    public int timebuffer;
    public int lives;
    public int paintroller;

    Sprite? icon;

    /// <summary>The row with this very key, or else the first whose key contains it.</summary>
    public static InfoRewardData? Find(IReadOnlyList<InfoRewardData> rows, string key) =>
        rows.FirstOrDefault(row => row.key == key) ?? rows.FirstOrDefault(row => row.key?.Contains(key, StringComparison.Ordinal) == true);

    public bool ManyRes() => GetListRewardData().Count + (randombooster > 0 ? 1 : 0) > 1;

    public RewardData GetRewardData() => GetListRewardData().FirstOrDefault() ?? new();

    /// <summary>Random boosters and paint rollers are not among them.</summary>
    public List<RewardData> GetListRewardData() => Positive(
        (RES_type.GOLD, gold), (RES_type.HINT, hint), (RES_type.FREEZE_TIME, freezetime), (RES_type.COMPASS, compass),
        (RES_type.MAGICWAND, magicwand), (RES_type.STARX2, starx2), (RES_type.TIMEBUFFER, timebuffer), (RES_type.HEART_UNLIMITED, lives));

    /// <summary>All but gold and paint rollers, with a kind drawn for each random booster.</summary>
    public List<RewardData> DrawBoosters()
    {
        var rewards = Positive(
            (RES_type.HINT, hint), (RES_type.FREEZE_TIME, freezetime), (RES_type.COMPASS, compass), (RES_type.HEART_UNLIMITED, lives),
            (RES_type.MAGICWAND, magicwand), (RES_type.STARX2, starx2), (RES_type.TIMEBUFFER, timebuffer));

        for (var i = 0; i < randombooster; i++)
        {
            var kind = Dice.Pick([RES_type.HINT, RES_type.FREEZE_TIME, RES_type.COMPASS]);
            if (rewards.Find(reward => reward.rewardType == kind) is { } listed)
                listed.rewardAmount++;
            else
                rewards.Add(new(kind, 1));
        }

        return rewards;
    }

    public void SetSprite(Sprite? sprite) => icon = sprite;

    public Sprite? GetSprite() => icon;

    public override string ToString() =>
        $"key: {key}, gold: {gold}, hint: {hint}, freezetime: {freezetime}, compass: {compass}, randombooster: {randombooster}, " +
        $"magicwand: {magicwand}, starx2: {starx2}, timebuffer: {timebuffer}, lives: {lives}, paint: {paintroller}";

    static List<RewardData> Positive(params (RES_type Kind, int Amount)[] cells) =>
        [.. cells.Where(cell => cell.Amount > 0).Select(cell => new RewardData(cell.Kind, cell.Amount))];
}

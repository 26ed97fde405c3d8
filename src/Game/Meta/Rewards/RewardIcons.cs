namespace Nookery.Game;

/// <summary>The icons of a list of rewards, copied from the first as they are needed.</summary>
public sealed class RewardIcons : Component
{
    const float IconSize = 120;

    public IconText first;

    public List<IconText> Widgets => field ??= [first];

    public void Show(IReadOnlyList<RewardData> rewards, bool isReady)
    {
        while (Widgets.Count < rewards.Count)
            Widgets.Add(first.Object.Copy(Object).Get<IconText>()!);

        foreach (var (i, widget) in Widgets.Index())
        {
            widget.Object.SetActive(false);
            widget.PlayAnim(isReady);
            if (rewards.ElementAtOrDefault(i) is { } reward)
                widget.SetIconText(reward.rewardType, reward.icon, reward.rewardAmount, IconSize, true);
        }
    }
}

namespace Nookery.Game;

/// <summary>The card of one day in the calendar.</summary>
public sealed class DailyReward : Component
{
    // The places of one to four icons. More are left to the grid.
    static readonly Vector2[][] Places =
    [
        [new(0, 0)],
        [new(0, 67.5f), new(0, -67.5f)],
        [new(-62, 67.5f), new(62, 67.5f), new(0, -67.5f)],
        [new(-62, 67.5f), new(62, 67.5f), new(-62, -67.5f), new(62, -67.5f)],
    ];

    public Image PopupImage;
    public Text rewardTitles;
    public SceneObject claimedObject;
    public SceneObject activeObject;
    public GridLayout layoutGroup;
    public RewardIcons rewards;

    public void Initialize(DailyRewardData dailyReward, Sprite sprite, bool isClaimed, bool isActive)
    {
        PopupImage.sprite = sprite;
        rewardTitles.SetKey("day", dailyReward.Day);
        activeObject.SetActive(isActive);
        claimedObject.SetActive(isClaimed);
        rewards.Show(dailyReward.RewardData, isActive);
        SetPos(dailyReward.rewards.Length);
    }

    /// <summary>For a template's own control: gives the card its claimed look.</summary>
    public void SetActive()
    {
        activeObject.SetActive(false);
        claimedObject.SetActive(true);
    }

    void SetPos(int count)
    {
        var places = Places.ElementAtOrDefault(count - 1);
        layoutGroup.Enabled = places is null;
        rewards.Object.LocalScale = new(count == 1 ? 1.45f : places is null ? 0.62f : 0.94f);
        foreach (var (widget, place) in rewards.Widgets.Zip(places ?? []))
            widget.Object.Rect!.position = place;
    }
}

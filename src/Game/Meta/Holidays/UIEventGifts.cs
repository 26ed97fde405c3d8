namespace Nookery.Game;

/// <summary>A gift box on a holiday's track, with a bubble that tells what is in it.</summary>
public sealed class UIEventGifts : Component
{
    const float BubbleY = 125;
    const float BubbleSeconds = 0.1f;

    public Image iconImage;

    /// <summary>Shows on a box that has been claimed.</summary>
    public SceneObject outlineImage;

    public Button buttonGift;
    public Text levelCountText;
    public RewardIcons content;
    public CanvasRect infoRewardRect;

    /// <summary>The box for one win, for two, and so on.</summary>
    public Sprite[] sprites = [];

    public bool isShowInfoReward { get; private set; }

    /// <summary>Boosters come first, then coins, then hearts. The box itself is sorted, so it is paid in that order too.</summary>
    public static void SortRewards(RewardData[] rewards) => rewards
        .OrderBy(reward => (reward.rewardType == RES_type.HEART_UNLIMITED, reward.rewardType == RES_type.GOLD, reward.rewardType))
        .ToArray().CopyTo(rewards, 0);

    public void Initialize(int winCount, RewardData[] rewards, bool isClaimed, Action onClick)
    {
        buttonGift.onClick.Add(onClick);
        levelCountText.SetNumber(winCount);
        iconImage.sprite = sprites[Math.Clamp(winCount, 1, sprites.Length) - 1];
        iconImage.UseNativeSize();
        outlineImage.SetActive(isClaimed);

        SortRewards(rewards);
        content.Show(rewards, isReady: false);
        infoRewardRect.Object.LocalScale = Vector3.Zero;
    }

    /// <summary>Asking an open bubble to open closes it.</summary>
    public void ActiveReward(bool isOn)
    {
        isShowInfoReward = isOn && !isShowInfoReward;
        Tween.Kill(this);
        infoRewardRect.ScaleTo(isShowInfoReward ? 1 : 0, BubbleSeconds).WithId(this);
        infoRewardRect.SlideYTo(isShowInfoReward ? BubbleY : 0, BubbleSeconds).WithId(this);
    }
}

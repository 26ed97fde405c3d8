namespace Nookery.Game;

/// <summary>The row of one gift for play time, with the bar that leads to it from the gift before.</summary>
public sealed class OnlineReward : Component
{
    public Image PopupImage;
    public Text rewardTime;
    public Image ribbonImage;
    public SceneObject claimedObject;
    public Image slider;
    public SceneObject sliderObject;
    public SceneObject fx;
    public SceneObject iconDarkObject;

    /// <summary>The gift before its time, when it is ready, and when it has been claimed.</summary>
    public Sprite[] sprites = [];

    /// <summary>The ribbon before the gift's time and from then on.</summary>
    public Sprite[] ribbonSprites = [];

    public RewardIcons rewards;
    public Button claimBtn;
    public Button claimAdsBtn;

    /// <summary>Stands in the place of the buttons until the gift can be claimed.</summary>
    public SceneObject freeObject;

    public ClipPlayer anim;

    OnlineRewardData gift = new();
    bool isWaiting;

    public void SetUp(Action claim, bool isSlider)
    {
        claimBtn.onClick.Add(claim);
        claimAdsBtn.onClick.Add(claim);
        sliderObject.SetActive(isSlider);
    }

    public void Initialize(OnlineRewardData onlineReward, int index, bool isClaimed, bool isActive)
    {
        (gift, isWaiting) = (onlineReward, !isClaimed && !isActive);
        anim.SetFlag("Ready", isActive);
        fx.SetActive(isActive);
        iconDarkObject.SetActive(!isActive);
        slider.fill = isWaiting ? 0 : 1;
        rewardTime.SetAmount(FormattableString.Invariant($"{gift.timeReward}m"));
        PopupImage.sprite = sprites[isClaimed ? 2 : isActive ? 1 : 0];
        ribbonImage.sprite = ribbonSprites[isWaiting ? 0 : 1];
        rewards.Show(gift.RewardData, isActive);

        var isItsTurn = isActive && index < UIOnlineRewardPopup.CurrentGiftOnline;
        claimedObject.SetActive(isClaimed);
        freeObject.SetActive(!isClaimed && !isItsTurn);
        claimBtn.Object.SetActive(isItsTurn && index == 0);
        claimAdsBtn.Object.SetActive(isItsTurn && index > 0);
    }

    /// <summary>Takes the seconds played and those of the gift before. True when the row's own time has just come.</summary>
    public bool UpdateSlider(float played, float timeAgo)
    {
        if (!isWaiting || played >= gift.TimeRewardInSecond)
            return isWaiting;

        slider.fill = played > timeAgo ? (played - timeAgo) / (gift.TimeRewardInSecond - timeAgo) : 0;
        return false;
    }
}

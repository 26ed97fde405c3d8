/*
 * Closes a won room in one of two ways, which Show picks by whether EventManager holds an earned
 * box. Without a box the next button is there at once; with one, the end of the header's animation
 * starts OpenGiftBox, which reveals claimBtn when the opening is done. The next and claim buttons
 * pass through AfterInterstitial, while the ad button waits for a rewarded ad. Both claims meet in
 * ClaimReward(int), which takes the box, presents its rewards and returns to the menu.
 */
namespace Nookery.Game;

/// <summary>Ends a holiday's room that is won: it opens the box that the win has earned, or leads on to the next room or home.</summary>
public sealed class UIWinHolidayEventPopup : PopupUI
{
    const string Placement = "win_popup";

    public Button claimBtn;

    /// <summary>Doubles the box for an ad. It stays hidden.</summary>
    public Button claimAdsBtn;

    public Button nextLevelBtn;
    public SceneObject Box;

    /// <summary>Shows in place of the box when the win has earned none.</summary>
    public SceneObject IP;

    public SceneObject animHeaderReward;
    public CanvasRect boxObj;
    public AnimHander animBox;
    public AnimHander animHeader;
    public SceneObject vfxOpenBox;
    public SceneObject rewardBox;
    public SceneObject posStartFill;
    public Template itemRewardPrf;
    public FadeCanvasGroupAlpha fadeCanvas;

    readonly List<ItemRewardFly> itemRewardFlys = [];
    /// <summary>
    /// Null when there is no next room to go to; NextLevel then leads home to the event.
    /// </summary>
    Action? OnNextLevel;
    /// <summary>
    /// Set by the first tap that leaves and cleared by Show, so further taps cannot start a second
    /// ad or leave twice.
    /// </summary>
    bool isLeaving;

    static EventManager Events => EventManager.Instance;

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(claimBtn, ClaimReward);
        Bind(claimAdsBtn, ClaimRewardAds);
        Bind(nextLevelBtn, NextLevel);
        fadeCanvas.Initialize();
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        (OnNextLevel, isLeaving) = (Events.NextLevelEvent(), false);

        // The box is just looked at here; ClaimReward takes it with TakeEarnedBox.
        var box = Events.EarnedBox;
        IP.SetActive(box is null);
        nextLevelBtn.Object.SetActive(box is null);
        Box.SetActive(box is not null);
        // OpenGiftBox switches the header off, so a later Show has to switch it on again before
        // animating it.
        animHeader.Object.SetActive(true);
        foreach (var part in (SceneObject[])[rewardBox, claimBtn.Object, claimAdsBtn.Object, vfxOpenBox, animHeaderReward])
            part.SetActive(false);

        uiManager.GetScreenActive<UIScreenGameplay>()?.DeactiveFreeze(false);
        animHeader.SetAnim("Active", onComplete: () =>
        {
            animHeader.SetAnim("Idle", loop: true);
            if (box is not null)
                Run(OpenGiftBox(box.rewards));
        });
    }

    public void NextLevel() => AfterInterstitial(() =>
    {
        // The curtain holds the level from here on.
        resume = false;
        (OnNextLevel ?? LevelRestart.GoHomeToEvent)();
        Hide();
    });

    public void ClaimReward() => AfterInterstitial(() => ClaimReward(1));

    public void ClaimRewardAds()
    {
        TapSound.Play();
        PopupAds.ShowRewarded(Placement, () => ClaimReward(2));
    }

    // By then the player may be on the way into another room.
    static void ReopenEvent() => Tween.Delay(0.5f, () =>
    {
        if (GameManager.Instance.levelController is { isLoad: false, currentLevel: null })
            Events.ShowPopupEvent(Events.HolidayEventType, null);
    }).EndsWith(Events.Object);

    void AfterInterstitial(Action leave)
    {
        if (isLeaving)
            return;

        isLeaving = true;
        TapSound.Play();
        PopupAds.ShowInterstitial(Placement, () =>
        {
            // The popup may have been hidden while the ad ran; leaving then would act on a screen
            // that is gone.
            if (isShowing)
                leave();
        });
    }

    void ClaimReward(int multiplier)
    {
        // The rewarded ad calls this directly, without the check in AfterInterstitial, so it is
        // made here as well.
        if (!isShowing)
            return;

        // If no box is left, nothing is presented and ReopenEvent is not passed on, but the way
        // back to the menu still runs. The multiplier also picks the source name: 1 gives
        // event_reward, 2 the one for the ad.
        Events.TakeEarnedBox()?.rewards.Present(multiplier < 2 ? "event_reward" : "watch_ad_x2_event_reward", multiplier, ReopenEvent);
        GameManager.Instance.BackToMenuNoLoading();
        Hide();
    }

    IEnumerator<Wait> OpenGiftBox(RewardData[] rewards)
    {
        animHeaderReward.SetActive(true);
        animHeader.Object.SetActive(false);
        // Rewards of zero or less get no item in the animation.
        foreach (var reward in rewards.Where(reward => reward.rewardAmount > 0))
        {
            itemRewardFlys.Add(itemRewardPrf.Spawn<ItemRewardFly>(rewardBox));
            itemRewardFlys[^1].SetReward(reward.rewardType, reward.rewardAmount, true, 0.5f, false);
        }

        // The claim button waits for the whole opening, so the player cannot leave by it halfway.
        yield return Wait.For(Run(GiftBoxOpening.Steps(boxObj, toY: -150, animBox, vfxOpenBox, rewardBox, itemRewardFlys, posStartFill)));
        claimBtn.Object.SetActive(true);
    }
}

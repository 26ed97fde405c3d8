namespace Nookery.Game;

/// <summary>One mission of the journey, with its prize and the button that claims it.</summary>
public sealed class UIJMission : MissionRow
{
    public Button claimButton;

    /// <summary>Shown once the mission is finished.</summary>
    public SceneObject claimObject;

    public Text prizeText;

    /// <summary>Shown on a finished mission until the ticket is bought.</summary>
    public ClipPlayer? lockObj;

    public void Setup(UIJourneyOfferPopup offerPopup, OfferMissionData missionInfo, OfferMissionConfig missionConfig, int tierIndex)
    {
        ShowProgress(missionInfo, missionConfig, claimObject);
        lockObj?.Object.SetActive(IsCleared && !offerPopup.IsUnlocked());
        if (missionConfig.RewardsOf(offerPopup.Tier) is [var prize, ..])
            prizeText.SetNumber(prize.amount);

        claimButton.onClick.Set(() =>
        {
            if (IsCleared && offerPopup.IsUnlocked())
            {
                offerPopup.ClaimReward(tierIndex, missionInfo);
            }
            else if (IsCleared)
            {
                lockObj?.CrossFade("LockLock", 0.1f);
                UIManager.Instance.NotifyContent("Buy pack to claim reward!");
            }
        });
    }
}

namespace Nookery.Game;

/// <summary>One step in the ladder's popup.</summary>
public sealed class StarStreakReward : Component
{
    public Text txtIdx;

    /// <summary>The rollers that the step takes.</summary>
    public Text txtNeeded;

    public Image fillImg;

    /// <summary>The piece of ladder that leads up to this step.</summary>
    public SceneObject processObj;

    public Image iconCheck;

    /// <summary>The plate of the number: open, and claimed.</summary>
    public Sprite[] iconChecks = [];

    public Image bgImg;

    /// <summary>The background of any step, and of the last.</summary>
    public Sprite[] iconsBG = [];

    public StepPrize reward;
    public SceneObject rewardHolder;
    public SceneObject vfxDone;
    public SceneObject lockObj;
    public SceneObject claimedMark;
    public SceneObject finalMark;
    public Button btn;
    public ClipPlayer animChest;

    UIStarStreakPopup uiStarStreakPopup;

    public int idxReward { get; private set; }

    public InfoRewardData infoRewardData { get; private set; } = new();

    bool IsClaimed => idxReward < DataManager.idxRewardStarStreak;

    bool IsCurrent => idxReward == DataManager.idxRewardStarStreak;

    public void Initialize(UIStarStreakPopup uiStarStreakPopup, InfoRewardData infoRewardData, int idx)
    {
        (this.uiStarStreakPopup, this.infoRewardData, idxReward) = (uiStarStreakPopup, infoRewardData, idx);
        txtIdx.SetNumber(idx);
        txtNeeded.SetNumber(infoRewardData.paintroller);
        btn.onClick.Add(OnClaim);
    }

    public void SetActiveProcess(bool state) => processObj.SetActive(state);

    public void SetUltimate()
    {
        bgImg.sprite = iconsBG[1];
        finalMark.SetActive(true);
    }

    /// <summary>Takes the rollers that the steps below have left over.</summary>
    public void SetInfoReward(int countPaintRoller)
    {
        fillImg.fill = IsClaimed ? 1 : StarStreak.Share(countPaintRoller, infoRewardData.paintroller);
        vfxDone.SetActive(IsCurrent);
        lockObj.SetActive(!IsClaimed && !IsCurrent);
        claimedMark.SetActive(IsClaimed);
        iconCheck.sprite = iconChecks[IsClaimed ? 1 : 0];
        reward.Object.SetActive(!IsClaimed);
        reward.Show(infoRewardData, isFull: !IsClaimed && fillImg.fill >= 1);
    }

    public void OnClaim()
    {
        if (IsClaimed || fillImg.fill < 1)
            AudioManager.Instance.PlayOneShot(IsClaimed || IsCurrent ? "ui_button_tap" : "SFX_Lock_Shake", 1);

        animChest.Play("Click");
        if (!IsClaimed)
            uiStarStreakPopup.ShowTip(this);
    }
}

namespace Nookery.Game;

/// <summary>The home screen's button of the gifts for play time: it shows the time so far, and a mark while a gift is ready.</summary>
public sealed class UIButtonOnlineReward : Component
{
    const int FramesBetweenChecks = 20;

    public Text timerText;
    public SceneObject notify;

    /// <summary>The button's name, which takes the place of the time once the last gift's has passed.</summary>
    public SceneObject title;

    OnlineRewardData[] onlineRewardData = [];
    float maxTime;

    /// <summary>The seconds shown last. At the last gift's time the button rests, until this or the day's time is set back.</summary>
    public int timePlay { get; set; }

    static int Played => (int)DataManager.Instance.GetTimePlay();

    protected override void OnStarted()
    {
        onlineRewardData = DataManager.Instance.onlineRewardSO.GetOnlineRewards();
        maxTime = onlineRewardData[^1].TimeRewardInSecond;
        Refresh();
    }

    protected override void OnFrame()
    {
        if (Time.Frame % FramesBetweenChecks == 0 && (timePlay < maxTime || timePlay == 0 || Played < timePlay))
            Refresh();
    }

    public bool HasReward(float time)
    {
        for (var i = 0; i < onlineRewardData.Length; i++)
        {
            if (time >= onlineRewardData[i].TimeRewardInSecond && !UIOnlineRewardPopup.IsDayClaimed(i))
                return true;
        }

        return false;
    }

    void Refresh()
    {
        timePlay = Played;
        timerText.Object.SetActive(timePlay < maxTime);
        title.SetActive(timePlay >= maxTime);
        timerText.SetMinutesAndSeconds(timePlay / 60 % 60, timePlay % 60);
        notify.SetActive(HasReward(timePlay));
    }
}

namespace Nookery.Game;

/// <summary>The first picture of a run. Its bar fills while the game scene is read behind it.</summary>
public sealed class SplashLoadingCtr : Component
{
    /// <summary>The share of the time in which the bar gets to <see cref="FastShare"/>.</summary>
    const float perStep = 0.75f;

    const float FastShare = 0.9f;
    const float SpeedWhileActivating = 0.75f;
    const int LoadPercent = 20;
    const int ActivatePercent = 85;
    const float LingerSeconds = 0.9f;
    const float FadeSeconds = 0.2f;

    public Image imgFill;
    public Text txtFill;
    public Group group;

    float toTimeWait = AppConfig.FirstWaitSplash;
    float timeRun;
    long tShow;
    bool isRunning;
    bool isLoadNext;
    bool isActivating;
    SceneLoad? asyncLoadNext;

    /// <summary>Kept for remote configuration; the splash looks the same everywhere.</summary>
    public static int CFShowSplashVN => Prefs.GetInt("cf_show_splash_vn");

    /// <summary>The number on show.</summary>
    public int Percent { get; private set; } = -1;

    protected override void OnFrame()
    {
        if (!isRunning)
            return;

        timeRun += Time.Delta * (isActivating ? SpeedWhileActivating : 1);
        var progress = MathF.Min(timeRun / toTimeWait, 1);
        var share = progress <= perStep
            ? FastShare * progress / perStep
            : float.Lerp(FastShare, 1, (progress - perStep) / (1 - perStep));
        var percent = progress == 1 ? 100 : (int)(share * 100);

        // One long frame may pass all three marks, so none of them excludes another.
        if (percent >= LoadPercent && !isLoadNext)
            LoadScene();
        if (percent >= ActivatePercent && asyncLoadNext is not null && !isActivating)
        {
            Log.Info("tesskit: splash loading 1");
            isActivating = true;
            asyncLoadNext.Activate();
        }

        Show(share, asyncLoadNext is null ? percent : Math.Min(percent, 99));
        if (progress == 1)
            RunOut();
    }

    public void showLoading(float time)
    {
        toTimeWait = MathF.Max(time, 1);
        timeRun = 0;
        tShow = GameHelper.CurrentTimeMilisReal();
        isRunning = true;
        Show(0, 0);

        SDKManager.Instance.isAllowShowFirstOpen = false;
        SDKManager.Instance.onChangePlacement("splash");
    }

    /// <summary>The time that has passed still counts.</summary>
    public void updateTimeSplash(int newTime) => toTimeWait = Math.Max(newTime, 1);

    void LoadScene()
    {
        isLoadNext = true;
        asyncLoadNext = SDKManager.Instance.PrepareGameScene();
        if (asyncLoadNext is null)
            return;

        Log.Info("tesskit: splash loading 0");
        asyncLoadNext.Completed += _ => Run(HandOver());
    }

    void RunOut()
    {
        isRunning = false;
        SDKManager.Instance.isAllowShowFirstOpen = true;
        if (asyncLoadNext is not null)
        {
            Log.Info("tesskit: splash loading 2");
            return;
        }

        Object.Destroy();
        SDKManager.Instance.onSplashFinishLoding(true);
    }

    // Real time, because the game may well stop its own clock as it begins.
    IEnumerator<Wait> HandOver()
    {
        Log.Info($"tesskit: splash loading 3={GameHelper.CurrentTimeMilisReal() - tShow}");
        isRunning = false;
        Show(1, 100);
        yield return Wait.Frame;

        // The game begins in this frame, which is a long one and does not count.
        Log.Guard(SDKManager.Instance.onSplashFinishLoding, true);
        yield return Wait.Frame;
        yield return Wait.RealSeconds(LingerSeconds - FadeSeconds);

        group.FadeTo(0, FadeSeconds).InRealTime().Then(Object.Destroy);
    }

    void Show(float share, int percent)
    {
        imgFill.fill = share;
        if (percent != Percent)
            txtFill.text = $"{Percent = percent}%";
    }
}

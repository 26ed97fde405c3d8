namespace Nookery.Game;

// The countdown with its warning, the progress steps, and the drop distance that grows as time runs out.
public partial class Level
{
    const float FreezeTutorialSeconds = 10;

    DropZones dropZones = new("");
    SoundSource? countdownSoundAudioSource;
    bool hasPlayedCountdownSound;

    /// <summary>Raised with the seconds that are added to the level.</summary>
    public event Action<float>? AddTime;

    public event Action<float>? UpdateTime;

    /// <summary>Raised with the share of the steps that is done.</summary>
    public event Action<float>? UpdateProcess;

    /// <summary>Raised with the steps done and their total.</summary>
    public event Action<int, int>? UpdateProcessTxt;

    /// <summary>The last base and the last computed drop distance, for the cheat panel.</summary>
    public static float DefaultMaxSpace { get; private set; }

    public static float CurrentMaxSpace { get; private set; }

    /// <summary>The seconds left; in a VIP room, the seconds played.</summary>
    public float countdown { get; set; }

    public float timeRequire { get; protected set; }
    public bool isFREEZE_TIME { get; protected set; }
    public int idxProcess { get; set; }
    public int maxProcess { get; protected set; }
    public float baseMaxSpace { get; set; }
    public int difficulty { get; protected set; }

    bool IsClockRunning => IsStarted && !GameManager.IsPause && !IsCompleted && !IsPaused;

    bool HasStepsLeft => idxProcess < maxProcess;

    float ProgressShare => maxProcess == 0 ? 0 : (float)idxProcess / maxProcess;

    public void StartTimer() => IsStarted = true;

    public void TriggerAddTime(float seconds)
    {
        AddCountdownTime(seconds);
        AddTime?.Invoke(seconds);
        UpdateTime?.Invoke(countdown);

        if (!hasPlayedCountdownSound)
            return;

        hasPlayedCountdownSound = false;
        SoundWarning(false);
    }

    public virtual void AddCountdownTime(float seconds)
    {
        if (IsVIP)
            return;

        countdown += seconds;
        CurrentHomeDecor?.SetTimeTut(5);
    }

    public void SetFREEZE_TIME(bool isFrozen)
    {
        isFREEZE_TIME = isFrozen;
        FollowWarning();
    }

    /// <summary>Counts one step, also at 0 seconds: bought time may still be on its way to the clock.</summary>
    public void AddProcess()
    {
        idxProcess++;
        OnPlaceItem();
        if (!HasStepsLeft)
        {
            FollowWarning();
            uiGameplay.SetActiveBtn(false, -1);
            levelController.CancelTimeOut();
        }

        TriggerUpdateProcess(ProgressShare);
        TriggerUpdateText();
    }

    public int GetMaxProcess() => maxProcess = phases.Sum(phase => phase.GetMaxProcess());

    public void TriggerUpdateProcess(float share) => UpdateProcess?.Invoke(share);

    public void TriggerUpdateText() => UpdateProcessTxt?.Invoke(idxProcess, maxProcess);

    /// <summary>How far from its slot an item may be dropped right now.</summary>
    public float GetMaxSpace()
    {
        DefaultMaxSpace = baseMaxSpace;
        return CurrentMaxSpace = baseMaxSpace * dropZones.PercentAt((timeRequire - countdown) * 100 / timeRequire) / 100;
    }

    protected virtual void ProcessCountdown()
    {
        if (!IsClockRunning || IsVIP || countdown <= 0 || !HasStepsLeft)
            return;

        TickComboAndIdleness();
        if (isFREEZE_TIME)
            return;

        if (!hasPlayedCountdownSound && countdown <= timeToCountdownSoundOpen)
            StartWarning();

        countdown -= Time.Delta;
        UpdateTime?.Invoke(countdown);
        if (countdown <= 0)
            OnTimeout();
        else if (countdown <= FreezeTutorialSeconds && TutorialCtrl.TutorialFreezeTime < 1 && !TutorialCtrl.IsHandBusy)
            uiGameplay.ShowTutBooster(RES_type.FREEZE_TIME);
    }

    protected virtual void OnTimeout() => levelController.OnTimeOut(currentStar);

    void SetUpClock()
    {
        var tuning = ConfigManager.Instance.GetLevelInfo(currentInfo.id);
        difficulty = tuning?.diff ?? 0;
        baseMaxSpace = tuning?.maxSpace ?? currentInfo.maxSpace;
        dropZones = new(ConfigManager.Instance.GetMaxSpaceConfig(difficulty));

        timeRequire = levelController.GetCountdownTime(currentInfo);
        countdown = IsVIP ? DataManager.Instance.GetTimePlayMapVip(currentInfo.id) : 0;
        TriggerAddTime(timeRequire);
    }

    void StartWarning()
    {
        if (countdownSoundAudioSource is null)
        {
            countdownSoundAudioSource = Object.Add<SoundSource>();
            countdownSoundAudioSource.loop = true;
            UISettingPopup.OnChangeSoundSetting += OnChangeSoundSetting;
        }

        hasPlayedCountdownSound = true;
        OnChangeSoundSetting(AudioManager.IsSoundOn);
        countdownSoundAudioSource.Play(ItemAudioManager.Instance.GetSound("Countdown"));
        uiGameplay.ActiveTimeOutWarning(true);
    }

    /// <summary>A warning that has started is heard and seen exactly while the countdown can move.</summary>
    void FollowWarning()
    {
        if (hasPlayedCountdownSound)
            SoundWarning(!IsPaused && !isFREEZE_TIME && !IsCompleted && HasStepsLeft && countdown > 0);
    }

    void SoundWarning(bool isOn)
    {
        if (isOn)
            countdownSoundAudioSource?.Resume();
        else
            countdownSoundAudioSource?.Pause();

        uiGameplay.ActiveTimeOutWarning(isOn);
    }

    void OnChangeSoundSetting(bool isOn) => countdownSoundAudioSource?.volume = isOn ? 1 : 0;
}

namespace Nookery.Game;

/// <summary>The running level, at the root of every room: its phases, clock, progress and camera stops.</summary>
public partial class Level : Component, IChecked
{
    public const int Flat = 1;
    public const int Solid = 2;

    const int PinchTutorialLevel = 10;
    const string PinchTutorial = "tut_pinch";

    /// <summary>The close view of each camera stop.</summary>
    public List<Bounds> viewDefault = [];

    /// <summary>The wide view of each camera stop.</summary>
    public List<Bounds> viewZoom = [];

    public List<Phase> phases = [];

    /// <summary>From the lifting of the curtain to <see cref="Begin"/>, or to the replay of a finished VIP room.</summary>
    public float delayTimeBegin;

    public float timePerCombo = 4;
    public float timeDelayEnd = 0.5f;

    /// <summary>A solid room that is won turns to show itself from both sides.</summary>
    public bool isRotate = true;

    /// <summary>From <see cref="Begin"/> to the opening zoom-out; below 0 there is none.</summary>
    public float delayCamZoom;

    /// <summary>The seconds that the opening zoom-out takes.</summary>
    public float timeSize = 0.8f;

    /// <summary>Empty picks a tune by chance.</summary>
    public string musicName = "";

    /// <summary>A flat item's scale is divided by this while it is held.</summary>
    public float dragItemSize = 1;

    /// <summary>How high a loose flat item bobs, and how long that takes.</summary>
    public float movePosY = 0.35f, timeMovePos = 2;

    /// <summary>A level for trying things out: the screen is not bound to its phases.</summary>
    public bool isTest;

    /// <summary>The music comes from a <see cref="VIP_BGM"/> on this object.</summary>
    public bool isPlayVipAudio;

    public float timeToCountdownSoundOpen = 10;
    public CamInteract? camInteract;

    bool hasBegun;
    bool isAbandoned;

    public event Action? OnNextPhase;

    /// <summary>Raised during the win, before the celebration.</summary>
    public event Action? OnWin;

    public LevelController levelController { get; protected set; }
    public CamCtrl camCtrl { get; protected set; }
    public UIScreenGameplay uiGameplay { get; protected set; }
    public InfoLevel currentInfo { get; protected set; } = new();

    public int currentIndex { get; protected set; }
    public int camIndex { get; protected set; }

    public bool IsStarted { get; protected set; }
    public bool IsCompleted { get; protected set; }
    public bool IsPaused { get; protected set; }

    public bool IsVIP => currentInfo.IsVIP;
    public bool Is3D => !phases.Exists(static phase => phase is HomeDecorController);

    public Phase? CurrentPhase => currentIndex < phases.Count ? phases[currentIndex] : null;

    public HomeDecorBase? CurrentHomeDecor => CurrentPhase as HomeDecorBase;

    /// <summary>The close view of the camera stop that the level has reached.</summary>
    public Bounds CurrentView => viewDefault[camIndex];

    protected IEnumerable<HomeDecorBase> UnpackPhases => phases.OfType<HomeDecorBase>();

    static bool PlaysOpenings => DataManager.OnOFF_InteractMap > 0;

    static InteractHandler Touches => GameManager.Instance.interactHandler;

    protected override void OnCreated()
    {
        var openings = phases.TakeWhile(phase => phase.phaseType == PhaseType.FistInteractPhase).ToList();
        foreach (var opening in openings)
            opening.Object.SetActive(PlaysOpenings);

        currentIndex = PlaysOpenings ? 0 : openings.Count;
        SetActiveCamInteract(false);
    }

    protected override void OnFrame()
    {
        if (IsVIP)
            ProcessCountUpVip();

        ProcessCountdown();
        if (DataManager.uiIOS > 0)
            HandleHint();
    }

    protected override void OnDestroyed()
    {
        Tween.Kill(this);
        UISettingPopup.OnChangeSoundSetting -= OnChangeSoundSetting;
    }

    public IEnumerable<string> Check()
    {
        if (phases.Count == 0)
            yield return "a level needs at least one phase";

        if (viewDefault.Count == 0 || viewDefault.Count != viewZoom.Count)
            yield return "a level needs at least one camera stop, with a box in both viewDefault and viewZoom for each";

        foreach (var unmet in this is IRoomScript script ? Needs.UnmetOf(script) : [])
            yield return unmet;
    }

    /// <summary>Prepares the level behind the curtain.</summary>
    public virtual void Initialize(LevelController controller, UIScreenGameplay screen, LevelItemsInfo? itemsInfo, InfoLevel info)
    {
        (levelController, uiGameplay, currentInfo, camCtrl) = (controller, screen, info, GameManager.Instance.camCtrl);

        // A room whose close view shows all of it has nothing to zoom.
        if (viewDefault.SequenceEqual(viewZoom))
            uiGameplay.btnZoom.Object.SetActive(false);

        isPreview = IsVIP && DataManager.Instance.CheckDoneMapVip(info.id);
        if (isPreview)
        {
            ShowPreview();
            return;
        }

        AdsHelper.Instance.loadGift4ThisTurn("in_game", 99, null);
        IsPaused = true;
        camCtrl.DisableInteract();
        JumpToStop(0, isClose: true);

        if (!IsVIP && RankingManager.Instance.IsActiveAndEnable() && !IsProgressLevel)
            ShowEmptyCupCounter();

        SetUpClock();
        if (Is3D)
            MakeBaseObj();

        LoadDataMapVip();
        SetUpPhases(itemsInfo);
        CountRestoredItems();
        GetMaxProcess();
        TriggerUpdateProcess(ProgressShare);
        SetUpCamInteract();
    }

    /// <summary>Starts play once the curtain has lifted. The clock still waits for the first item.</summary>
    public virtual void Begin()
    {
        if (isPreview)
            return;

        hasBegun = true;
        IsPaused = isFREEZE_TIME = false;
        GetAllItemMap();
        Touches.Activate();
        if (GameManager.modeGame == ModeGame.Normal)
            GiftUser();

        if (DataManager.curLevel > 1)
            OpenView();

        if (IsVIP)
            LogTracker.requireTime = 0;

        // A room that was left during its ending has no last step to put the buttons away.
        if (IsVIP && !HasStepsLeft)
            uiGameplay.SetActiveBtn(false, -1);

        LogTracker.LevelPlay(levelController.playType);
        RunPhase();

        // A popup may have opened behind the curtain, or while the room still waited to begin.
        // It could not know that the room would run.
        if (UIManager.Instance.HasPopupShowing())
        {
            Pause();
            RoomHold.ResumeAfterPopups();
        }
    }

    /// <summary>The room stands still, so that nothing is missed or won behind a popup. One whose phases are all done lives on.</summary>
    public virtual void Pause()
    {
        IsPaused = true;
        Hold(hasBegun && CurrentPhase is not null);
        FollowWarning();
        Touches.Deactivate();
    }

    public virtual void Resume()
    {
        IsPaused = false;

        // A lost room does not stir again while it makes way for the next.
        Hold(Object.IsHeld && IsCompleted);
        FollowWarning();
        Touches.Activate();
    }

    /// <summary>Another player has been restored: until it is unloaded the level saves nothing, and is not won.</summary>
    public void Abandon()
    {
        isAbandoned = true;
        StopRoutines();
    }

    public virtual void ResetInteractHandler() => Touches.RestoreCurrentInteract();

    /// <summary><see cref="Flat"/> or <see cref="Solid"/>, as <see cref="CamCtrl.ChangeMode"/> takes it.</summary>
    public int GetLevelType() => Is3D ? Solid : Flat;

    public Item? GetNearestItem(Vector3 position) => (CurrentHomeDecor as HomeDecorController)?.GetNearestItem(position);

    public Item3D? GetNearestItem3D() => (CurrentHomeDecor as HomeDecor3DPhase)?.GetNearestItem();

    public void PlayBGM()
    {
        if (isPlayVipAudio)
        {
            Get<VIP_BGM>()?.PlayBGM();
            return;
        }

        AudioManager.Instance.StopAllMusic();
        if (musicName.Length > 0)
            AudioManager.Instance.PlayMusic(musicName, LevelController.MusicVolume, true);
        else
            levelController.PlayRandomMusicBackground();
    }

    /// <summary>Ends what the level, its camera and its controller still have under way.</summary>
    public void KillTween()
    {
        Tween.Kill(this);
        camCtrl.OrNull()?.KillTweens();
        levelController.OrNull()?.KillTweens();
    }

    void Hold(bool isHeld)
    {
        if (Object.IsHeld == isHeld)
            return;

        Object.IsHeld = isHeld;
        if (isHeld)
            GameManager.Instance.Pause();
        else
            GameManager.Instance.Resume();
    }

    void SetUpPhases(LevelItemsInfo? itemsInfo)
    {
        var unpacked = 0;
        foreach (var phase in phases)
        {
            if (phase is HomeDecorBase home)
            {
                home.maxSpace = baseMaxSpace;
                if (itemsInfo?.items.ElementAtOrDefault(unpacked++) is { } configured)
                    home.InitItem(configured);
            }

            if (phase.phaseType == PhaseType.FistInteractPhase && !PlaysOpenings)
                continue;

            phase.SetUp(this, uiGameplay);
            if (phase is HomeDecor3DPhase solid && baseObj is not null)
                solid.SetBaseObject(baseObj);
        }
    }

    void SetUpCamInteract()
    {
        camInteract ??= Object.GetOrAdd<CamInteract>();
        camInteract.Initialize(this, Is3D);
        camInteract.SetActive(true);
    }

    void OpenView()
    {
        if (delayCamZoom < 0)
        {
            AllowTurning();
            camCtrl.EnableInteract();
            return;
        }

        Tween.Delay(delayCamZoom, () =>
        {
            // A restored room may have gone straight into its ending.
            if (camCtrl.IsLimitOff)
                return;

            camCtrl.ZoomInOut(false, timeSize, Ease.OutQuad, AllowTurning);
            camCtrl.EnableInteract();
            if (DataManager.curLevel >= PinchTutorialLevel && !TutorialCtrl.IsCompletedTutorial(PinchTutorial))
            {
                UIManager.Instance.tutorialCtrl.StartPinch();
                TutorialCtrl.CompleteTutorial(PinchTutorial);
            }
        }).WithId(this);
    }

    /// <summary>On the level that unlocks a booster, offers some for free until the offer has been seen once.</summary>
    public void GiftUser()
    {
        var (config, level) = (ConfigManager.Instance, DataManager.curLevel);
        if (TutorialCtrl.TutorialZoomCam < 1 && DataManager.tutZoom == level)
            return;

        if (level == config.GetLevelUnlockHint() && DataManager.giftHint < 1)
            Offer(RES_type.HINT, config.GetCountHintFree(), static () => DataManager.giftHint = 1);
        else if (level == config.GetLevelUnlockFreeze() && DataManager.giftFreezeTime < 1)
            Offer(RES_type.FREEZE_TIME, config.GetCountFrozenFree(), static () => DataManager.giftFreezeTime = 1);
        else if (level == config.GetLevelUnlockCompass() && DataManager.giftCompass < 1)
            Offer(RES_type.COMPASS, config.GetCountCompassFree(), static () => DataManager.giftCompass = 1);

        void Offer(RES_type booster, int count, Action markSeen) => UIManager.Instance.ShowPopup<UIUnlockBooster>(markSeen)
            .SetUpInfo(uiGameplay, DataManager.Instance.GetInfoResource(booster), count);
    }
}

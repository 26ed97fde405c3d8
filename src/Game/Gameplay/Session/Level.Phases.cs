namespace Nookery.Game;

// From one phase and camera stop to the next, and on to the win or the loss.
public partial class Level
{
    /// <summary>From the win to its popup, beside <see cref="timeDelayEnd"/>, in a room that does not spin.</summary>
    public const float CelebrationSeconds = 3;

    const float SecondsBetweenStops = 1.5f;

    bool isWinRecorded;

    /// <summary>The middle of each camera stop of a solid room, turning with it.</summary>
    List<SceneObject> stopMarks = [];

    /// <summary>What turns in a solid room; a flat one has none.</summary>
    public SceneObject? baseObj { get; private set; }

    bool SpinsWhenWon => baseObj is not null && isRotate;

    public void RunPhase()
    {
        var index = currentIndex;
        var phase = phases[index];
        phase.Begin();

        // A restored phase may have ended inside its Begin, and the screen is then bound to a later one.
        if (isTest || index != currentIndex || phase is not HomeDecorBase home)
            return;

        uiGameplay.SetUp(home);
        home.OnItemPlacedEvent += OnPlaceItem;
    }

    public void OnPhaseDone()
    {
        if (isAbandoned)
            return;

        CurrentHomeDecor?.OnItemPlacedEvent -= OnPlaceItem;
        currentIndex++;
        if (IsVIP)
            DataManager.Instance.SetHomePhaseVipDone(currentInfo.id, currentIndex);

        // Nothing can be lost after the last step. A VIP room is saved item by item, and opens again at its ending.
        if (!IsVIP && !HasStepsLeft)
            RecordWin();

        if (currentIndex < phases.Count)
        {
            if (CurrentHomeDecor is not null && !phases[currentIndex - 1].KeepsView)
            {
                AdvanceCamera();
                LowerFinishedPhases();
            }

            RunPhase();
        }
        else if (IsVIP && DataManager.Instance.GetRateStarMapVip(currentInfo.id) < 1)
        {
            UIManager.Instance.ShowPopup<UIRateMapVipPopup>(() => this.OrNull()?.NotifyWin()).SetIdMapVip(currentInfo.id);
        }
        else
        {
            NotifyWin();
        }

        OnNextPhase?.Invoke();
    }

    /// <summary>For level scripts: goes to the next camera stop, if there is one, without zooming.</summary>
    public void ForceNextCamPos()
    {
        if (camIndex + 1 >= viewZoom.Count)
            return;

        camIndex++;
        UpdateBaseObj();
        LimitTo(camIndex);
        camCtrl.MoveCamera(viewZoom[camIndex].Center, 0.8f);
    }

    /// <summary>Lets a solid room's background turn with its base.</summary>
    public void SetBG(SceneObject background) => background.SetParent(baseObj ?? Object);

    /// <summary>Switches panning and turning. The end of a level keeps them off: the camera and the room then move by themselves.</summary>
    public void SetActiveCamInteract(bool isActive) => camInteract?.SetActive(isActive && !IsCompleted);

    public virtual void TryToFinish() => IsCompleted = true;

    public virtual void NotifyWin()
    {
        if (IsCompleted || isAbandoned)
            return;

        if (isPreview)
        {
            uiGameplay.SetActiveBtnReplay(true);
            return;
        }

        RecordWin();
        camCtrl.DisableInteract();
        OnWin?.Invoke();
        ShowCups();

        LogTracker.LogResEarn("reward", "win_level", [new DataResource(RES_type.STAR, currentStar)]);
        Complete(isWon: true);
        foreach (var phase in UnpackPhases)
            phase.OnLevelDone();

        Run(DelayNotifyWin());
    }

    /// <summary>The player has given up at the time-out.</summary>
    public virtual void NotifyLose()
    {
        if (IsCompleted || countdown > 0 || !HasStepsLeft)
            return;

        Complete(isWon: false);
        camCtrl.DisableInteract();
        levelController.OnLevelLose();
    }

    void Complete(bool isWon)
    {
        IsCompleted = true;
        SetActiveCamInteract(false);
        FollowWarning();

        var percent = maxProcess == 0 ? 0 : idxProcess * 100 / maxProcess;
        LogTracker.LevelEnd(isWon, percent, levelController.useBoosterName, levelController.useBoosterQuantity, isWon ? "Win" : "lose");
    }

    void RecordWin()
    {
        if (isWinRecorded)
            return;

        isWinRecorded = true;
        if (IsVIP)
        {
            DataManager.Instance.SetMapVIpDone(currentInfo.id);
        }
        else if (currentInfo.levelType == LevelType.Normal)
        {
            DataManager.IncreaseHeart(1);
            DataManager.Instance.FinishLevel(currentInfo.id);
            OfferMissionManager.Current?.OnLevelWin();
        }

        // The celebration is long, and the window may be closed during it.
        if (currentInfo.levelType != LevelType.Event)
        {
            UIWinPopup.PromiseBonus(currentInfo);
            levelController.SettleWin();
        }
        else
        {
            EventManager.Instance.SettleWin();
        }

        PayStars();
        LocalSaveManager.Instance.SaveData();
    }

    void PayStars()
    {
        if (CollectsStars)
            DataManager.AddStar(currentStar, "");

        if (RankingManager.Instance.IsActiveAndEnable())
            RankingManager.Instance.AddPoint(currentStar);
    }

    void ShowCups()
    {
        if (!RankingManager.Instance.IsActiveAndEnable())
            return;

        var holder = uiGameplay.cupHolder;
        holder.position = holder.position with { X = UIScreenGameplay.CupHolderOut };
        holder.SlideXTo(UIScreenGameplay.CupHolderIn, 0.2f).WithId(this);
        Tween.Number(0, currentStar, 1, cups => uiGameplay.cupText.text = $"+{(int)cups}").After(0.2f).WithId(this);
    }

    void ShowEmptyCupCounter()
    {
        uiGameplay.cupText.text = "0";
        uiGameplay.cupHolder.position = uiGameplay.cupHolder.position with { X = UIScreenGameplay.CupHolderIn };
    }

    IEnumerator<Wait> DelayNotifyWin()
    {
        if (SpinsWhenWon)
            baseObj!.RotateLocalTo(Quaternion.Identity, 0.8f).Eased(Ease.InOutSine).WithId(this).Then(camInteract!.AnimEndGame);

        LimitTo(viewZoom.Count - 1);
        camCtrl.ZoomInOut(false, 1, Ease.OutQuad);
        camCtrl.MoveCamera(viewZoom[^1].Center, 1);
        uiGameplay.FireWork();
        uiGameplay.SetActiveIgnoreBtn(true);
        yield return Wait.Seconds(timeDelayEnd + (SpinsWhenWon ? 7 : CelebrationSeconds));

        if (currentInfo.levelType == LevelType.Event)
            levelController.OnLevelEventWin();
        else
            levelController.OnLevelWin();

        uiGameplay.SetActiveIgnoreBtn(false);
    }

    /// <summary>Pushes the flat phases that are done back in drawing order, so that the next one's items cover theirs.</summary>
    void LowerFinishedPhases()
    {
        var finished = phases.Take(currentIndex).OfType<HomeDecorController>().ToList();
        var topOrder = finished.LastOrDefault()?.MaxId() ?? 0;
        foreach (var phase in finished)
            phase.ChangeOrder(topOrder + 1);
    }

    void AdvanceCamera()
    {
        if (++camIndex >= viewZoom.Count)
        {
            camIndex = 0;
            return;
        }

        // A restored room passes its finished phases at once, and only the last stop that it reaches is worth the way.
        var savedIndex = IsVIP ? DataManager.Instance.GetIdxPhaseVip(currentInfo.id) : 0;
        if (phases.Take(savedIndex + 1).Skip(currentIndex + 1).Any(static phase => phase is HomeDecorBase))
            return;

        UpdateBaseObj();
        LimitTo(camIndex);
        camCtrl.MoveCamera(viewZoom[camIndex].Center, SecondsBetweenStops);
        camCtrl.ZoomInOut(false, SecondsBetweenStops, Ease.Linear, AllowTurning);
    }

    void MakeBaseObj()
    {
        baseObj = new("BaseObject", Object) { LocalPosition = viewZoom[0].Center };
        stopMarks = viewZoom.ConvertAll(view => new SceneObject("stop", baseObj) { Position = view.Center });
    }

    /// <summary>Moves the current stop of a solid room to where turning has carried it, and lets the room turn about that.</summary>
    void UpdateBaseObj()
    {
        if (baseObj is null)
            return;

        var middle = stopMarks[camIndex].Position;
        viewDefault[camIndex] = CurrentView with { Center = CurrentView.Center + middle - viewZoom[camIndex].Center };
        viewZoom[camIndex] = viewZoom[camIndex] with { Center = middle };

        var children = baseObj.Children.ToList();
        children.ForEach(child => child.SetParent(Object));
        baseObj.Position = middle;
        children.ForEach(child => child.SetParent(baseObj));
    }

    void JumpToStop(int stop, bool isClose)
    {
        LimitTo(stop);
        camCtrl.ZoomInOut(isClose, 0, Ease.Linear);
        camCtrl.MoveCamera((isClose ? viewDefault : viewZoom)[stop].Center, 0);
    }

    void LimitTo(int stop) => camCtrl.SetLimitBounds(viewDefault[stop], viewZoom[stop]);

    // A zoom may end while the player already holds an item, and the room must not follow that finger.
    void AllowTurning() => SetActiveCamInteract(Touches.interactionType == InteractionType.None);
}

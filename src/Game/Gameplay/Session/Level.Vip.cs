namespace Nookery.Game;

// A VIP room: it counts its time upwards, saves each placement, and once finished only replays its furnishing.
public partial class Level
{
    const float SecondsBeforeReplayButton = 5;

    List<string> idItemDoneMapVip = [];

    /// <summary>How far the next replayed phase is drawn above those before it.</summary>
    int count;

    /// <summary>The room is finished and only looked at: nothing is saved.</summary>
    public bool isPreview { get; private set; }

    /// <summary>True in a VIP room's first second, so that the items that are put back make no noise.</summary>
    public bool IsStartMapVip { get; private set; }

    public void SaveLevel()
    {
        if (IsVIP && !isPreview && !isAbandoned)
            DataManager.Instance.SaveLevel(currentInfo.id, [.. idItemDoneMapVip], countdown);
    }

    /// <summary>Before a restart, so that unloading this level does not save its progress again.</summary>
    public void ClearLevelVip()
    {
        idItemDoneMapVip.Clear();
        countdown = 0;
    }

    /// <summary>Moves the replay of a finished room on to its next unpack phase.</summary>
    public void OnHomePhaseReplayDone() => ReplayNextPhase(playsTasks: true);

    protected virtual void ProcessCountUpVip()
    {
        if (!IsClockRunning)
            return;

        TickComboAndIdleness();

        // The ending is watched, not played.
        if (!HasStepsLeft)
            return;

        countdown += Time.Delta;
        UpdateTime?.Invoke(countdown);
    }

    void SavePlacement(string name)
    {
        if (!IsVIP || idItemDoneMapVip.Contains(name))
            return;

        idItemDoneMapVip.Add(name);
        SaveLevel();

        // Only to the disk: the cloud follows when the room is left.
        DataManager.Instance.SaveData();
    }

    void LoadDataMapVip()
    {
        if (!IsVIP)
            return;

        IsStartMapVip = true;
        idItemDoneMapVip = [.. DataManager.Instance.GetItemDoneMapVip(currentInfo.id)];
        foreach (var phase in phases)
            phase.LoadData([.. idItemDoneMapVip]);

        Tween.Delay(1, () => IsStartMapVip = false).WithId(this);
    }

    /// <summary>The record may name items that the room no longer has, or that the configuration leaves out.</summary>
    void CountRestoredItems()
    {
        idItemDoneMapVip = [.. idItemDoneMapVip.Intersect(phases.SelectMany(static phase => phase.DoneSteps))];
        idxProcess = idItemDoneMapVip.Count;
    }

    void ShowPreview()
    {
        if (Is3D)
            MakeReplayTurnable();

        camCtrl.EnableInteract();
        JumpToStop(viewZoom.Count - 1, isClose: false);
        uiGameplay.SetActiveBtn(false, 0);
        Run(RePlayAnim());
        Tween.Delay(delayTimeBegin + SecondsBeforeReplayButton, () => uiGameplay.SetActiveBtnReplay(true)).WithId(this);
    }

    void MakeReplayTurnable()
    {
        MakeBaseObj();
        foreach (var phase in phases.OfType<HomeDecor3DPhase>())
        {
            phase.SetBaseObject(baseObj!);
            phase.items.ForEach(item => item.Object.SetParent(baseObj));
        }

        camIndex = viewZoom.Count - 1;
        UpdateBaseObj();
        SetUpCamInteract();
    }

    IEnumerator<Wait> RePlayAnim()
    {
        foreach (var phase in UnpackPhases)
            phase.InitReplay(false);

        // The replay is what the player came for, so it waits until the curtain no longer hides it.
        yield return Wait.Until(() => levelController.HasCurtainLifted);
        yield return Wait.Seconds(delayTimeBegin);

        currentIndex = 0;
        ReplayNextPhase(playsTasks: false);
    }

    void ReplayNextPhase(bool playsTasks)
    {
        while (currentIndex < phases.Count)
        {
            var phase = phases[currentIndex++];
            if (phase is HomeDecorBase home)
            {
                home.Object.SetActive(true);
                count += home.OnReplayVip(this, count);
                return;
            }

            var hasReplayed = playsTasks && phase.VIPMapReplay();
            phase.Object.SetActive(false);
            if (hasReplayed)
                return;
        }
    }
}

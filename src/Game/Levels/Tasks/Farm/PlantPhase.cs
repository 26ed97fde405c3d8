namespace Nookery.Game;

/// <summary>The farm: each of four fields is planted with items, then watered, then fertilised, while a car passes now and then.</summary>
public sealed class PlantPhase : Phase, IGuided
{
    const int FieldCount = 4, StepsOfField = 2;
    const string CarPasses = "all2";

    /// <summary>Where a tool is let go near several, the first one gets it.</summary>
    public List<FarmField> farmFields = [];

    public Fertilizer fertilizer;
    public WaterBucket waterBucket;
    public Skeleton carAnim;
    public int delayPlayAnimCar = 10;

    bool wasGrown;
    bool isOpenPhase;
    float timeToPlay;

    public TaskMove? NextMove => waterBucket.NextMove ?? fertilizer.NextMove;

    /// <summary>A finished room replays its planting without ever setting the phase up.</summary>
    public bool IsPreview => Object.GetInParents<Level>() is { isPreview: true };

    protected override void OnCreated()
    {
        carAnim.Object.SetActive(false);
        carAnim.Completed += _ => carAnim.Object.SetActive(false);
    }

    protected override void OnFixedStep()
    {
        if ((timeToPlay += Time.FixedDelta) <= delayPlayAnimCar)
            return;

        timeToPlay = 0;
        carAnim.ClearTracks();
        carAnim.Show(CarPasses);
    }

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);

        // A room that was left during its ending need not be grown again.
        wasGrown = level.IsVIP && DataManager.Instance.GetIdxPhaseVip(level.currentInfo.id) > level.phases.IndexOf(this);
    }

    public override void Begin()
    {
        base.Begin();
        if (wasGrown)
            farmFields.ForEach(static field => field.ShowGrown());

        if (CheckWin())
            OnWin();
        else
            isOpenPhase = true;
    }

    public override int GetMaxProcess() => FieldCount * StepsOfField;

    public override bool VIPMapReplay()
    {
        farmFields.ForEach(static field => field.VIPMapReplayAnim());
        return true;
    }

    public override void Declare(Needs needs)
    {
        needs.Exactly(FieldCount, farmFields);
        needs.Figure(carAnim).Clips(CarPasses);
    }

    public bool CheckWin() => farmFields.TrueForAll(static field => field.currentState == FarmField.FarmState.Done);

    public void OnDoneField()
    {
        if (isOpenPhase && CheckWin())
            this.Later(2, OnWin);
    }

    public void AddProgress() => level.AddProcess();
}

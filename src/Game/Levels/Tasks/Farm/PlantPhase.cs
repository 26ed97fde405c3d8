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

    bool isOpenPhase;
    float timeToPlay;

    public TaskMove? NextMove => waterBucket.NextMove ?? fertilizer.NextMove;

    public override IEnumerable<string> DoneSteps => farmFields.SelectMany(static each => each.DoneSteps);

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

    public override void LoadData(List<string> itemDones) => farmFields.ForEach(field => field.LoadData(itemDones));

    public override void Begin()
    {
        base.Begin();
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

    /// <summary>Counts a field's step, and saves it under its name.</summary>
    public void AddProgress(string step)
    {
        level.AddProcess();
        level.SetStatusItem(step, Level.StatusPlaced);
    }
}

namespace Nookery.Game;

/// <summary>One field of a farm: its trees, and the marks that ask for water and for fertiliser.</summary>
public sealed class FarmField : Component, IRoomScript
{
    public SpriteRenderer blobSprite;
    public SpriteRenderer fertilizerSprite;
    public PlantPhase plantPhase;

    /// <summary>The number in the names of its trees' clips.</summary>
    public int id;

    public List<FarmTree> farmTrees = [];

    /// <summary>How near to a mark its tool must be let go.</summary>
    public float reach = 3;

    int treeActived;

    /// <summary>Being planted; waiting for water; waiting for fertiliser; grown.</summary>
    public enum FarmState { Inactive, Clove, Small, Done }

    public FarmState currentState { get; private set; }

    /// <summary>Of its two steps, those that are done, by the names under which the room saves them.</summary>
    public IEnumerable<string> DoneSteps => currentState switch
    {
        FarmState.Done => [Watered, Grown],
        FarmState.Small => [Watered],
        _ => [],
    };

    string Watered => $"{Name}-watered";

    string Grown => $"{Name}-grown";

    protected override void OnCreated() => blobSprite.color = fertilizerSprite.color = Color.White.WithAlpha(0);

    public void Declare(Needs needs)
    {
        needs.AtLeast(1, farmTrees);
        needs.Reaction(PlaceTree, farmTrees.Count);
        farmTrees.ForEach(tree => needs.Figure(tree.skeletonAnimation).Clips(FarmTree.ClipsOf(id)));
    }

    /// <summary>Bound to the placing of each of its trees.</summary>
    public void PlaceTree()
    {
        if (currentState == FarmState.Inactive && ++treeActived == farmTrees.Count && !plantPhase.IsPreview)
            GoCloveState();
    }

    public bool IsWaterBucketOnSize() => currentState == FarmState.Clove && IsNear(plantPhase.waterBucket, blobSprite);

    public bool IsFertilizerOnSize() => currentState == FarmState.Small && IsNear(plantPhase.fertilizer, fertilizerSprite);

    public void Watering()
    {
        blobSprite.Object.SetActive(false);
        farmTrees.ForEach(tree => tree.WateringAnim(id));
        this.Later(1, GoSmallState);
    }

    public void Fertilizing()
    {
        fertilizerSprite.Object.SetActive(false);
        farmTrees.ForEach(tree => tree.FertilizingAnim(id));
        this.Later(1, GoDoneState);
    }

    public void VIPMapReplayAnim() => farmTrees.ForEach(tree => tree.ReplayAnim(id));

    /// <summary>For a reopened room: as far on as it was left.</summary>
    public void LoadData(List<string> steps)
    {
        if (!steps.Contains(Watered))
            return;

        blobSprite.Object.SetActive(false);
        if (steps.Contains(Grown))
        {
            currentState = FarmState.Done;
            farmTrees.ForEach(tree => tree.FertilizingAnim(id));
        }
        else
        {
            farmTrees.ForEach(tree => tree.WateringAnim(id));
            WaitForFertilizer(markAfter: 1);
        }
    }

    bool IsNear(Component tool, Component mark) => Vector2.Distance(tool.Object.Position.XY(), mark.Object.Position.XY()) < reach;

    void GoCloveState()
    {
        currentState = FarmState.Clove;
        this.Later(1, () => blobSprite.FadeTo(1, seconds: 1));
        plantPhase.waterBucket.ActiveDrag();
    }

    void GoSmallState()
    {
        WaitForFertilizer(markAfter: 4);
        plantPhase.AddProgress(Watered);
    }

    void WaitForFertilizer(float markAfter)
    {
        currentState = FarmState.Small;
        this.Later(0.5f, plantPhase.fertilizer.ActiveDrag);
        this.Later(markAfter, () => fertilizerSprite.FadeTo(1, seconds: 1));
    }

    void GoDoneState()
    {
        currentState = FarmState.Done;
        plantPhase.OnDoneField();
        plantPhase.AddProgress(Grown);
    }
}

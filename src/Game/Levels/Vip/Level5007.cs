namespace Nookery.Game;

/// <summary>The sea floor: an octopus plays among the things, and the last step is to bring the pearl to the mermaid.</summary>
public sealed class Level5007 : VipEnding
{
    static readonly Role octopus = Role.Loops(25, 1);

    public SpriteRenderer octopusSprite;
    public List<Placement> octopusPlacement = [];
    public Skeleton octopusAnim;

    /// <summary>Its play with the whole group, and its waiting.</summary>
    public List<string> octopusName = [];

    /// <summary>The two events of its play at which it passes behind something, or comes out again.</summary>
    public List<string> octopusEven = [];

    /// <summary>The order after the first event's first time or the second's second, the second's first, and the first's second.</summary>
    public List<int> octopusLayer = [];

    public float maxSpace = 0.8f;
    public SceneObject mermaid;
    public Pearl pearl;

    bool isInOctopus;
    bool isOutOctopus;

    protected override int EndingNames => 2;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Reaction(RunAnimOctopus).ByGroup(octopusPlacement, octopus);
        needs.Exactly(3, octopusLayer);
        needs.Exactly(2, octopusEven);
        needs.Value(pearl.Get<FlatCollider>());
        needs.Figure(animEnding).Clips(animEnding?.clip);

        var figure = needs.Figure(octopusAnim).Clips(2, octopusName);
        octopusEven.ForEach(name => figure.Event(octopusName.FirstOrDefault(), name));
    }

    public override int GetMaxProcess() => 1;

    public void RunAnimOctopus(Item item)
    {
        var isComplete = octopusPlacement.AreDone();
        if (!isComplete && item.id != octopus.Id)
            return;

        new Act(octopusAnim, octopusName).Loop(isComplete ? 0 : octopus.Clip, octopus.Order);
        octopusSprite.Enabled = false;
        if (isComplete)
            octopusAnim.Listen(HandleEvent);
    }

    protected override void BeginEnding()
    {
        pearl.isDrag = true;
        pearl.OnDrop += DropPearl;
        SetAnimEnding(animNameEnding[1], 0, loop: true);
    }

    protected override void Show() => this.Later(0.2f, () =>
    {
        SetAnimEnding(animNameEnding[0], 0, loop: true);
        OwnSound?.PlaySound();
    });

    protected override void ShowOutcome() => pearl.Object.Position = mermaid.Position;

    void DropPearl()
    {
        var isAccepted = Vector3.Distance(pearl.Object.Position, mermaid.Position) <= maxSpace;
        pearl.isDrag = !isAccepted;

        Tween.Kill(this);
        pearl.Object.MoveTo(isAccepted ? mermaid.Position : pearl.originPosition, 0.15f).WithId(this).Then(() =>
        {
            pearl.ResetDrag();
            if (!isAccepted)
                return;

            // Her waiting loop shows the way of the pearl, which must not go on while the camera closes in.
            animEnding!.Loop(animEnding.clip);
            level.AddProcess();
            base.BeginEnding();
        });
    }

    void HandleEvent(Playback entry, string name)
    {
        if (name == octopusEven[0])
            (octopusAnim.sortingOrder, isInOctopus) = (octopusLayer[isInOctopus ? 2 : 0], !isInOctopus);
        else if (name == octopusEven[1])
            (octopusAnim.sortingOrder, isOutOctopus) = (octopusLayer[isOutOctopus ? 0 : 1], !isOutOctopus);
    }
}

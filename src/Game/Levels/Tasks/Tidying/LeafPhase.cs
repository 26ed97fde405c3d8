/*
 * Spawns a leaf at each place and ties them to the broom, which reports back through CheckWin.
 * When the last leaf has been swept, StartEnding runs the ending of the base, which calls
 * PutToolAway and later OnWin.
 */
namespace Nookery.Game;

/// <summary>The player sweeps fallen leaves off the ground with a broom.</summary>
public sealed class LeafPhase : GroundPhase, IGuided
{
    public Template itemLeafPrf;

    /// <summary>One leaf lies at each.</summary>
    public List<SceneObject> posLeaf = [];

    public Broom broom;
    public SceneObject? effFlower;

    bool win;

    public List<ItemLeaf> itemLeafs { get; } = [];

    /// <summary>
    /// None while the leaves are still fading in, since they cannot be swept yet.
    /// </summary>
    public TaskMove? NextMove => itemLeafs.Find(static leaf => leaf.CanBeSwept) is { } lying
        ? new(broom.Object.Position, lying.Object.Position)
        : null;

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        broom.Initialize(this);
        itemLeafs.AddRange(posLeaf.Select(itemLeafPrf.Spawn<ItemLeaf>));
        itemLeafs.ForEach(static leaf => leaf.Initialize());
    }

    public override void OnWin()
    {
        base.OnWin();
        effFlower?.SetActive(true);
    }

    public override void Declare(Needs needs) => needs.AtLeast(1, posLeaf);

    public void ActiveColliderLeaf(bool isActive) => itemLeafs.ForEach(leaf => leaf.ActiveCollider(isActive));

    public void CheckWin()
    {
        // A leaf stops being active when it is swept, so the last may still be flying here. The
        // flag keeps further calls from starting a second ending.
        if (win || itemLeafs.Exists(static leaf => leaf.active))
            return;

        win = true;
        StartEnding();
    }

    protected override IEnumerable<Wait> PutToolAway()
    {
        broom.Object.SetActive(false);
        return [];
    }
}

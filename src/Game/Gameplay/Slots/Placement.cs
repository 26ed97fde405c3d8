namespace Nookery.Game;

/// <summary>A slot in a flat room.</summary>
public class Placement : PlacementBase
{
    const int FirstPersonalisedLevel = 4;

    /// <summary>The sorting order of what is in it.</summary>
    public int layerID;

    /// <summary>Its authored ghost is the only clue to it, and so shows to every player.</summary>
    public bool keepsHint;

    static bool IsPersonalised =>
        PersonalizeSystem.flagEnable == 1 && DataManager.curLevel >= FirstPersonalisedLevel &&
        PersonalizeSystem.Current?.personalizeSystem.levelEnablePersonalize >= 1;

    public override void SpawnHintObj(ItemBase item, bool state)
    {
        base.SpawnHintObj(item, state);
        foreach (var next in placements)
            next.canOpenHint = true;
    }

    // Where the ghosts are chosen for the player, an authored one stays hidden.
    protected override void InitHint()
    {
        if (IsPersonalised && !keepsHint)
            return;

        base.InitHint();
        canOpenHint = canOpen;
    }

    protected override Renderer AddLikeness(SceneObject ghost, ItemBase item)
    {
        var own = ((Item)item).spriteRenderer;
        var likeness = ghost.Add<SpriteRenderer>();
        (likeness.sprite, likeness.color, likeness.flipX, likeness.sortingOrder) = (own.sprite, own.color, own.flipX, layerID);
        return likeness;
    }
}

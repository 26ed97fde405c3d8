namespace Nookery.Game;

/// <summary>The unpack phase of a flat room, where drops count in units of the room and sorting orders decide what is in front.</summary>
public class HomeDecorController : HomeDecorBase
{
    const int MostHintPasses = 10;

    /// <summary>A picture that fades in when the phase begins.</summary>
    public SpriteRenderer? bg;

    /// <summary>A touch nearer than this to a loose item's outline picks it up.</summary>
    public float maxPos = 0.3f;

    /// <summary>The ids of the items whose slots the level's idle hint may show, best first.</summary>
    public int[] IDItemHints = [];

    int indexOrderLayer = 99;
    int count;

    protected override string BoxTemplate => "Object/Box";

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        bg?.Opacity = 0;
        bg?.Object.SetActive(false);
    }

    public override void Begin()
    {
        if (!level.Exists())
            return;

        bg?.Object.SetActive(true);
        bg?.FadeTo(1, seconds: 2);
        base.Begin();
    }

    public override Vector3 RandomPos()
    {
        var view = level.CurrentView;
        return new(Dice.Range(view.Min.X, view.Max.X), Dice.Range(view.Min.Y, view.Max.Y), GetPosZ());
    }

    public override void InitReplay(bool isFadeBG)
    {
        base.InitReplay(isFadeBG);
        if (!isFadeBG || bg is null)
            return;

        bg.Opacity = 0;
        bg.FadeTo(1, seconds: 1);
    }

    public override int OnReplayVip(Level level, int count)
    {
        base.OnReplayVip(level, count);
        return items.OfType<Item>().Select(static item => item.layerID).DefaultIfEmpty().Max();
    }

    /// <summary>A sorting order above that of every other loose item.</summary>
    public int GetOrderLayer() => ++indexOrderLayer;

    /// <summary>Sends the phase behind a later one, by the sum of all that it has been asked so far.</summary>
    public void ChangeOrder(int n)
    {
        count += n;
        foreach (var item in items.OfType<Item>())
            item.UpdateOrderId(count);
        bg?.sortingOrder -= count;
    }

    public int MaxId() => placements.OfType<Placement>().Select(static slot => slot.layerID).Append(0).Max();

    public Item? GetNearestItem(Vector3 pos) =>
        itemToCheckPos.OfType<Item>().Where(item => item.isDoneSpawn && item.MinPos(pos) < maxPos).MinBy(item => item.MinPos(pos));

    public void ClearAllHint() => placements.ForEach(static slot => slot.ClearHint());

    protected override IEnumerable<SpawnOrder> DefaultGroups() => items.Select(static item => new SpawnOrder { items = [item] });

    protected override float DropDistance(ItemBase item, PlacementBase slot) =>
        Vector2.Distance(item.Object.Position.XY(), slot.Object.Position.XY());

    protected override PlacementBase? NearestSlot(ItemBase item) => item.CheckPlacementIsDone() ? base.NearestSlot(item) : null;

    protected override bool IsWorthHighlight(ItemBase item) => CheckCanPlace(item);

    protected override IEnumerable<(PlacementBase Slot, ItemBase Item)> SlotsToHint()
    {
        foreach (var hinted in SlotsOf(itemToCheckPos, TakesGhost))
            yield return hinted;

        // A ghost lets the slots behind it have ghosts too, and those may come earlier in the list.
        for (var pass = 0; pass < MostHintPasses && CheckHint(); pass++)
        {
            foreach (var slot in placements.Where(TakesGhost))
            {
                if (ItemFor(slot) is { } item)
                    yield return (slot, item);
            }
        }
    }

    static bool TakesGhost(PlacementBase slot) => slot is { canOpenHint: true, hintObject: null };
}

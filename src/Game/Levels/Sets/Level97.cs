/*
 * Fades in a cabinet's glass once its own slot and the slots inside it are done. A reaction is
 * declared per cabinet, but they share CloseGlass, which finds the cabinet from the item and asks
 * its isDone.
 */
namespace Nookery.Game;

/// <summary>The museum's cabinets close their glass when they are full.</summary>
public sealed class Level97 : Component, IRoomScript
{
    public List<GlassCabinetPlacement> glassCabinetPlacements = [];

    public void Declare(Needs needs)
    {
        needs.AtLeast(1, glassCabinetPlacements);
        foreach (var cabinet in glassCabinetPlacements)
            needs.Reaction(CloseGlass).By(cabinet.placementChilds.Append(cabinet.glassCabinet));
    }

    public void CloseGlass(Item item)
    {
        // Find gives null for an item that lies in no cabinet, and the pattern then fails just as
        // it does for an unfinished one.
        if (glassCabinetPlacements.Find(each => each.CheckItem(item) || each.CheckItemChild(item)) is { isDone: true } cabinet)
            FadeSpriteRenderer(cabinet.glassChild);
    }

    public void FadeSpriteRenderer(SpriteRenderer spriteRenderer) => Fade(spriteRenderer, from: 0);

    public void FadeOff(SpriteRenderer spriteRenderer) => Fade(spriteRenderer, from: 1).Then(() => spriteRenderer.Object.SetActive(false));

    /// <summary>
    /// The target is the opposite of the start: from 0 leads to 1, from 1 to 0. The starting alpha
    /// is set before the object is switched on, so the glass does not appear with its old one.
    /// </summary>
    static Tween Fade(SpriteRenderer glass, float from)
    {
        glass.color = Color.White with { A = from };
        glass.Object.SetActive(true);
        return glass.FadeTo(1 - from, seconds: 1);
    }
}

/// <summary>One cabinet: its own slot, those inside it, and its glass.</summary>
public sealed class GlassCabinetPlacement
{
    public Placement glassCabinet;
    public SpriteRenderer glassChild;
    public List<Placement> placementChilds = [];

    public bool isDone => glassCabinet.isDone && placementChilds.AreDone();

    public bool CheckItem(Item item) => item.LiesIn(glassCabinet);

    public bool CheckItemChild(Item item) => placementChilds.Exists(item.LiesIn);
}

/*
 * Ignores the start and end of a drag while isDrag is false, as it is until a script sets it. A
 * permitted drag puts the sprite on the BG layer, and its drop raises OnDrop.
 */
namespace Nookery.Game;

/// <summary>A thing that the player may drag only while the room's script allows it.</summary>
public sealed class Pearl : BaseDraggableObject
{
    public Sound? place;

    public event Action? OnDrop;

    public Vector3 originPosition { get; private set; }
    public bool isDrag { get; set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Taken once at creation, so later moves leave it unchanged.
        originPosition = Object.Position;
    }

    public override void BeginDrag()
    {
        if (!isDrag)
            return;

        base.BeginDrag();
        SetSortingLayerName(SortingLayer.BG);
        AudioManager.Instance.PlayPick();
    }

    public override void EndDrag()
    {
        if (!isDrag)
            return;

        base.EndDrag();
        OnDrop?.Invoke();
        AudioManager.Instance.PlayOneShot(place);
    }

    /// <summary>
    /// Works whatever isDrag says, and restores the layer that BeginDrag changed.
    /// </summary>
    public override void ResetDrag()
    {
        base.ResetDrag();
        SetSortingLayerName(SortingLayer.Default);
    }

    public void SetSortingLayerName(SortingLayer layer) => Get<SpriteRenderer>()?.sortingLayer = layer;
}

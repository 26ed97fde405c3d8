/*
 * Stands for one ItemPiece in the strip and decides whether a drag scrolls or takes the piece out.
 * Until a drag proves steep, its events go on to the strip's ScrollView. Then OnClick places the
 * piece under the pointer and hands it to the interact handler. The piece calls OnReset when it is
 * put down, which lets the strip take touches again.
 */
namespace Nookery.Game;

/// <summary>A piece in the strip. A steep drag takes it out, and any other scrolls.</summary>
public sealed class BtnPiece : Component, IDragTarget
{
    const float dragThreshold = 20;

    public Image icon;

    /// <summary>The piece's shadow.</summary>
    public Image iconMask;

    UIScreenPlayPiecePuzzle uiScreenPlayPiece;
    bool isVerticalDrag;

    public ItemPiece itemPiece { get; private set; }

    ScrollView Strip => uiScreenPlayPiece.scrollParent;

    public void Initialize(ItemPiece itemPiece, UIScreenPlayPiecePuzzle screen)
    {
        (this.itemPiece, uiScreenPlayPiece) = (itemPiece, screen);
        itemPiece.SetBtnPiece(this);
        icon.sprite = iconMask.sprite = itemPiece.piece.contentImg;
    }

    /// <summary>The piece is back, or with <paramref name="complete"/> in its place.</summary>
    public void OnReset(bool complete = false)
    {
        uiScreenPlayPiece.SetActiveRayCastUI(true);
        icon.material.ghost = 0;
        Object.SetActive(!complete);
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        isVerticalDrag = false;
        Strip.OnBeginDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (isVerticalDrag)
            return;

        var way = pointer.Position - pointer.PressPosition;
        // Both conditions must hold. A way of (10, 25) is about 27 long and takes the piece out,
        // while (10, 15) is about 18 long and still scrolls.
        isVerticalDrag = MathF.Abs(way.Y) > MathF.Abs(way.X) && way.Length() > dragThreshold;
        if (!isVerticalDrag)
        {
            Strip.OnDrag(pointer);
            return;
        }

        // The scroll has to end before the piece's own drag begins, or both would follow the same
        // finger.
        Strip.OnEndDrag(pointer);
        Strip.Stop();
        OnClick();
    }

    public void OnEndDrag(PointerEvent pointer) => Strip.OnEndDrag(pointer);

    public void OnClick()
    {
        icon.material.ghost = 1;
        uiScreenPlayPiece.SetActiveRayCastUI(false);
        itemPiece.ActivePiece(CamCtrl.Instance.mainCamera.ScreenToWorld(Input.Pointer).WithZ(0));
        AudioManager.Instance.PlayPick();
        GameManager.Instance.interactHandler.BeginDrag(itemPiece);
    }
}

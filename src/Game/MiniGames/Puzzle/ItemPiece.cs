namespace Nookery.Game;

/// <summary>A piece of the puzzle: hidden while it is in the strip, and for good in its place once it is dropped near enough.</summary>
public sealed class ItemPiece : BaseDraggableObject
{
    const float SnapDistance = 1;
    const int DraggedOrder = 100;

    public Piece piece { get; private set; }

    public BtnPiece? btnPiece { get; private set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        (offsetDistance, limitToScreen) = (2.5f, false);
    }

    public void Initialize(Piece piece)
    {
        this.piece = piece;
        Object.SetActive(false);
    }

    public void SetBtnPiece(BtnPiece button) => btnPiece = button;

    public void ActivePiece(Vector3 pos)
    {
        Object.Position = pos;
        Object.SetActive(true);
    }

    public override void BeginDrag()
    {
        base.BeginDrag();
        content!.sortingOrder = DraggedOrder;
    }

    public override void EndDrag()
    {
        base.EndDrag();
        if (Object.LocalPosition.Length() <= SnapDistance)
            Matching();
        else
            ResetDrag();
    }

    /// <summary>Back into the strip, after a wrong drop or a drag that was cut short.</summary>
    public override void ResetDrag()
    {
        if (isComplete)
            return;

        base.ResetDrag();
        Object.SetActive(false);
        PutDown();
    }

    public void Matching()
    {
        isComplete = true;
        Get<FlatCollider>()!.Enabled = false;
        PutDown();
        ActionMatSticker();
        AudioManager.Instance.PlayOneShot("correct");
    }

    public void ActionMatSticker() => Tween.Number(0.1f, 0.5f, 0.95f, radius => content!.material.radius = radius).EndsWhenHidden(Object);

    void PutDown()
    {
        (Object.LocalPosition, content!.sortingOrder) = (Vector3.Zero, 0);
        btnPiece.OrNull()?.OnReset(isComplete);
    }
}

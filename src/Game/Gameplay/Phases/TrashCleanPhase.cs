namespace Nookery.Game;

/// <summary>The player drags each piece of trash into a bin.</summary>
public class TrashCleanPhase : Phase, IGuided
{
    /// <summary>The pieces that still lie about.</summary>
    public List<TrashPiece> trashPieces = [];

    public SceneObject trashCan;

    /// <summary>How near to the bin a piece must be dropped.</summary>
    public float maxSpace = 1;

    /// <summary>Heard when a piece has gone in.</summary>
    public Sound? binSound;

    public TaskMove? NextMove => trashPieces is [var piece, ..] ? new(piece.Object.Position, trashCan.Position) : null;

    public override void Declare(Needs needs) => needs.AtLeast(1, trashPieces);

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        foreach (var piece in trashPieces)
            piece.SetUp(this);
    }

    public void CheckTrash(TrashPiece piece)
    {
        if (Vector3.Distance(trashCan.Position, piece.Object.Position) > maxSpace)
        {
            piece.ResetDrag();
            return;
        }

        if (!trashPieces.Remove(piece))
            return;

        AudioManager.Instance.PlayOneShot(binSound, delay: 0.15f);
        piece.MoveTo(trashCan.Position, 0.2f);
        piece.ScaleTo(0, 0.2f).Eased(Ease.InBack);
        if (trashPieces.Count == 0)
            OnWin();
    }
}

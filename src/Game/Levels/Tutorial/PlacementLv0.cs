namespace Nookery.Game;

/// <summary>A slot of the tutorial, whose outline blinks while the hand leads its item there.</summary>
public sealed class PlacementLv0 : Placement
{
    bool isTut;

    public override void Init()
    {
        // Nothing shows before the hand asks for it.
    }

    public override void SetCanOpen(bool isOpen) => canOpen = isOpen;

    public override bool CheckCanPlace(int id, bool isBooster)
    {
        var accepts = base.CheckCanPlace(id, false);
        if (accepts)
            OpenHint();
        return accepts;
    }

    public override void ResetState()
    {
        base.ResetState();
        isTut = false;
        Tween.Kill(this);
        hintObject?.Object.SetActive(false);
    }

    public void OpenHint()
    {
        if (hintObject is null || isTut)
            return;

        isTut = true;
        hintObject.Object.SetActive(true);
        hintObject.Opacity = 0.5f;
        hintObject.FadeTo(0, 1).Eased(Ease.Linear).Swing().WithId(this);
    }
}

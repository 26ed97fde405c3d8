/*
 * Shows the first gift of its pack in a single slot; when there are no gifts the slot is left
 * untouched.
 */
namespace Nookery.Game;

/// <summary>The shop's card of a heap of coins.</summary>
public sealed class UIGoldPack : BasePack
{
    public ResUI resUI;

    public override void ReInitialize()
    {
        base.ReInitialize();
        if (Gifts is not [var coins, ..])
            return;

        resUI.Init(PAX.Pictured(coins), null);
        Show();
        resUI.GetVisual()?.Icon?.UseNativeSize();
    }

    public override void Hide() => Object.SetActive(false);
}

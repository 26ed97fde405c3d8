namespace Nookery.Game;

/// <summary>The chain whose steps shrink away and spring up along a winding path.</summary>
public sealed class UIEverAfterPack : StepChainPopup
{
    protected override Tween Leave(ChainStep step) => step.ScaleTo(0, StepSeconds).Eased(Ease.InBack);

    protected override Tween Enter(ChainStep step)
    {
        step.Object.LocalScale = Vector3.Zero;
        return step.ScaleTo(1, StepSeconds).Eased(Ease.OutBack);
    }
}

/// <summary>One step of a <see cref="UIEverAfterPack"/>.</summary>
public sealed class UIEverAfterStep : ChainStep;

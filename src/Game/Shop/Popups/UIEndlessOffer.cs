namespace Nookery.Game;

/// <summary>The chain whose steps slide out to the right and fade in.</summary>
public sealed class UIEndlessOffer : StepChainPopup
{
    protected override Tween Leave(ChainStep step)
    {
        step.SlideXTo(step.Object.Rect!.position.X + 500, StepSeconds).Eased(Ease.InBack);
        return step.Object.GetOrAdd<Group>().FadeTo(0, StepSeconds).Eased(Ease.InBack);
    }

    protected override Tween Enter(ChainStep step)
    {
        var look = step.Object.GetOrAdd<Group>();
        look.opacity = 0;
        return look.FadeTo(1, StepSeconds);
    }
}

/// <summary>One step of a <see cref="UIEndlessOffer"/>, which keeps its colour as it moves up.</summary>
public sealed class UIEndlessOfferStep : ChainStep
{
    public Image background;

    public void SetBackground(Sprite? sprite) => background.sprite = sprite ?? background.sprite;
}

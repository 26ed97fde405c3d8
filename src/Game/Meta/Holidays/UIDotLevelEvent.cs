namespace Nookery.Game;

/// <summary>The dot of one room under a holiday's picture.</summary>
public sealed class UIDotLevelEvent : Component
{
    public Image dotOn;

    public void SetActiveDot(bool isOn)
    {
        Tween.Kill(this);
        dotOn.ScaleTo(isOn ? 1 : 0, 0.25f).Eased(Ease.OutSine).WithId(this);
    }
}

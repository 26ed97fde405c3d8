namespace Nookery.Game;

/// <summary>Fades a sprite each time that its object appears.</summary>
public sealed class DGFade : Component
{
    public SpriteRenderer content;
    public float valueStart;
    public float valueEnd = 1;
    public float dur = 1;

    protected override void OnEnabled()
    {
        content.Opacity = valueStart;
        content.FadeTo(valueEnd, dur).Then(() => content.KillTweens());
    }
}

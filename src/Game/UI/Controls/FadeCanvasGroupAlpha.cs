namespace Nookery.Game;

/// <summary>Fades a popup away for as long as a control is held, so that the player can look at the room behind it.</summary>
public class FadeCanvasGroupAlpha : Component
{
    public PointerRelay eventTrigger;
    public Group canvasGroup;
    public float holdDuration = 0.25f;
    public float fadeDuration = 0.25f;

    Tween? fade;
    bool isHolding;

    public void Initialize()
    {
        eventTrigger.Clear();
        eventTrigger.onDown.Add(Hold);
        eventTrigger.onUp.Add(Release);
        eventTrigger.onExit.Add(Release);
        canvasGroup.opacity = 1;
    }

    // A popup that closes under the finger never hears the release.
    protected override void OnDisabled() => Release();

    void Hold()
    {
        isHolding = true;
        Fade(0, holdDuration);
    }

    void Release()
    {
        if (!isHolding)
            return;

        isHolding = false;
        Fade(1, fadeDuration);
    }

    void Fade(float to, float seconds)
    {
        fade?.Kill();
        var from = canvasGroup.opacity;
        fade = Tween.Number(0, 1, seconds, t => canvasGroup.opacity = float.Lerp(from, to, t * t * (3 - 2 * t)), this).Eased(Ease.Linear);
    }
}

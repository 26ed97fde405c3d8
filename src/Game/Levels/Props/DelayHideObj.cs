namespace Nookery.Game;

/// <summary>Hides its object a while after it has appeared, and may show another in its place.</summary>
public sealed class DelayHideObj : Component
{
    public float timeDelayHide;
    public SceneObject? objOn;

    protected override void OnEnabled() => CallAfter(timeDelayHide, () =>
    {
        Object.SetActive(false);
        objOn?.SetActive(true);
    });
}

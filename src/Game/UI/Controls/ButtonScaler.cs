/*
 * Each press or release starts a short resize tagged with this component, so that the newer one
 * replaces the older.
 */
namespace Nookery.Game;

/// <summary>Shrinks its object while it is pressed.</summary>
public class ButtonScaler : Component, IPressTarget
{
    public Vector2 startScale = Vector2.One;
    public Vector2 endScale = new(0.9f);
    public Signal eventOnPointDown = new();
    public Signal eventOnPointUp = new();

    bool isPointerDown;

    protected override void OnDisabled()
    {
        // A tween left running would go on changing the scale that is reset here.
        Tween.Kill(this);
        Object.LocalScale = new(startScale, 1);
        isPointerDown = false;
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        isPointerDown = true;
        Resize(endScale);
        eventOnPointDown.Invoke();
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        // Ignores a release whose press was cancelled by OnDisabled or never came.
        if (!isPointerDown)
            return;

        isPointerDown = false;
        Resize(startScale);
        eventOnPointUp.Invoke();
    }

    void Resize(Vector2 scale)
    {
        Tween.Kill(this);
        Object.ScaleTo(new Vector3(scale, 1), 0.1f).Eased(Ease.Linear).InRealTime().WithId(this);
    }
}

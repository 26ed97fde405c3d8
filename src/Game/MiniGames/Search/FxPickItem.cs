/*
 * Pulses a found thing's icon while its object flies to the strip, then hides it, runs the
 * callback and destroys the object a second later.
 */
namespace Nookery.Game;

/// <summary>The picture of a thing that was found, on its way to the strip.</summary>
public sealed class FxPickItem : Component
{
    const float UnitsPerSecond = 10, LongestFlight = 0.35f;

    public Image icon;

    public void SetIcon(Sprite sprite)
    {
        icon.sprite = sprite;
        Tween.Sequence().Append(icon.ScaleTo(1.25f, 0.25f).Eased(Ease.Linear)).Append(icon.ScaleTo(0.85f, 0.25f).Eased(Ease.Linear))
            .EndsWith(Object);
    }

    public void Fly(Vector3 from, Vector3 to, Action? action = null)
    {
        Object.Position = from;
        // A flight of 2 units takes 0.2 seconds. Beyond 3.5 units the time stays at 0.35, so
        // longer flights are faster.
        Object.MoveTo(to, MathF.Min(Vector3.Distance(from, to) / UnitsPerSecond, LongestFlight)).Eased(Ease.Linear).Then(() =>
        {
            icon.Object.SetActive(false);
            action?.Invoke();
            CallAfter(1, Object.Destroy);
        });
    }
}

/*
 * Turns taps into OnSelect and animates between two looks, at rest and selected. The tab bar
 * listens to OnSelect and calls Active or Deactive in return; a tap alone changes no look here.
 * MoveTo starts its five tweens with this component as their id, so that one Kill stops them
 * together.
 */
namespace Nookery.Game;

/// <summary>A button of the tab bar, which widens, lifts its icon and shows its name when it is selected.</summary>
public class UIMenuTabButton : Component
{
    const float Seconds = UIMenuTabSystem.SwitchSeconds;

    public Button button;
    public CanvasRect iconRect;
    public CanvasRect nameRect;
    public LayoutSize layoutElement;

    public event Action? OnSelect;

    public void Initialize()
    {
        button.onClick.Add(TapSound.Play);
        button.onClick.Add(ButtonClick);
        Deactive(animate: false);
    }

    public void ButtonClick() => OnSelect?.Invoke();

    /// <summary>Grows by so many pixels beyond the other buttons.</summary>
    public void Active(float extraWidth)
    {
        // Growth thus starts from rest, at zero extra width, even when a shrink was only half
        // done.
        Deactive(animate: false);
        nameRect.Object.SetActive(true);
        MoveTo(iconY: 80, iconScale: 1.25f, nameY: -40, nameScale: 1, extraWidth);
    }

    public void Deactive(bool animate)
    {
        // Without this, tweens still running would write over the values set below.
        Tween.Kill(this);
        if (animate)
        {
            // The name ends at scale zero but its object stays active until the next snap.
            MoveTo(iconY: 0, iconScale: 1, nameY: 0, nameScale: 0, extraWidth: 0);
            return;
        }

        iconRect.position = nameRect.position = Vector2.Zero;
        iconRect.Object.LocalScale = Vector3.One;
        nameRect.Object.LocalScale = Vector3.Zero;
        nameRect.Object.SetActive(false);
        layoutElement.preferredWidth = 0;
    }

    void MoveTo(float iconY, float iconScale, float nameY, float nameScale, float extraWidth)
    {
        iconRect.SlideYTo(iconY, Seconds).Eased(Ease.OutQuart).WithId(this);
        iconRect.ScaleTo(iconScale, Seconds).Eased(Ease.OutQuart).WithId(this);
        nameRect.SlideYTo(nameY, Seconds).Eased(Ease.OutQuart).WithId(this);
        nameRect.ScaleTo(nameScale, Seconds).Eased(Ease.OutQuart).WithId(this);
        Tween.Number(layoutElement.preferredWidth, extraWidth, Seconds, width => layoutElement.preferredWidth = width).WithId(this);
    }
}

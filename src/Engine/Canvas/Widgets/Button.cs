namespace Nookery.Engine;

/// <summary>A widget that raises a signal when it is clicked.</summary>
public class Button : Widget, IClickTarget
{
    public Signal onClick = new();

    public void OnPointerClick(PointerEvent pointer)
    {
        if (IsUsable)
            onClick.Invoke();
    }
}

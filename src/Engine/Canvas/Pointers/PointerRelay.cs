namespace Nookery.Engine;

/// <summary>Passes the presses, clicks and hovering of its object on as signals, for those who need no class of their own.</summary>
public class PointerRelay : Component, IPressTarget, IHoverTarget, IClickTarget
{
    public Signal onDown = new();
    public Signal onUp = new();
    public Signal onEnter = new();
    public Signal onExit = new();
    public Signal onClick = new();

    public void OnPointerDown(PointerEvent pointer) => onDown.Invoke();

    public void OnPointerUp(PointerEvent pointer) => onUp.Invoke();

    public void OnPointerEnter(PointerEvent pointer) => onEnter.Invoke();

    public void OnPointerExit(PointerEvent pointer) => onExit.Invoke();

    public void OnPointerClick(PointerEvent pointer) => onClick.Invoke();

    /// <summary>Takes the handlers off all five signals.</summary>
    public void Clear()
    {
        foreach (var signal in (Signal[])[onDown, onUp, onEnter, onExit, onClick])
            signal.Clear();
    }
}

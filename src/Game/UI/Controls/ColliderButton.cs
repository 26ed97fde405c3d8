namespace Nookery.Game;

/// <summary>Makes an object of the room that has a collider a button, which answers to the press.</summary>
public class ColliderButton : Component, IPressTarget
{
    public Signal onClick = new();

    public void OnPointerDown(PointerEvent pointer) => onClick.Invoke();

    public void OnPointerUp(PointerEvent pointer) { }
}

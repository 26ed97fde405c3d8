namespace Nookery.Game;

/// <summary>Makes an object of the room that has a collider a button, which answers to the press.</summary>
public class ColliderButton : Component, IPressTarget
{
    public Signal OnClick = new();

    public void OnPointerDown(PointerEvent pointer) => OnClick.Invoke();

    public void OnPointerUp(PointerEvent pointer) { }
}

namespace Nookery.Engine;

/// <summary>A component that hears when a pointer goes down on its object, or on one below it, and when that pointer lets go.</summary>
public interface IPressTarget
{
    void OnPointerDown(PointerEvent pointer);

    /// <summary>Comes wherever the pointer is by then, and early when a drag of another object takes the pointer away.</summary>
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>A component that hears when a pointer comes over its object, or one below it, and when it leaves.</summary>
public interface IHoverTarget
{
    void OnPointerEnter(PointerEvent pointer);

    void OnPointerExit(PointerEvent pointer);
}

/// <summary>A component that hears when a pointer goes down and up again on its object, or on one below it.</summary>
public interface IClickTarget
{
    /// <summary>Comes after the pointer's up and before the end of a drag of the same object.</summary>
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>A component that follows a pointer which went down on its object, or on one below it, and then moved.</summary>
public interface IDragTarget
{
    void OnBeginDrag(PointerEvent pointer);

    void OnDrag(PointerEvent pointer);

    void OnEndDrag(PointerEvent pointer);
}

/// <summary>A component that hears the mouse wheel turned over its object, or over one below it.</summary>
public interface IWheelTarget
{
    /// <summary>Notches count upwards when the wheel is turned away from the player.</summary>
    void OnWheel(PointerEvent pointer, float notches);
}

namespace Nookery.Game;

/// <summary>The home screen's button of one holiday. No event runs yet, so it hides itself.</summary>
public sealed class UIButtonHolidayEvent : Component
{
    public void SetUIButtonEvent() => Object.SetActive(false);
}

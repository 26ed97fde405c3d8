namespace Nookery.Game;

/// <summary>The holidays that have an event.</summary>
public enum HolidayEventType { NONE, MOON_FESTIVAL, HALLOWEEN, NOEL, TET, RAMADAN, VALENTINE }

/// <summary>The rules of a holiday's event; so far only its free plays.</summary>
public sealed class HolidayEventData
{
    public int freePlayEventCount;
}

/// <summary>Runs the holiday events. None is in the game yet, so none ever runs.</summary>
public sealed class EventManager : Singleton<EventManager>
{
    public HolidayEventType holidayEventType => HolidayEventType.NONE;

    public HolidayEventData holidayEvents { get; } = new();

    public int currentPlayFreeEvent { get; set; }

    public void ShowPopupEvent(HolidayEventType type, Action? onClose) => onClose?.Invoke();
}

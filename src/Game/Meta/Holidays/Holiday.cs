namespace Nookery.Game;

/// <summary>The holidays that have an event. The number stands in the ids of their rooms.</summary>
public enum HolidayEventType { NONE, MOON_FESTIVAL, HALLOWEEN, NOEL, TET, RAMADAN, VALENTINE }

/// <summary>One of the six holidays: its popup, and the prefs in which configuration leaves its settings.</summary>
public sealed class Holiday
{
    const int DefaultDisplayLevel = 2;
    const int DefaultUnlockLevel = 50;

    // The last whole day that a date can hold.
    const long LatestEnd = 253_402_128_000;

    readonly string displayKey;
    readonly string unlockKey;
    readonly string endKey;
    readonly long defaultEnd;

    Holiday(HolidayEventType type, string endStem, long defaultEnd, Action<Action?> showPopup)
    {
        var stem = $"{type}".ToLowerInvariant();
        (Type, this.defaultEnd, ShowPopup) = (type, defaultEnd, showPopup);
        (ConfigKey, displayKey, unlockKey) = ($"cf_{stem}_event", $"cf_display_{stem}_event", $"cf_unlock_{stem}_event");
        endKey = $"cf_{endStem}_event_end_time";
    }

    public static Holiday[] All { get; } =
    [
        new(HolidayEventType.MOON_FESTIVAL, "moon", 1759708800, Open<UIMoonFestivalEvent>),
        new(HolidayEventType.HALLOWEEN, "halloween", 1761868800, Open<UIHalloweenEvent>),
        new(HolidayEventType.NOEL, "noel", 1766620800, Open<UINoelEvent>),
        new(HolidayEventType.TET, "tet", 1771718400, Open<UITetEvent>),
        new(HolidayEventType.RAMADAN, "ramadan", 1771286400, Open<UIRamadanEvent>),
        new(HolidayEventType.VALENTINE, "valentine", 1771027200, Open<UIValentineEvent>),
    ];

    public HolidayEventType Type { get; }

    public string ConfigKey { get; }

    public Action<Action?> ShowPopup { get; }

    /// <summary>The configured text. Storing one that parses also stores its two levels and its end.</summary>
    public string Config
    {
        get => Prefs.GetString(ConfigKey);
        set
        {
            Prefs.SetString(ConfigKey, value);
            if (Json.ReadOrWarn<JsonHolidayEventData>(value, ConfigKey) is { } read)
                (DisplayLevel, UnlockLevel, EndTime) = (read.displayEvent, read.unlockEvent, read.timeEndEvent);
        }
    }

    public int DisplayLevel
    {
        get => Prefs.GetInt(displayKey, DefaultDisplayLevel);
        set => Prefs.SetInt(displayKey, value < 1 ? DefaultDisplayLevel : value);
    }

    public int UnlockLevel
    {
        get => Prefs.GetInt(unlockKey, DefaultUnlockLevel);
        set => Prefs.SetInt(unlockKey, value < 1 ? DefaultUnlockLevel : value);
    }

    /// <summary>In Unix seconds. A stored date is turned into those; what is neither gives the built-in end.</summary>
    public long EndTime
    {
        get
        {
            var text = Prefs.GetString(endKey);
            if (long.TryParse(text, out var seconds) && seconds <= LatestEnd)
                return seconds;

            if (DateTime.TryParse(text, out var date) && EventManager.ToUnixSeconds(date) is <= LatestEnd and var converted)
            {
                Prefs.SetLong(endKey, converted);
                return converted;
            }

            if (text != "")
                Log.Warning($"[EventManager] {endKey} is ignored: \"{text}\" is no date.");
            return defaultEnd;
        }
        set => Prefs.SetLong(endKey, value < 1 ? defaultEnd : value);
    }

    /// <summary>Null for anything but the six.</summary>
    public static Holiday? Of(HolidayEventType type) => All.ElementAtOrDefault((int)type - 1);

    /// <summary>Removes the configured text and what was taken from it.</summary>
    public void Forget() => Array.ForEach([ConfigKey, displayKey, unlockKey, endKey], Prefs.Delete);

    static void Open<T>(Action? onClose) where T : UIHolidayEvent => UIManager.Instance.ShowPopup<T>(onClose);
}

namespace Nookery.Game.master;

/// <summary>The pointer events that a listener can be wired to.</summary>
public enum EventTriggerType { PointerDown, PointerUp, PointerEnter, PointerExit, PointerClick }

/// <summary>The framework's extensions: pointer events, deep copies, shuffles and layouts.</summary>
public static class MasterExtention
{
    public static void AddEventTriggerListener(this PointerRelay trigger, EventTriggerType eventType, Action callback) =>
        SignalOf(trigger, eventType).Add(callback);

    public static void AddEventTriggerListener(this SceneObject obj, EventTriggerType eventType, Action callback) =>
        obj.GetOrAdd<PointerRelay>().AddEventTriggerListener(eventType, callback);

    public static void RemoveEventTriggerListener(this PointerRelay trigger, EventTriggerType eventType, Action callback) =>
        SignalOf(trigger, eventType).Remove(callback);

    public static void RemoveAllEventTriggerListener(this PointerRelay trigger, EventTriggerType eventType) =>
        SignalOf(trigger, eventType).Clear();

    /// <summary>A copy of all that the value's JSON form holds.</summary>
    public static T? CloneDeep<T>(this T? source) => Json.Read<T>(Json.Write(source));

    /// <summary>Shuffles from one position to another, both included; an end outside the list means its last position.</summary>
    public static void Shuffle<T>(this IList<T>? list, int startIndex, int endIndex)
    {
        if (list is null)
            return;
        if (endIndex < startIndex || endIndex >= list.Count)
            endIndex = list.Count - 1;

        for (var i = startIndex; i < endIndex; i++)
            list.Swap(i, Dice.Range(startIndex, endIndex + 1));
    }

    public static void Swap<T>(this IList<T> list, int firstIndex, int secondIndex) =>
        (list[firstIndex], list[secondIndex]) = (list[secondIndex], list[firstIndex]);

    public static void CopyRectTransform(this CanvasRect rect, CanvasRect from) =>
        (rect.anchorMin, rect.anchorMax, rect.position, rect.size, rect.pivot) =
            (from.anchorMin, from.anchorMax, from.position, from.size, from.pivot);

    static Signal SignalOf(PointerRelay trigger, EventTriggerType eventType) => eventType switch
    {
        EventTriggerType.PointerDown => trigger.onDown,
        EventTriggerType.PointerUp => trigger.onUp,
        EventTriggerType.PointerEnter => trigger.onEnter,
        EventTriggerType.PointerExit => trigger.onExit,
        _ => trigger.onClick,
    };
}

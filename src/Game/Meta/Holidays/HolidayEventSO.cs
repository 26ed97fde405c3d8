/*
 * Settles which rules a holiday's event runs by: the configured text if it parses and its table is
 * sound, otherwise the built-in record. The two are never mixed, and in both cases the boxes come
 * out in rising order of wins. UIHolidayEvent asks for the result at each show and hands it to
 * EventManager.Select.
 */
namespace Nookery.Game;

/// <summary>The built-in rules of one holiday, which a configured text replaces whole.</summary>
public sealed class HolidayEventSO : Record, IChecked
{
    public HolidayEventType holidayEventType;
    public HolidayEventData holidayEventData = new();

    /// <summary>
    /// Boxes without rewards are left out: counts 6, 4 and an empty 2 give 4, 6. EventManager
    /// offers the first unclaimed box, so this order decides which is paid first.
    /// </summary>
    public static HolidayEventDataReward[] SortHolidayEvents(HolidayEventDataReward[] boxes) =>
        [.. boxes.Where(box => box.rewards.Length > 0).OrderBy(box => box.winLength)];

    /// <summary>
    /// Relies on HasSoundTable having ruled out null boxes.
    /// </summary>
    public static HolidayEventDataReward[] ConvertToHolidayEvent(JsonHolidayEventData json) =>
    [
        .. (json.holidayEvents ?? []).OrderBy(box => box.winLength)
            .Select(box => new HolidayEventDataReward { winLength = box.winLength, rewards = RewardLists.FromPairs(box.rewards) }),
    ];

    /// <summary>The rules in force, made anew at each call.</summary>
    public HolidayEventData GetHolidayEvents()
    {
        var text = EventManager.GetConfigEvent(holidayEventType);
        if (Json.ReadOrWarn<JsonHolidayEventData>(text, $"{holidayEventType}") is { HasSoundTable: true } json)
        {
            return new()
            {
                timeEndEvent = json.timeEndEvent,
                unlockEvent = json.unlockEvent,
                displayEvent = json.displayEvent,
                isRewardAds = json.isRewardAds,
                freePlayEventCount = json.freePlayEventCount,
                coinPlayEventCount = json.coinPlayEventCount,
                timePlayLevelEvent = json.timePlayLevelEvent,
                holidayEvents = ConvertToHolidayEvent(json),
            };
        }

        if (text != "")
            Log.Warning($"<color=red>Config Event: Invalid JSON data for {holidayEventType} event rewards.</color>");
        // WithBoxes copies the rules, so the record keeps its own array as it was.
        return holidayEventData.WithBoxes(SortHolidayEvents(holidayEventData.holidayEvents));
    }

    public IEnumerable<string> Check() => holidayEventData is { coinPlayEventCount: >= 0, freePlayEventCount: >= 0 }
        ? holidayEventData.holidayEvents.SelectMany(box => RewardLists.Faults(box.rewards))
        : ["expected no negative price or count"];
}

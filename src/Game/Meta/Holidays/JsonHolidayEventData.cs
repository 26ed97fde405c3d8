namespace Nookery.Game;

/// <summary>A holiday's event as configuration writes it.</summary>
public sealed class JsonHolidayEventData : HolidayRules
{
    public List<JsonHolidayEventDataReward>? holidayEvents;

    /// <summary>Without a sound table the levels and the end still count, and the rest is the built-in one.</summary>
    public bool HasSoundTable => coinPlayEventCount >= 0 && freePlayEventCount >= 0 &&
        timePlayLevelEvent.All(seconds => seconds >= 0 && float.IsFinite(seconds)) &&
        holidayEvents?.All(box => box is { winLength: >= 0 } && RewardLists.ArePossible(box.rewards)) == true;
}

/// <summary>One gift box of it.</summary>
public sealed class JsonHolidayEventDataReward
{
    public int winLength;
    public int[]?[] rewards = [];
}

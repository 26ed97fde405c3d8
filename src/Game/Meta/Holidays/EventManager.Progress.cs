namespace Nookery.Game;

// The selected event: its chain of rooms, the player's place on it, and its gift boxes. Places count from 1.
public sealed partial class EventManager
{
    const string PromiseName = "event_gift_box";

    /// <summary>The event whose popup has shown last. The win, lose and pause popups act on it.</summary>
    public HolidayEventType HolidayEventType { get; private set; }

    public InfoLevel[] levelEvents { get; private set; } = [];

    public HolidayEventData HolidayEvents { get; private set; } = new();

    /// <summary>The box that a win has earned, until it is handed over.</summary>
    public HolidayEventDataReward? EarnedBox { get; private set; }

    /// <summary>One beyond the chain once its last room is won.</summary>
    public int levelEventUnlock
    {
        get => Prefs.GetInt(Key("level", "EventUnlock"), 1);
        set => Prefs.SetInt(Key("level", "EventUnlock"), value);
    }

    public int currentLevelEvent
    {
        get => Prefs.GetInt(Key("curLevel", "Event"), 1);
        set => Prefs.SetInt(Key("curLevel", "Event"), value);
    }

    /// <summary>The plays begun today, paid ones too.</summary>
    public int currentPlayFreeEvent
    {
        get => Prefs.GetInt(Key("currentPlayFree", "Event"));
        set => Prefs.SetInt(Key("currentPlayFree", "Event"), value);
    }

    public int[] idLevelEventFinished => GetIntArray(Key("idLevel", "EventFinished"));

    public int[] ClaimedGiftBoxEvents => GetIntArray(Key("claimedGiftBox", "Events"));

    /// <summary>None after the end: a room that was begun in time may be finished, but leads to no other.</summary>
    public int FreePlaysLeft => IsOver(HolidayEventType) ? 0 : Math.Max(HolidayEvents.freePlayEventCount - currentPlayFreeEvent, 0);

    public static int[] GetIntArray(string key) => Prefs.GetString(key) is { Length: > 0 } text
        ? [.. text.Split(',').Select(part => int.TryParse(part, out var number) ? number : 0)]
        : [];

    public static void SetIntArray(string key, int[] numbers) => Prefs.SetString(key, string.Join(',', numbers));

    public void Select(HolidayEventType type, IEnumerable<InfoLevel> chain, HolidayEventData data)
    {
        (HolidayEventType, levelEvents, HolidayEvents) = (type, [.. chain], data);
        currentLevelEvent = GetCurrentLevelEvent();
        foreach (var (level, seconds) in levelEvents.Zip(data.timePlayLevelEvent))
            level.timeLevel = seconds > 0 ? seconds : level.timeLevel;
    }

    public void AddLevelEventFinished(int position) => Append(Key("idLevel", "EventFinished"), position);

    public void AddGiftBoxEventClaimed(int winLength) => Append(Key("claimedGiftBox", "Events"), winLength);

    /// <summary>The selected place, as far as it is unlocked and on the chain.</summary>
    public int GetCurrentLevelEvent() => Math.Clamp(Math.Min(currentLevelEvent, levelEventUnlock), 1, Math.Max(levelEvents.Length, 1));

    /// <summary>Whether there is a room to play at the selected place.</summary>
    public bool IsKeyLevel() =>
        levelEvents.Length > 0 && levelEvents[Math.Clamp(currentLevelEvent, 1, levelEvents.Length) - 1].downloadInfo.key != "";

    public InfoLevel? GetCurrentInfoLevelEvent()
    {
        if (levelEvents.Length == 0)
            Log.Error("Level events are not initialized or empty.");
        return levelEvents.ElementAtOrDefault(GetCurrentLevelEvent() - 1);
    }

    /// <summary>Counts a play and loads the selected room, which takes the index of the main level that the player is on.</summary>
    public void PlayCurrentLevel()
    {
        currentPlayFreeEvent++;
        var level = GetCurrentInfoLevelEvent();
        level?.index = DataManager.curLevel < 1 ? DataManager.Level : DataManager.curLevel;
        GameManager.Instance.LoadLevelEvent(level);
    }

    /// <summary>Makes sure of the selected room's win and of the box that it earns, even if the game ends before their popup.</summary>
    public void SettleWin()
    {
        if (!IsKeyLevel())
            return;

        AddLevelEventFinished(currentLevelEvent);
        levelEventUnlock = Math.Max(levelEventUnlock, currentLevelEvent + 1);
        if (EarnedBox is not null || GetRewardBox() is not { } box)
            return;

        EarnedBox = box;
        AddGiftBoxEventClaimed(box.winLength);
        DataManager.Instance.Promise(PromiseName, box.rewards.ToResources());
    }

    /// <summary>Records the win and selects the next room, after the last the first. While plays are free, gives the way into it.</summary>
    public Action? NextLevelEvent()
    {
        if (!IsKeyLevel())
            return null;

        SettleWin();
        currentLevelEvent = currentLevelEvent % levelEvents.Length + 1;
        return FreePlaysLeft > 0 && IsKeyLevel() ? PlayCurrentLevel : null;
    }

    /// <summary>The first box that the rooms won so far have earned and that is not claimed.</summary>
    public HolidayEventDataReward? GetRewardBox()
    {
        var (won, claimed) = (idLevelEventFinished.Length, ClaimedGiftBoxEvents);
        if (won == 0)
            Log.Info("No levels have been finished yet.");
        else if (claimed.Contains(won))
            Log.Info($"Received reward {won}");
        else if (HolidayEvents.holidayEvents.Length == 0)
            Log.Warning("No holiday events available.");
        else
            return HolidayEvents.GetRewardBox(won).FirstOrDefault(box => !claimed.Contains(box.winLength));

        return null;
    }

    /// <summary>Gives the earned box, once. The caller pays it in the same frame.</summary>
    public HolidayEventDataReward? TakeEarnedBox()
    {
        DataManager.Instance.Withdraw(PromiseName);
        (var box, EarnedBox) = (EarnedBox, null);
        return box;
    }

    static void Append(string key, int number) => SetIntArray(key, [.. GetIntArray(key).Union([number])]);

    string Key(string prefix, string suffix) => KeyOf(prefix, HolidayEventType, suffix);
}

namespace Nookery.Game;

/// <summary>One reminder that comes at a time of day.</summary>
public sealed class NotiData
{
    public int id;
    public int hour;

    /// <summary>The minute.</summary>
    public int minus;

    public string repeat = "";
    public string titleNoti = "";
    public string msgNoti = "";
}

/// <summary>The schedule of reminders. The device gets it again when <see cref="ver"/> has grown, or in another language.</summary>
public sealed class NotifyObject
{
    public int ver;
    public List<NotiData> data = [];

    /// <summary>Turns the titles and messages that are keys into the player's words.</summary>
    public void Translate()
    {
        foreach (var entry in data ?? [])
            (entry.titleNoti, entry.msgNoti) = (Languages.Get(entry.titleNoti), Languages.Get(entry.msgNoti));
    }

    public string data2String() => data is { Count: > 0 } ? Json.Write(data) : "";

    /// <summary>The first reminder of each time of day, under a key such as "08:05".</summary>
    public Dictionary<string, NotiData> getGroupNoti()
    {
        Dictionary<string, NotiData> groups = [];
        foreach (var entry in data)
            groups.TryAdd($"{entry.hour:d2}:{entry.minus:d2}", entry);
        return groups;
    }
}

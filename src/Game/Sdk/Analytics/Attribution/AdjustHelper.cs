namespace Nookery.Game;

/// <summary>The events of the second attribution service that the game raises.</summary>
public enum AdjustEventName { AdsFull, AdsGift, AdsTotal, Inapp, LevelFail, LevelPass, ResGet, ResSpend, Retention, LevelPlay }

/// <summary>One such event, with the tokens by which that service would know it.</summary>
public sealed record MyAdjustEvent(string name, string TokenAndroid = "", string TokenIOS = "")
{
    public string getEventToken() => TokenAndroid;
}

/// <summary>The door to a second attribution service, which the game does not ship with: it sends nothing.</summary>
public static class AdjustHelper
{
    public static IReadOnlyList<MyAdjustEvent> listEvent => [new("AdsFull"), new("AdsGift"), new("AdsTotal")];

    public static bool IsEditor() => false;

    public static void LogEvent(AdjustEventName nameEvent, Dictionary<string, string>? dicparam = null) { }
}

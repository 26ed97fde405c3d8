namespace Nookery.Game;

/// <summary>The events of the second attribution service that the game raises.</summary>
public enum AdjustEventName { ResGet = 6, ResSpend = 7, Retention = 8 }

/// <summary>The door to a second attribution service, which the game does not ship with: it sends nothing.</summary>
public static class AdjustHelper
{
    public static void LogEvent(AdjustEventName nameEvent, Dictionary<string, string>? dicparam = null) { }
}

namespace Nookery.Game;

/// <summary>A message that a server has pushed to the game.</summary>
public sealed record PushMessage(string From, IReadOnlyDictionary<string, string> Data);

/// <summary>What the game needs of a push service. Its events arrive on any thread.</summary>
public interface IPushService
{
    event Action<string>? TokenReceived;

    event Action<PushMessage>? MessageReceived;

    /// <summary>True where the system wants the player's leave for notifications and does not have it yet.</summary>
    bool NeedsPermission { get; }

    void RequestPermission();

    /// <summary>Asks for this installation's token.</summary>
    void Register();

    Task SetSubscribed(string topic, bool isSubscribed);
}

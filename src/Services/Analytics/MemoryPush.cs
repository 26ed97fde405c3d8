using Nookery.Game;

namespace Nookery.Services;

/// <summary>Stands in for the push service. No server knows this installation, so only a test brings a token or a message.</summary>
public sealed class MemoryPush : IPushService
{
    public event Action<string>? TokenReceived;

    public event Action<PushMessage>? MessageReceived;

    public string Token { get; set; } = "";

    public HashSet<string> Topics { get; } = [];

    public bool NeedsPermission { get; set; }

    public int PermissionRequests { get; private set; }

    public void RequestPermission() => PermissionRequests++;

    public void Register() => Background.Answer(Late.Seconds, () => TokenReceived?.Invoke(Token));

    public Task SetSubscribed(string topic, bool isSubscribed) => Late.Answer(isSubscribed ? Topics.Add(topic) : Topics.Remove(topic));

    public void Deliver(PushMessage message) => Background.Answer(Late.Seconds, () => MessageReceived?.Invoke(message));
}

namespace Nookery.Game;

/// <summary>The badge that tells when the next gift for playing is due. There are no such gifts yet, so it shows nothing.</summary>
public sealed class UIButtonOnlineReward : Component
{
    public float timePlay { get; set; }
}

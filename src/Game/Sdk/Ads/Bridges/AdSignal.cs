namespace Nookery.Game;

/// <summary>One kind of report for one format of one network. It outlives the bridge, and may be listened to before there is one.</summary>
public sealed class AdSignal
{
    public event Action<AdEvent>? Heard;

    public bool HasListeners => Heard is not null;

    public void Raise(AdEvent report) => Heard?.Invoke(report);
}

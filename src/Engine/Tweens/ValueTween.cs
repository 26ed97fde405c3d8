namespace Nookery.Engine;

/// <summary>A tween that reads a start value when it begins and then writes from that and its eased progress.</summary>
sealed class ValueTween<T>(object? target, float seconds, Func<T> read, Action<T, float> write) : Tween(target, seconds)
{
    T start;

    private protected override void Begin() => start = read();

    private protected override void Show(float share, bool quietly) => write(start, Shape(share));
}

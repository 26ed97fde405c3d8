namespace Nookery.Game;

/// <summary>Starts a show that wins nothing by itself and waits until it is over, so that no popup comes before it.</summary>
public sealed class ShowPhase : Phase
{
    public Signal onBegin = new();
    public float seconds;

    public override void Begin()
    {
        base.Begin();
        onBegin.Invoke();
        this.Later(seconds, OnWin);
    }
}

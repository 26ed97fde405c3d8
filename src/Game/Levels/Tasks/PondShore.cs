namespace Nookery.Game;

/// <summary>Turns the fish on its object back towards the middle whenever it has left the deep water.</summary>
public sealed class PondShore : Component
{
    const float SharpestTurn = 70;

    /// <summary>Leave room around it for the turn.</summary>
    public Bounds water;

    Fish_Boid2D fish;

    protected override void OnStarted() => fish = Get<Fish_Boid2D>()!;

    protected override void OnFrame()
    {
        if (water.Flat.Contains(Object.Position.XY()))
            return;

        var heading = Heading.AngleOf(fish.direction);
        var turn = Maths.TurnBetween(heading, Heading.AngleOf((water.Center - Object.Position).XY()));
        fish.Steer(heading + Maths.Clamp(turn, -SharpestTurn, SharpestTurn));
    }
}

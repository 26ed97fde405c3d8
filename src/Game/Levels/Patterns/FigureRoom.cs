namespace Nookery.Game;

/// <summary>The script of a normal room that hands items over to figures. It stands on the room itself, and never has a turn.</summary>
public abstract class FigureRoom : LevelVipBase
{
    public override void Declare(Needs needs)
    {
        needs.That(Object == needs.Room, "it must stand on the room itself: as a phase it would never end");
        needs.OnePlacingPhase();
    }
}

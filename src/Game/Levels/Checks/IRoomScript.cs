namespace Nookery.Game;

/// <summary>A script that says what it needs of its room, so that a room without it fails the build instead of standing still.</summary>
public interface IRoomScript : IChecked
{
    /// <summary>Runs on the room's template: all fields are set, and no moment has run.</summary>
    void Declare(Needs needs);

    IEnumerable<string> IChecked.Check() => Needs.UnmetOf(this);
}

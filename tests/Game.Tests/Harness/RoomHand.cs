namespace Nookery.Game.Tests;

/// <summary>Does by real touches what a room asks for beside placing. Every derived class is found and used by the tests' player.</summary>
abstract class RoomHand
{
    static readonly RoomHand[] all =
    [
        .. from type in typeof(RoomHand).Assembly.GetTypes()
           where type.IsSubclassOf(typeof(RoomHand)) && !type.IsAbstract
           select (RoomHand)Activator.CreateInstance(type)!,
    ];

    /// <summary>Gives a turn to each thing that shows in the room and has a hand, and to a phase only while it runs.</summary>
    public static void TakeTurns(GameRun game)
    {
        var level = game.Level;
        foreach (var thing in level.Object.Branch().SelectMany(obj => obj.Components).ToList())
        {
            foreach (var hand in all)
            {
                var isDue = thing is not Phase phase || level.phases.ElementAtOrDefault(level.currentIndex) == phase;
                if (isDue && thing.Exists() && thing.Object.IsActiveInScene && !level.IsCompleted)
                    hand.TakeTurn(game, thing);
            }
        }
    }

    protected abstract void TakeTurn(GameRun game, Component thing);
}

/// <summary>The hand for one kind of phase or thing. It is asked every second, and does nothing when nothing is to be done.</summary>
abstract class RoomHand<T> : RoomHand where T : Component
{
    protected abstract void Play(GameRun game, T thing);

    protected sealed override void TakeTurn(GameRun game, Component thing)
    {
        if (thing is T own)
            Play(game, own);
    }
}

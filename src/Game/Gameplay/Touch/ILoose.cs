namespace Nookery.Game;

/// <summary>Something that stays in the room where the player has let go of it.</summary>
public interface ILoose
{
    SceneObject Object { get; }

    /// <summary>It waits to be taken up again.</summary>
    bool IsLoose { get; }

    /// <summary>Comes to rest where it is, or as near to that as a finger reaches it.</summary>
    void Lie();
}

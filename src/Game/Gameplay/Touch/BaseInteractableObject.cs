namespace Nookery.Game;

public enum InteractionType { None, Tap, Drag, Drop, Swipe, Rub, Move, Drag3D }

/// <summary>Something in a level that can be touched. Its kind tells the <see cref="InteractHandler"/> which operations to call.</summary>
public abstract class BaseInteractableObject : Component
{
    public const string InteractableTag = "Interactable";

    public InteractionType TypeOfInteraction { get; set; }

    /// <summary>Its task is finished; what that means is up to the derived class.</summary>
    public bool isComplete { get; set; }

    /// <summary>Moves in x and y and keeps the depth.</summary>
    public virtual void SetPosition(Vector3 position) => Object.Position = position.WithZ(Object.Position.Z);

    /// <summary>Called on creation: from now on touches find the object.</summary>
    protected void MakeInteractable(InteractionType kind) => (TypeOfInteraction, Object.Tag) = (kind, InteractableTag);
}

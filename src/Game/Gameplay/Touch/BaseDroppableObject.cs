namespace Nookery.Game;

/// <summary>A place where something is dropped. It is never picked up itself.</summary>
public class BaseDroppableObject : BaseInteractableObject
{
    protected override void OnCreated() => MakeInteractable(InteractionType.Drop);

    public virtual void DropIn(BaseDraggableObject dropped) { }
}

namespace Nookery.Game;

/// <summary>Marks something that only scripts move: the dispatcher refuses a touch on it.</summary>
public class BaseMoveableObject : BaseInteractableObject
{
    protected override void OnCreated() => MakeInteractable(InteractionType.Move);
}

namespace Nookery.Game;

/// <summary>One look of an item in a VIP room, on a child of the item, with a picture and reaction steps of its own.</summary>
public class ItemVip : Component
{
    public SpriteRenderer spriteRenderer;
    public List<InteractionAction> actions = [];
    public InteractionAction actionsEnd = new();

    /// <summary>False lets a step that would play a clip only hide the picture.</summary>
    public bool isReplayAnim = true;

    FlatLook look;

    public int layerID { get; private set; }

    /// <summary>Its index among the item's variants, which is also the skin that its figure wears.</summary>
    public int stt { get; private set; }

    public Skeleton? skeletonAnimation => actions.Find(static step => step.type == OnDone.RunAnim)?.anim;

    protected override void OnCreated() => look = new(this, spriteRenderer, actions);

    protected override void OnDisabled()
    {
        Tween.Kill(this);
        Tween.Kill(actions);
    }

    /// <summary>Shows it afresh and runs its steps.</summary>
    public void OnChoose(int order, int index, bool isTween)
    {
        Dress(order, index, idleNumber: order);
        if (!isTween || !spriteRenderer.Enabled || skeletonAnimation is not null)
        {
            RunSteps();
            return;
        }

        Object.LocalScale = Vector3.Zero;
        Object.ScaleTo(1, 0.5f).Eased(Ease.OutBack).WithId(this).Then(RunSteps);
    }

    /// <summary>Shows it as it is when all its steps have run.</summary>
    public void OnLoad(int order, int index, int idleNumber)
    {
        Dress(order, index, idleNumber);
        look.Settle();
    }

    public void OnLevelDone() => look.End(actionsEnd);

    /// <summary>Takes its item's order. Its overlays keep their authored ones, but for a <paramref name="shift"/> of the phase.</summary>
    public void MoveToOrder(int order, int shift = 0) => look.MoveTo(layerID = order, shift);

    void Dress(int order, int index, int idleNumber)
    {
        (layerID, stt) = (order, index);
        Object.LocalScale = Vector3.One;
        look.Seat(order, idleNumber);
        if (skeletonAnimation is not { } figure)
            return;

        if (index < figure.Skins.Count)
            figure.WearSkin(index);
        figure.ResetPose();
    }

    void RunSteps() => ReactionStep.RunInTurn(actions, Object, step =>
    {
        if (step.type == OnDone.RunAnim && !isReplayAnim)
            spriteRenderer.Enabled = false;
        else if (step.type != OnDone.SetActiveObject)
            look.Run(step);
    });
}

namespace Nookery.Game;

/// <summary>A toy that, once some slots are filled, answers a tap with a row of clips, the last of which loops.</summary>
public sealed class TapInteractionItem : BaseTappableObject, IRoomScript
{
    /// <summary>Hidden until the last clip starts.</summary>
    public List<Item> items = [];

    public List<Placement> placements = [];
    public Skeleton anim;

    public List<string> animName = [];

    AnimSequenceStateMachine? animFSM;

    public bool isInteraction { get; private set; }

    public void Declare(Needs needs) => needs.Figure(anim).Clips(2, animName);

    public override void TapOn()
    {
        if (!isInteraction && placements.TrueForAll(static slot => slot.isDone))
            InteractionItem();
    }

    public void InteractionItem()
    {
        animFSM ??= new(anim, animName);
        animFSM.SetOnFinishedCallback(() => SetPlaying(false));
        animFSM.StartSequence(isLoop: true);
        SetPlaying(true);
    }

    void SetPlaying(bool isPlaying)
    {
        isInteraction = isPlaying;
        items.ForEach(item => item.OrNull()?.Object.SetActive(!isPlaying));
    }
}

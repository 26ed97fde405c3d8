namespace Nookery.Game;

/// <summary>The few things that scripts ask of the skeleton on the same object. Without one, nothing happens.</summary>
public abstract class SkeletonHandle : Component
{
    // Looked up on first use, because another component's "created" may come first.
    public Skeleton? anim => field ??= Get<Skeleton>();

    public void SetSkin(string skinName)
    {
        anim?.WearSkin(skinName);
        anim?.ResetPose();
        anim?.ClearTrack(0);
    }

    public void SetSpeed(float speed) => anim?.speed = speed;

    public void SetSpeedAnim(float speed) => SetSpeed(speed);

    public void SetActiveSlot(string slotName, bool state)
    {
        if (anim?.HasSlot(slotName) == true)
            anim.SetSlotAlpha(slotName, state ? 1 : 0);
    }

    public void SetActiveAttachment(string slotName, string attachmentName)
    {
        if (anim?.HasSlot(slotName) == true)
            anim.SetLook(slotName, attachmentName);
    }
}

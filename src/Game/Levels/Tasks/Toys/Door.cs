/*
 * Switches a door between its two pictures and opens or closes its slot to match a request. A tap
 * reaches TapOn, which passes it to InteractionDoor only while isInteraction is false, and
 * ChangeDoorStatus applies the result. That flag starts true and is cleared only by the timer in
 * ChangeDoorStatus.
 */
namespace Nookery.Game;

/// <summary>A door of two pictures. It takes no tap until the room has opened or closed it once.</summary>
public sealed class Door : Closure
{
    const float LockSeconds = 0.2f;

    public SceneObject doorClose, doorOpen;
    public bool isOpenDoor;

    protected override void OnCreated() => isInteraction = true;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.That(needs.All<SwitchDoor>().Any(each => each.door == this), "a door needs a SwitchDoor");

        Action[] unlocking = [OpenDoor, CloseDoor, InteractionDoor];
        needs.That(unlocking.Any(needs.IsCalled), "nothing opens or closes the door once, so it would never take a tap");
    }

    public void TapOn()
    {
        if (!isInteraction)
            InteractionDoor();
    }

    /// <summary>
    /// The flip happens first and its new value is the argument, so picture and slot agree: from
    /// false, isOpenDoor becomes true and true is passed on.
    /// </summary>
    public void InteractionDoor() => ChangeDoorStatus(isOpenDoor = !isOpenDoor);

    public void OpenDoor() => ChangeDoorStatus(true);

    public void CloseDoor() => ChangeDoorStatus(false);

    /// <summary>The slot follows <paramref name="isOpen"/>; the picture follows <see cref="isOpenDoor"/>.</summary>
    public void ChangeDoorStatus(bool isOpen)
    {
        if (!doorClose.Exists() || !doorOpen.Exists() || !homeDecorBase.Exists() || !placement.Exists())
        {
            Log.Error("Door components are not set up correctly.");
            return;
        }

        doorOpen.SetActive(isOpenDoor);
        doorClose.SetActive(!isOpenDoor);
        SetOpen(isOpen);
        Object.SetActive(true);
        isInteraction = true;
        this.Later(LockSeconds, () => isInteraction = false);
    }
}

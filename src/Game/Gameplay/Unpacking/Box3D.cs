namespace Nookery.Game;

/// <summary>The box of a solid room. Its clips call <c>SpawnItem</c>, <see cref="OnDoneSpawn"/> and <see cref="SetInactive"/>.</summary>
public class Box3D : RoomBox
{
    public ClipPlayer animator;
    public SceneObject boxObject;

    bool isDoneAnim = true;

    public override void Appear()
    {
        base.Appear();
        boxObject.SetActive(true);
        animator.Play("Appear");
    }

    public override void TapOn()
    {
        if (!isDoneAnim)
            return;

        isDoneAnim = !isOpenBox;
        animator.Play(isOpenBox ? "Spawn" : "Open");
        isOpenBox = true;
    }

    // It must not cut a release short, whose end lets the box take taps again.
    public override void HightLight()
    {
        if (animator.Object.IsActiveInScene && isDoneAnim && !isDisappear)
            animator.Play("Highlight");
    }

    public void OnDoneSpawn()
    {
        isDoneAnim = true;
        if (!isDisappear)
            return;

        animator.Play("Disappear");
        Get<SolidCollider>()?.Enabled = false;
    }

    public void SetInactive() => Object.SetActive(false);
}

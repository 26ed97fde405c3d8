/*
 * Turns the tracker's purchase count into the look of one step, and lets a click buy only if the
 * last UpdateState left it unlocked.
 */
namespace Nookery.Game;

/// <summary>One step of a chain: taken, open, or locked until those before it are taken.</summary>
public abstract class ChainStep : BundleSlot
{
    public ClipPlayer? lockedOverlay;
    public SceneObject? purchasedOverlay;
    public SceneObject? currentHighlight;

    public bool unlocked { get; private set; }

    public void UpdateState(StepProgressTracker tracker)
    {
        var isTaken = tracker.IsStepPurchased(bundleIndex);
        // IsStepUnlocked also holds for taken steps, so those are ruled out: after 2 purchases,
        // steps 0 and 1 are taken, 2 is open and 3 is locked.
        unlocked = !isTaken && tracker.IsStepUnlocked(bundleIndex);
        purchasedOverlay?.SetActive(isTaken);
        lockedOverlay?.Object.SetActive(!isTaken && !unlocked);
        currentHighlight?.SetActive(unlocked);
        buyButton.Object.SetActive(!isTaken);
    }

    public override void OnBuy()
    {
        if (unlocked)
        {
            base.OnBuy();
            return;
        }

        lockedOverlay?.CrossFade("LockLock", 0.1f);
        UIManager.Instance.NotifyContent("Please buy previous pack");
    }
}

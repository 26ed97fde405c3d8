namespace Nookery.Game;

/// <summary>Sells a package's bundles in order. A taken step leaves, the others move up through the slots, and the next comes in.</summary>
public abstract class StepChainPopup : UIPackPopup
{
    public SceneObject stepParent;
    public Template stepTemplate;

    /// <summary>The places of the steps that show at one time.</summary>
    public PackHolder[] packHolders = [];

    public float collapseDuration = 0.4f;

    readonly List<ChainStep> steps = [];
    StepProgressTracker tracker = null!;

    /// <summary>In the order of their slots.</summary>
    public IReadOnlyList<ChainStep> Steps => steps;

    protected override CountdownStyle TimeStyle => CountdownStyle.Hours;

    protected float StepSeconds => collapseDuration / 2;

    public override void Setup(IAPPackageInfo packageInfo, int tier)
    {
        base.Setup(packageInfo, tier);
        tracker = new(packageInfo.packType, packageInfo.bundles.Length);

        // A chain without an end in time is over as soon as it begins.
        Expiry ??= ShopTime.Now;
        if (tracker.IsCompleted)
            Hide();
        else
            CollapseAndFill(animate: false);
    }

    public override int StockOf(IAPPackageInfo info) => info.bundles.Length;

    public override bool CanClaim(IAPPackageInfo info, int index) => true;

    protected override void OnBuyPack(IAPPackageInfo info, IAPBundleInfo bundle)
    {
        if (tracker.IsCompleted)
        {
            Hide();
            return;
        }

        if (steps.FindLast(step => tracker.IsStepPurchased(step.bundleIndex)) is not { } taken)
            return;

        steps.Remove(taken);
        taken.UpdateState(tracker);
        Leave(taken).EndsWith(Object).Then(() =>
        {
            taken.Object.Destroy();
            CollapseAndFill(animate: true);
        });
    }

    protected abstract Tween Leave(ChainStep step);

    /// <summary>Hides a new step at once, and gives the motion that brings it in.</summary>
    protected abstract Tween Enter(ChainStep step);

    void CollapseAndFill(bool animate)
    {
        var delay = steps.Zip(packHolders, MoveUp).DefaultIfEmpty().Max();
        var next = steps is [.., var last] ? last.bundleIndex + 1 : tracker.CurrentStep;
        for (; steps.Count < packHolders.Length && next < tracker.TotalSteps; next++)
        {
            var step = stepTemplate.Spawn<ChainStep>(stepParent);
            step.Initialize(packageInfo.bundles[next], this, next);
            step.Object.Rect!.position = packHolders[steps.Count].rectTransform.position;
            (step as UIEndlessOfferStep)?.SetBackground(packHolders[next % packHolders.Length].background);
            steps.Add(step);
            if (animate)
                Enter(step).After(delay);
        }

        foreach (var (index, slot) in packHolders.Index())
            slot.arrow?.SetActive(index < steps.Count);
        steps.ForEach(step => step.UpdateState(tracker));
    }

    /// <summary>Sideways first, then up or down. Gives the seconds that it takes.</summary>
    float MoveUp(ChainStep step, PackHolder slot)
    {
        var (rect, to) = (step.Object.Rect!, slot.rectTransform.position);
        var seconds = 0f;
        if (Math.Abs(rect.position.X - to.X) > 1)
        {
            rect.SlideXTo(to.X, StepSeconds).Eased(Ease.InOutCubic);
            seconds += StepSeconds;
        }

        if (Math.Abs(rect.position.Y - to.Y) > 1)
        {
            rect.SlideYTo(to.Y, StepSeconds).Eased(Ease.InOutCubic).After(seconds);
            seconds += StepSeconds;
        }

        return seconds;
    }

    /// <summary>One place of the chain; it has the anchors of the steps.</summary>
    public sealed class PackHolder
    {
        public CanvasRect rectTransform;
        public Sprite? background;

        /// <summary>Leads to this place, and is hidden while it is empty.</summary>
        public SceneObject? arrow;
    }
}

/*
 * Shows a reward's icon and amount, flies them in from another object and adds the reward to the
 * player on Claim. SetReward fills the fields that the rest reads, so it belongs before SetFly,
 * whose slide uses dur and hovering. Claim does not wait for the motion and pays what resType and
 * count hold at that moment.
 */
namespace Nookery.Game;

/// <summary>One reward of a win popup, which flies from where it was won to its own place and hovers there.</summary>
public class ItemRewardFly : Component
{
    public RES_type resType;
    public Image iconReward;
    public int count;
    public CanvasRect content;
    public Ease ease = Ease.OutBack;
    public float dur = 1;
    public bool hovering;
    public Text textCount;

    /// <summary>The plain glow, which gives way to the resource's own effect.</summary>
    public SceneObject? eff;

    SceneObject? ownEffect;

    protected override void OnStarted() => iconReward.sprite = DataManager.Instance.GetInfoResource(resType).icon;

    protected override void OnDisabled() => Tween.Kill(content.Object);

    public void SetReward(RES_type type, int count, bool hovering, float dur, bool vfx)
    {
        (resType, this.count, this.hovering, this.dur) = (type, count, hovering, dur);
        var info = DataManager.Instance.GetInfoResource(type);
        textCount.SetAmount(RewardAmounts.InMinutes(type, count));
        iconReward.sprite = info.icon;
        if (!vfx)
            return;

        eff?.SetActive(false);
        // The effect of an earlier reward goes first, or effects would pile up under the content.
        ownEffect.OrNull()?.Destroy();
        ownEffect = info.FX?.Spawn(content.Object);
        ownEffect?.MakeFirst();
    }

    public void SetFly(SceneObject posStart) => Run(Fly(posStart));

    public void Claim()
    {
        if (resType == RES_type.HEART_UNLIMITED)
            DataManager.AddHeart(count, true, "");
        else
            GameRes.AddRes(resType, count, "");
    }

    IEnumerator<Wait> Fly(SceneObject start)
    {
        Tween.Kill(content.Object);
        content.Object.SetActive(false);
        yield return Wait.Seconds(0.1f);

        content.Object.SetActive(true);
        // The start is taken from the other object's position, but the slide ends at the content's
        // own zero, so that is where the reward must rest.
        content.Object.Position = start.Position;
        content.SlideTo(Vector2.Zero, dur).Eased(ease).Then(hovering ? Hover : null);
    }

    /// <summary>
    /// Swings without end until the tweens of the content are killed, by OnDisabled or by the next
    /// flight.
    /// </summary>
    void Hover() => content.SlideYTo(-20, 1.5f).Eased(Ease.InOutSine).Swing();
}

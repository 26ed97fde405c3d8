/*
 * Runs every reward effect as a flight paired with a payment. Start records the payment in owed,
 * and FlyThenSettle steps through the flight and then has Settle pay. Payments follow fixed waits,
 * not the landing of an icon, so tweens only carry the picture. Switching the component off kills
 * the tweens, clears the icons and pays whatever is still owed. The coins are reused by each
 * burst, while the other icons are spawned under spawnPos and destroyed.
 */
namespace Nookery.Game;

/// <summary>
/// Shows where rewards go: coins burst and fly to their counter, other icons to a button. The children of its object are the coins.
/// Callers pay in the callbacks, so each callback runs exactly once, at the latest when the effect is switched off.
/// </summary>
public class ResourcesFx : Component
{
    const float LongestStagger = 0.3f;
    const float FlightSeconds = 0.45f;
    const float CoinsOwedAfter = 0.55f;
    const float RewardOwedAfter = 0.85f;
    const float IconSpacing = 210;

    /// <summary>How far from their start the coins appear, in units.</summary>
    public float range = 1.2f;

    /// <summary>The seconds in which an icon grows.</summary>
    public float moveTime = 0.4f;

    /// <summary>The seconds for which it rests before it flies.</summary>
    public float delayTime = 0.1f;

    /// <summary>The first is the coin.</summary>
    public List<Sprite> icons;

    public SceneObject coinIconPos;
    public SceneObject heartIconPos;
    public SceneObject posStartDefault;
    public ParticleEmitter? vfxPlay;
    /// <summary>
    /// OnDisabled destroys all children of this object, so nothing lasting may be placed under it.
    /// </summary>
    public SceneObject spawnPos;
    public Template boosterTemplate;
    public SceneObject? blockerPanel;
    public Curve? curve;

    /// <summary>
    /// Payments not yet made. Being in this list is what entitles a payment to run.
    /// </summary>
    readonly List<Action> owed = [];

    protected override void OnDisabled()
    {
        // Killed tweens never reach the step that hides their coin, so the coins are hidden by
        // hand.
        Tween.Kill(this);
        foreach (var coin in Object.Children)
            coin.SetActive(false);

        spawnPos.OrNull()?.DestroyChildren();
        SettleAll();
    }

    protected override void OnQuit() => SettleAll();

    public void PlayClaimCoinFx(Action? callBack, SceneObject? posStart = null)
    {
        Start(BurstCoins((posStart ?? posStartDefault).Position), () => callBack?.Invoke());
        PlaySounds(moveTime);
    }

    /// <summary>The icons start side by side at <see cref="spawnPos"/>; boosters fly to <paramref name="posEnd"/>.</summary>
    public void PlayClaimResourceFx(Action<int>? callBack, IReadOnlyList<DataResource> rewardDatas, SceneObject posEnd)
    {
        var isHaveGold = rewardDatas.Any(reward => reward.dataTypeResource.type == RES_type.GOLD);
        // Icons move closer when the row would not fit: on a width of 1080, 3 rewards keep 210,
        // but 6 get (1080 - 210) / 6 = 145.
        var spacing = Math.Min(IconSpacing, (Screen.Width - IconSpacing) / rewardDatas.Count);

        foreach (var (i, reward) in rewardDatas.Index())
        {
            // Centres the row on zero: 3 rewards at 210 stand at -210, 0 and 210.
            var x = (i - (rewardDatas.Count - 1) / 2f) * spacing;
            Start(FlyReward(reward, x, turn: i * 0.1f + (isHaveGold ? 0.3f : 0), posEnd), () => callBack?.Invoke(i));
        }

        PlaySounds(moveTime + 0.3f);
    }

    static void PlaySounds(float landingAfter)
    {
        AudioManager.Instance.PlayOneShot("bonuscoins", 1, 1, 0);
        AudioManager.Instance.PlayOneShot("addcoin", 1, 1, landingAfter);
    }

    void Start(IEnumerator<Wait> flight, Action payment)
    {
        // Recorded before the check below, because Settle pays only what it finds in the list.
        owed.Add(payment);
        if (!IsRunning)
        {
            Settle(payment);
            return;
        }

        blockerPanel?.SetActive(true);
        Run(FlyThenSettle(flight, payment));
    }

    IEnumerator<Wait> FlyThenSettle(IEnumerator<Wait> flight, Action payment)
    {
        // Stepped by hand, so that the payment follows the flight's last wait within the same
        // routine.
        while (flight.MoveNext())
            yield return flight.Current;

        Settle(payment);
    }

    void Settle(Action payment)
    {
        blockerPanel.OrNull()?.SetActive(false);
        // Removal comes before the call and succeeds once, so a payment that leads back here
        // cannot run twice.
        if (owed.Remove(payment))
            Log.Guard(payment, this);
    }

    void SettleAll()
    {
        // Each pass removes the entry it pays, and a payment may add another, so the list is read
        // afresh instead of enumerated.
        while (owed.Count > 0)
            Settle(owed[0]);
    }

    IEnumerator<Wait> BurstCoins(Vector3 start)
    {
        DebugSystem.Log("Check pos " + Object.Parent?.Name);
        foreach (var coin in Object.Children)
        {
            // A coin may still be in flight from an earlier burst, which this one takes over.
            Tween.Kill(coin);
            coin.SetActive(true);
            coin.Get<Image>()!.sprite = icons[0];
            coin.Position = start + new Vector3(Dice.Range(-range, range), Dice.Range(-range, range), 0);
            GrowAndFly(coin, coinIconPos, () => coin.SetActive(false));
        }

        // With the default times a coin lands 0.95 to 1.25 seconds after the start, so the payment
        // falls due while coins are still flying.
        yield return Wait.Seconds(CoinsOwedAfter);
    }

    IEnumerator<Wait> FlyReward(DataResource reward, float x, float turn, SceneObject posEnd)
    {
        var flyer = boosterTemplate.Spawn<FlyingReward>(spawnPos);
        flyer.Object.Rect!.position = new(x, 0);
        flyer.Show(reward);

        switch (reward.dataTypeResource.type)
        {
            case RES_type.HEART or RES_type.HEART_UNLIMITED:
                GrowAndFly(flyer.Object, heartIconPos, flyer.Vanish);
                break;

            case RES_type.GOLD:
                yield return Wait.Seconds(Dice.Range(0, LongestStagger));
                // This burst is only for show and runs beside the flight; the reward is paid by
                // the wait at the end of this method.
                Run(BurstCoins(flyer.Object.Position));
                flyer.Vanish();
                break;

            default:
                // The icon already stands in the row while it waits. The third reward in a list
                // with gold waits 0.2 + 0.3 = 0.5 seconds, lands at about 1.15 and is paid at
                // 1.35.
                yield return Wait.Seconds(turn);
                Fly(flyer.Object, posEnd, seconds: 0.55f).Eased(curve).Then(() => Land(flyer, posEnd));
                break;
        }

        yield return Wait.Seconds(RewardOwedAfter);
    }

    void GrowAndFly(SceneObject icon, SceneObject target, Action arrived)
    {
        icon.LocalScale = Vector3.Zero;
        icon.ScaleTo(1, moveTime).Eased(Ease.OutElastic).After(Dice.Range(0, LongestStagger)).WithId(this)
            .Then(() => Fly(icon, target, FlightSeconds).Eased(Ease.InOutQuad).Then(arrived));
    }

    Tween Fly(SceneObject icon, SceneObject target, float seconds)
    {
        // Shrinking starts later than the move. With the default delay it ends at 0.2 + 0.45 =
        // 0.65 seconds, just when a move of 0.55 seconds arrives.
        icon.ScaleTo(0.8f, FlightSeconds).Eased(Ease.InOutQuad).After(2 * delayTime).WithId(this);
        return icon.MoveTo(target.Position, seconds).After(delayTime).WithId(this);
    }

    void Land(FlyingReward flyer, SceneObject target)
    {
        vfxPlay?.Restart();
        // This pulse does not carry the effect's id, so OnDisabled does not kill it by that id and
        // leave the target enlarged.
        target.ScaleTo(1.1f, 0.03f).Eased(Ease.OutElastic).Then(() => target.LocalScale = Vector3.One);
        flyer.Vanish();
    }
}

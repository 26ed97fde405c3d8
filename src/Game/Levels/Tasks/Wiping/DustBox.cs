/*
 * Plays the box's opening on a tap, starts the level's timer and releases the vacuum when the clip
 * raises its event. Disabling the collider in TapOn is what makes IsShut false.
 */
namespace Nookery.Game;

/// <summary>The box out of which one tap brings the vacuum cleaner.</summary>
public sealed class DustBox : BaseTappableObject, IRoomScript
{
    const string Open = "unbox_open", Close = "unbox_close", ItemOut = "item-out";

    public Skeleton anim;
    public ScratchCardManager phase;
    public DustCollector dustCollector;

    public bool spawned { get; private set; }

    public bool IsShut => Get<FlatCollider>() is { Enabled: true };

    protected override void OnStarted() => anim.EventReached += (_, _) => SpawnItem();

    public void Declare(Needs needs) => needs.Figure(anim).Clips(Open, Close).Event(Open, ItemOut);

    public override void TapOn()
    {
        base.TapOn();
        anim.Play(Open);
        anim.Queue(Close);
        phase.level.StartTimer();
        Get<FlatCollider>()?.Enabled = false;
    }

    void SpawnItem()
    {
        // The handler ignores which event arrived, so this flag keeps a later one from spawning
        // the vacuum again.
        if (spawned)
            return;

        spawned = true;
        AudioManager.Instance.PlayOneShot("Spawn", volume: 0.9f, pitch: 0.8f);
        GameHelper.Current?.Vibrate(Type_vibreate.Vib_Medium);
        dustCollector.Spawn();
    }
}

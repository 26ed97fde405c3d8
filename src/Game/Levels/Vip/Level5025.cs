/*
 * Plays a boat and a track in answer to placed items, and a strike during the ending. PlayAnimBoat
 * hands the placed item on to the relay, while PlayAnimTrack gathers the track's items in a slot
 * group and waits for the group to be full. Show starts the ending and listens to its figure,
 * whose events go to EventEnding, until StopEnding takes the listener off.
 */
namespace Nookery.Game;

/// <summary>The fjord: a boat and a track, and in the end a sea serpent strikes.</summary>
public sealed class Level5025 : VipEnding
{
    const int FullTrackOrder = 40;

    static readonly Role track = Role.Arrives(41, 1);

    /// <summary>The event of the ending at which the serpent strikes.</summary>
    public string eventEnding;

    public ParticleEmitter hitFX;
    public PlayParallelAudio outroSfx;
    public PlayParallelAudio attackSfx;
    public Skeleton animBoat;
    public List<string> animNameBoats = [];
    public List<Placement> placementTracks = [];

    /// <summary>Go when the track's group starts.</summary>
    public List<Item> itemHiddens = [];

    public Skeleton animTrack;

    /// <summary>The whole group, and arrival and loop of the item 41.</summary>
    public List<string> animNameTracks = [];

    readonly Relay boat = new(80, 79, secondOrder: 80);
    readonly SlotGroup itemTracks = new();
    bool isTrack;

    protected override int EndingNames => 2;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animEnding).Event(animNameEnding.FirstOrDefault(), eventEnding);
        needs.That(!hitFX.Object.IsActive, "hitFX must be hidden");
        needs.Figure(animBoat).Clips(4, animNameBoats);
        boat.Declare(needs, PlayAnimBoat);
        needs.Figure(animTrack).Clips(3, animNameTracks);
        needs.Reaction(PlayAnimTrack).ByGroup(placementTracks, track);
    }

    public override void StopEnding()
    {
        base.StopEnding();
        animEnding?.EventReached -= EventEnding;
    }

    public void PlayAnimBoat(Item item) => boat.React(item, new(animBoat, animNameBoats));

    public void PlayAnimTrack(Item item)
    {
        if (!itemTracks.Collect(item, placementTracks))
            return;

        var act = new Act(animTrack, animNameTracks);
        if (item.id == track.Id)
        {
            act.Play(track, () => isTrack = true);
            item.Vanish();
        }

        // The group may be full while item 41 is still arriving, as when 41 is placed last, so the
        // loop of the whole group waits for isTrack instead of cutting that arrival short.
        if (itemTracks.IsComplete)
        {
            this.AsSoonAs(() => isTrack, () =>
            {
                act.Loop(0, FullTrackOrder);
                itemHiddens.Vanish(0.0025f);
            });
        }
    }

    protected override void Show()
    {
        outroSfx.PlaySound();
        animEnding!.Listen(EventEnding);
        PlayThenLoop();
    }

    void EventEnding(Playback entry, string name)
    {
        // The listener gets events by name, and those with another name must not set off the
        // strike.
        if (name != eventEnding)
            return;

        hitFX.Stop();
        hitFX.Show();
        attackSfx.PlaySound();
        // Sounds the outro again 1.5 seconds after the strike; Show has already played it once.
        this.Later(1.5f, outroSfx.PlaySound);
    }
}

namespace Nookery.Game;

/// <summary>The oasis: a caravan of camels, and a carpet that flies off with its rider in the end.</summary>
public sealed class Level5026 : VipEnding
{
    const float CamelLag = 0.05f;

    static readonly Role[] camels = [Role.Loops(43, 0), Role.Loops(44, 1), Role.Loops(45, 2)];

    public PlayParallelAudio outroSfx;
    public Skeleton animCamel;
    public List<string> animNameCamels = [];
    public Skeleton animAladin;
    public List<string> animNameAladins = [];

    readonly Relay carpet = new(102, 103);

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animCamel).Clips(3, animNameCamels);
        needs.Reaction(PlayAnimCamel).By(camels);
        needs.Figure(animAladin).Clips(4, animNameAladins);
        carpet.Declare(needs, PlayAnimAladin);
    }

    /// <summary>The later camels wait a moment, so that in a restored room the longest caravan is the last to be set.</summary>
    public void PlayAnimCamel(Item item)
    {
        void Join() => new Act(animCamel, animNameCamels).TakeOver(item, camels, after: 0.0025f);

        if (Role.Of(item, camels) is { Clip: > 0 } later)
            this.Later(later.Clip * CamelLag, Join);
        else
            Join();
    }

    public void PlayAnimAladin(Item item) => carpet.React(item, new(animAladin, animNameAladins));

    protected override void BeginEnding() => this.AsSoonAs(() => carpet.HasSecondArrived, base.BeginEnding);

    protected override void Show()
    {
        outroSfx.PlaySound();
        PlayOnce();
    }
}

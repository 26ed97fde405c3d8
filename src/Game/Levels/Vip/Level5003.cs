/*
 * Dresses the balloon in the chosen look before the camera moves, then lets it rise with sound in
 * Show, and in the second callback of BeginEnding loops it together with the bird. ShowOutcome
 * sets the same skin and hides objects without playing anything.
 */
namespace Nookery.Game;

/// <summary>The balloon meadow: the chosen balloon rises, and a bird greets it.</summary>
public sealed class Level5003 : VipEnding
{
    /// <summary>What the rising balloon takes the place of.</summary>
    public SceneObject objects;

    public Skeleton animBird;
    public string animNameBird;
    public Item itemVip;

    protected override int EndingNames => 2;

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.SoundOn(this);
        needs.AtLeast(2, itemVip.itemVips);
        needs.Figure(animEnding).Skins(itemVip.itemVips.Count);
        needs.Figure(animBird).Clips(animNameBird);
    }

    protected override void BeginEnding()
    {
        animEnding!.Wear(itemVip.currentChoose);
        ZoomInOutEnding(ShowOrWin, () =>
        {
            SetAnimEnding(animNameEnding[1], 0, loop: true);
            animBird.Loop(animNameBird);
            // Both clips loop and so never complete; a timer of three seconds brings the win
            // instead.
            this.Later(3, WinAndHandBack);
        });
    }

    protected override void Show()
    {
        OwnSound!.PlaySound();
        PlayOnce();
        this.Later(1, () => objects.SetActive(false));
    }

    protected override void ShowOutcome()
    {
        animEnding!.Wear(itemVip.currentChoose);
        objects.SetActive(false);
    }
}

namespace Nookery.Game;

/// <summary>The dinosaur dig: a digger fidgets, and in the end the bones wake.</summary>
public sealed class Level5023 : VipEnding
{
    public PlayParallelAudio outroSfx;
    public Skeleton animItem;

    /// <summary>The idle loop, and the fidget.</summary>
    public List<string> animNameItem = [];

    public float timePlayAnimItem = 5;

    protected override void OnFrame() => PlayAnimItem();

    public override void Declare(Needs needs)
    {
        base.Declare(needs);
        needs.Figure(animItem).Clips(2, animNameItem);
    }

    public void PlayAnimItem() => Fidget.Step(ref timePlayAnimItem, new(animItem, animNameItem), animItem.sortingOrder);

    protected override void Show()
    {
        this.Later(0.5f, outroSfx.PlaySound);
        PlayOnce();
    }
}

namespace Nookery.Game;

/// <summary>The suitcase's lock, which glows until it is tapped.</summary>
public sealed class Lock33D : BaseTappableObject, IRoomScript
{
    public Renderer outlinable;

    Lv33D? lv33D;

    SolidCollider TouchShape => Get<SolidCollider>()!;

    public void Declare(Needs needs) => needs.That(Get<SolidCollider>() is not null, "the lock needs a solid collider");

    public void Init(Lv33D lv33D)
    {
        this.lv33D = lv33D;
        TouchShape.Enabled = false;
    }

    public void Begin()
    {
        outlinable.material.outlineColor = Color.White;
        outlinable.OutlineTo(ItemBase.Green, seconds: 2).Swing().WithId(this);
        TouchShape.Enabled = true;
    }

    public override void TapOn()
    {
        base.TapOn();

        // Another tap would open the suitcase again, and end whichever phase is running by then.
        TouchShape.Enabled = false;
        Tween.Kill(this);
        outlinable.material.outlineColor = Color.Clear;
        lv33D?.OnSuitcaseOpen();
    }
}

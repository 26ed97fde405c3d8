namespace Nookery.Game;

/// <summary>A hand on the screen that keeps pointing at a thing of the scene until that is found.</summary>
public class HintHand : Component
{
    public ObjFind? target { get; private set; }

    protected override void OnLateFrame()
    {
        if (!target.Exists())
            return;

        if (target.isComplete)
        {
            target = null;
            Object.SetActive(false);
            return;
        }

        Object.Position = UIScreenPlayFindObject.Over(target, Object);
    }

    public virtual void SetTarget(ObjFind? target = null) => this.target = target;
}

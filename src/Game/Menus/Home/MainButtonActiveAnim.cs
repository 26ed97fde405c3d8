namespace Nookery.Game;

/// <summary>Makes the figure on a home button beg for attention, when it is told to or after some time.</summary>
public class MainButtonActiveAnim : Component
{
    public enum ActiveType { Notifi, Time }

    public ActiveType activeType;
    public float timeToActive = 5;
    public Skeleton skeleton;

    float m_timeActive;

    protected override void OnCreated() => m_timeActive = timeToActive;

    protected override void OnEnabled() => Idle();

    protected override void OnFixedStep()
    {
        if (activeType != ActiveType.Time)
            return;

        m_timeActive -= Time.FixedDelta;
        if (m_timeActive > 0)
            return;

        Active();
        m_timeActive = timeToActive;
    }

    public void Idle()
    {
        if (skeleton.Current()?.Name == "Idle")
            return;

        skeleton.Play("Active");
        skeleton.Queue("Idle", loop: true);
    }

    public void Active()
    {
        if (skeleton.Current()?.Name == "Active")
            return;

        skeleton.ClearTracks();
        skeleton.Play("Active", loop: true);
    }

    public void HandleNotifi(bool hasNews)
    {
        if (hasNews)
            Active();
        else
            Idle();
    }
}

/*
 * Switches a skeleton between a looping Active animation and a resting Idle loop. In Notifi mode
 * each frame compares the badge with the remembered hadNews and acts only on a change; in Time
 * mode the fixed steps count down and call Active at zero. Both modes share isBegging, which
 * Active sets and Idle clears.
 */
namespace Nookery.Game;

/// <summary>Makes the figure on a home button beg for attention, when it is told to or after some time.</summary>
public class MainButtonActiveAnim : Component
{
    public enum ActiveType { Notifi, Time }

    public ActiveType activeType;
    public float timeToActive = 5;
    public Skeleton skeleton;

    /// <summary>The button's badge: while it shows, there is news.</summary>
    public SceneObject? notification;

    float m_timeActive;
    bool hadNews;
    bool isBegging;

    protected override void OnCreated() => m_timeActive = timeToActive;

    protected override void OnEnabled()
    {
        // A badge that already shows now counts as a change, so the next frame begs again after
        // this Idle.
        hadNews = false;
        Idle();
    }

    protected override void OnFrame()
    {
        if (activeType == ActiveType.Notifi && notification is not null && notification.IsActive != hadNews)
            HandleNotifi(hadNews = !hadNews);
    }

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
        isBegging = false;
        if (skeleton.Current()?.Name == "Idle")
            return;

        skeleton.Play("Active");
        skeleton.Queue("Idle", loop: true);
    }

    public void Active()
    {
        // Repeated calls must not restart the loop from its beginning.
        if (isBegging)
            return;

        isBegging = true;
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

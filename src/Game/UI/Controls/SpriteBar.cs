/*
 * UpdateBar resizes the main bar at once and restarts two timers. OnFrame counts them down: the
 * trailing bar waits for shrinkTime before it follows, and the object is switched off when the
 * other runs out.
 */
namespace Nookery.Game;

/// <summary>A bar in the room with a second one that trails it. It hides three seconds after its last change.</summary>
public class SpriteBar : Component
{
    const float SecondsShown = 3;

    public SpriteRenderer fillbar;
    public SpriteRenderer? shrinkBar;
    public float shrinkTime;
    public bool scaleY;

    float shrinkTimer;
    float deactiveTimer;

    protected override void OnFrame()
    {
        if (deactiveTimer > 0 && (deactiveTimer -= Time.Delta) <= 0)
            Deactive();

        if (shrinkBar?.Object is not { } trail)
            return;

        // Each frame closes a tenth of the gap: from 1 towards 0.5 the trail goes to 0.95, then
        // 0.905.
        if (shrinkTimer > 0)
            shrinkTimer -= Time.Delta;
        else
            trail.LocalScale = trail.LocalScale with { X = float.Lerp(trail.LocalScale.X, fillbar.Object.LocalScale.X, 0.1f) };
    }

    public void Initialize()
    {
        Fill(1);
        Deactive();
    }

    public void UpdateBar(float normalizeAmount)
    {
        Object.SetActive(true);
        // Negative amounts count as 0; there is no upper limit.
        Fill(Math.Max(0, normalizeAmount));
        deactiveTimer = SecondsShown;
        shrinkTimer = shrinkTime;
    }

    public void Deactive() => Object.SetActive(false);

    void Fill(float amount)
    {
        var scale = fillbar.Object.LocalScale;
        fillbar.Object.LocalScale = new(amount, scaleY ? amount : scale.Y, scale.Z);
    }
}

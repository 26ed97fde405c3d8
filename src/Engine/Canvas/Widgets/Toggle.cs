namespace Nookery.Engine;

/// <summary>A widget that each click turns on or off: a tick box, a switch or a page dot.</summary>
public class Toggle : Widget, IClickTarget
{
    const float SecondsToSlide = 0.12f;

    /// <summary>Shown while it is on.</summary>
    public SceneObject? onLook;

    /// <summary>Shown while it is off.</summary>
    public SceneObject? offLook;

    /// <summary>Slides from x = −<see cref="knobReach"/> when off to x = +<see cref="knobReach"/> when on.</summary>
    public CanvasRect? knob;

    public float knobReach = 40;
    public Signal<bool> onChanged = new();

    bool on;

    [Authored]
    public bool isOn
    {
        get => on;
        set
        {
            if (value == on)
                return;

            SetQuietly(value);
            if (Object.IsLive)
                onChanged.Invoke(value);
        }
    }

    protected override void OnEnabled() => ShowState();

    protected override void OnStarted() => SlideKnob(float.MaxValue);

    protected override void OnFrame()
    {
        base.OnFrame();
        SlideKnob(2 * Math.Abs(knobReach) * Time.RealDelta / SecondsToSlide);
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (IsUsable)
            isOn = !on;
    }

    /// <summary>Turns it on or off without raising <see cref="onChanged"/>.</summary>
    public void SetQuietly(bool value)
    {
        on = value;
        if (Object.IsLive)
            ShowState();
    }

    void ShowState()
    {
        onLook?.SetActive(on);
        offLook?.SetActive(!on);
    }

    void SlideKnob(float step)
    {
        var goal = on ? knobReach : -knobReach;
        if (knob.Exists() && knob.position.X != goal)
            knob.position = knob.position with { X = Maths.MoveTowards(knob.position.X, goal, step) };
    }
}

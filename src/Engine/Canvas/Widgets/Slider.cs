namespace Nookery.Engine;

/// <summary>A number between two ends that the player drags along a track; a progress bar when it is not interactable.</summary>
public class Slider : Widget, IDragTarget
{
    public float min;
    public float max = 1;
    public bool wholeNumbers;

    /// <summary>It grows upwards instead of to the right.</summary>
    public bool vertical;

    /// <summary>Is stretched over the share of its parent that the value stands for.</summary>
    public CanvasRect? bar;

    /// <summary>Is filled to that share, for a bar that must be cut off instead of squeezed.</summary>
    public Image? filled;

    /// <summary>Travels from one end of its parent to the other.</summary>
    public CanvasRect? handle;

    public Signal<float> onChanged = new();

    float number;

    // A slider that is out of use is a progress bar, and that must not turn grey.
    public Slider() => disabledGrey = 0;

    [Authored]
    public float value
    {
        get => number;
        set
        {
            var before = number;
            SetQuietly(value);
            if (Object.IsLive && number != before)
                onChanged.Invoke(number);
        }
    }

    /// <summary>The value as a share from 0 at <see cref="min"/> to 1 at <see cref="max"/>.</summary>
    public float Share
    {
        get => max > min ? Math.Clamp((number - min) / (max - min), 0, 1) : 0;
        set => this.value = float.Lerp(min, max, value);
    }

    int Axis => vertical ? 1 : 0;

    protected override void OnEnabled() => SetQuietly(number);

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        OnDrag(pointer);
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        if (!IsUsable)
            pointer.HandOver(Pointers.TargetFrom<IDragTarget>(Object.Parent));
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!IsUsable)
            return;

        var track = (handle ?? bar)?.Object.Parent?.Rect ?? Object.Rect!;
        if (track.Extent[Axis] > 0)
            Share = (pointer.PositionIn(track) - track.Area.Min)[Axis] / track.Extent[Axis];
    }

    public void OnEndDrag(PointerEvent pointer)
    {
    }

    /// <summary>Sets the value without raising <see cref="onChanged"/>.</summary>
    public void SetQuietly(float value)
    {
        // A template may name the value before the ends.
        number = float.IsNaN(value) ? min : value;
        if (!Object.IsLive)
            return;

        number = Math.Clamp(wholeNumbers ? MathF.Round(number) : number, min, Math.Max(min, max));
        if (filled.Exists())
            filled.fill = Share;

        if (bar.Exists())
            Anchor(bar, 0, Share);

        if (handle.Exists())
            Anchor(handle, Share, Share);
    }

    void Anchor(CanvasRect part, float from, float to)
    {
        part.anchorMin = part.anchorMin.WithElement(Axis, from);
        part.anchorMax = part.anchorMax.WithElement(Axis, to);
    }
}

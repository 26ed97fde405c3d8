namespace Nookery.Engine;

/// <summary>What a clip can change about an object.</summary>
enum ClipAspect { Position, Rotation, Scale, Color, Opacity, Active, Size }

/// <summary>One aspect of one object, as four numbers that clips read, blend and write.</summary>
sealed class ClipChannel
{
    readonly SceneObject part;
    readonly ClipAspect aspect;
    readonly Group? group;
    readonly List<Renderer> renderers = [];

    public ClipChannel(SceneObject part, ClipAspect aspect)
    {
        this.part = part;
        this.aspect = aspect;

        group = aspect == ClipAspect.Opacity ? part.Get<Group>() : null;

        // A part that shows nothing itself stands for all that it holds.
        if (aspect is ClipAspect.Color or ClipAspect.Opacity)
            renderers = part.Get<Renderer>() is { } own ? [own] : part.GetAllInChildren<Renderer>();

        Rest = Read();
    }

    /// <summary>The value as it was authored.</summary>
    public Vector4 Rest { get; }

    /// <summary>The value when the running blend began.</summary>
    public Vector4 Before { get; set; }

    public Vector4 Read() => aspect switch
    {
        ClipAspect.Position => new(part.Rect?.position ?? part.LocalPosition.XY(), part.LocalPosition.Z, 0),
        ClipAspect.Rotation => part.LocalRotation.AsVector4(),
        ClipAspect.Scale => new(part.LocalScale, 0),
        ClipAspect.Active => new(part.IsActive ? 1 : 0),
        ClipAspect.Size => new(part.Rect?.size ?? default, 0, 0),
        _ when group is not null => new(group.opacity),
        _ when renderers.Count == 0 => Vector4.One,
        ClipAspect.Color => renderers[0].color.ToVector4(),
        _ => new(renderers[0].Opacity),
    };

    /// <summary>What keys ask for at a time, with what they leave out filled in from the rest pose.</summary>
    public Vector4 ValueOf(Keyframes keys, bool isRelative, float time, Ease ease)
    {
        var value = aspect == ClipAspect.Active ? keys.HeldAt(time) : keys.At(time, ease);

        switch (aspect)
        {
            case ClipAspect.Position:
                return isRelative ? Rest + value : keys.Width == 2 ? value with { Z = Rest.Z } : value;

            case ClipAspect.Rotation:
                var turn = Maths.Euler(keys.Width == 1 ? Vector3.UnitZ * value.X : value.AsVector3());
                return (isRelative ? Rest.AsQuaternion() * turn : turn).AsVector4();

            case ClipAspect.Scale:
                return (keys.Width == 2 ? value with { Z = 1 } : value) * (isRelative ? Rest : Vector4.One);

            default:
                return value;
        }
    }

    /// <summary>Shows a share of the way from <see cref="Before"/> to a value.</summary>
    public void Show(Vector4 value, float weight)
    {
        if (!part.Exists())
            return;

        Write(weight >= 1 || aspect == ClipAspect.Active ? value
            : aspect == ClipAspect.Rotation ? Quaternion.Slerp(Before.AsQuaternion(), value.AsQuaternion(), weight).AsVector4()
            : Vector4.Lerp(Before, value, weight));
    }

    void Write(Vector4 value)
    {
        switch (aspect)
        {
            case ClipAspect.Position:
                part.LocalPosition = value.AsVector3();
                part.Rect?.position = value.AsVector2();
                break;
            case ClipAspect.Rotation:
                part.LocalRotation = value.AsQuaternion();
                break;
            case ClipAspect.Scale:
                part.LocalScale = value.AsVector3();
                break;
            case ClipAspect.Active:
                part.SetActive(value.X > 0);
                break;
            case ClipAspect.Size:
                part.Rect?.size = value.AsVector2();
                break;
            case ClipAspect.Opacity when group is not null:
                group.opacity = value.X;
                break;
            default:
                foreach (var renderer in renderers)
                    renderer.color = aspect == ClipAspect.Color ? Color.FromVector4(value) : renderer.color.WithAlpha(value.X);
                break;
        }
    }
}

namespace Nookery.Game;

/// <summary>The parcel is cut open: for as long as a finger is down, anywhere, scissors snip along its outline.</summary>
public sealed class Level23Cut : Phase
{
    const string Snipping = "cutTool";
    const string Travelling = "cutMove";
    const float UnitsPerSecond = 5;
    const float ShutDegrees = 3;
    const float OpenDegrees = -7.5f;
    const float FadeSeconds = 0.5f;

    /// <summary>The seconds of one swing of the blades.</summary>
    public float cutAnimTime = 0.1f;

    /// <summary>The outline, which is cut from its last point to its first. Its object has the picture of what is cut out.</summary>
    public FlatPolygon collider;

    /// <summary>Drawn with its tips to the left: its x axis points back along the way.</summary>
    public SceneObject cutTool;

    public SpriteRenderer cut_1Fragment;
    public SpriteRenderer cut_2Fragment;

    /// <summary>Heard each time that the blades have opened and shut.</summary>
    public Sound? snip;

    Vector3 previous;
    float sinceSnip;

    public List<Vector3> allPoints { get; } = [];

    protected override void OnDestroyed() => StopListening();

    public override void Declare(Needs needs)
    {
        needs.AtLeast(2, collider.points);
        needs.That(collider.Get<SpriteRenderer>() is not null, "the outline's object needs a picture");
        needs.That(cutAnimTime > 0, "cutAnimTime must be above 0");
    }

    public override void SetUp(Level level, UIScreenGameplay uiGameplay)
    {
        base.SetUp(level, uiGameplay);
        GetAllPoints();
        allPoints.Reverse();
        cutTool.SetActive(true);
        collider.Object.SetActive(true);
        cut_1Fragment.Object.LocalAngles = new(0, 0, ShutDegrees);
        cut_2Fragment.Object.LocalAngles = new(0, 0, -ShutDegrees);
    }

    public override void Begin()
    {
        base.Begin();
        cut_1Fragment.RotateLocalTo(OpenDegrees, cutAnimTime).Eased(Ease.Linear).Swing().WithId(Snipping);
        cut_2Fragment.RotateLocalTo(-OpenDegrees, cutAnimTime).Eased(Ease.Linear).Swing().WithId(Snipping);

        previous = cutTool.Position;
        cutTool.FollowPathAtSpeed(allPoints, UnitsPerSecond).Eased(Ease.Linear).WithId(Travelling).WhenUpdated(Advance).Then(OnWin);

        InteractHandler.OnMouseDown += HandleOnMouseDown;
        InteractHandler.OnMouseUp += HandleOnMouseUp;
        HandleOnMouseUp();
    }

    public override void OnWin()
    {
        base.OnWin();
        cut_1Fragment.FadeTo(0, FadeSeconds).Then(() => cutTool.SetActive(false));
        cut_2Fragment.FadeTo(0, FadeSeconds);
        collider.Get<SpriteRenderer>()!.FadeTo(0, FadeSeconds).Then(() => collider.Object.SetActive(false));
        Tween.Kill(Snipping);
        StopListening();
    }

    /// <summary>The turn that points an x axis from the second point back to the first.</summary>
    static Vector3 AngleFromPosID(Vector3 firstPos, Vector3 secondPos)
    {
        var back = firstPos - secondPos;
        return back.Length() > 0.00001f ? new(0, 0, float.RadiansToDegrees(MathF.Atan2(back.Y, back.X))) : default;
    }

    void GetAllPoints()
    {
        allPoints.Clear();
        allPoints.AddRange(collider.points.Select(point => (point + collider.Object.LocalPosition.XY()).WithZ(0)));
    }

    void HandleOnMouseDown()
    {
        Tween.Resume(Snipping);
        Tween.Resume(Travelling);
    }

    void HandleOnMouseUp()
    {
        Tween.Pause(Snipping);
        Tween.Pause(Travelling);
    }

    void Advance()
    {
        var position = cutTool.Position;
        cutTool.Rotation = Quaternion.Lerp(cutTool.Rotation, Maths.Euler(AngleFromPosID(previous, position)), 0.2f);
        previous = position;

        sinceSnip += Time.Delta;
        if (sinceSnip < 2 * cutAnimTime)
            return;

        sinceSnip %= 2 * cutAnimTime;
        AudioManager.Instance.PlayOneShot(snip);
    }

    void StopListening()
    {
        InteractHandler.OnMouseDown -= HandleOnMouseDown;
        InteractHandler.OnMouseUp -= HandleOnMouseUp;
    }
}

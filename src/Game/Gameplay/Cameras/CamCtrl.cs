namespace Nookery.Game;

/// <summary>The rig of the room's camera: turns view boxes into limits for zooming and panning, and moves between views.</summary>
public class CamCtrl : Singleton<CamCtrl>
{
    const float Depth = -101;

    // The band of a room's picture in which its things stand, in pixels.
    const float ThingsHeight = 1200;
    const float ThingsAboveMiddle = 120;

    public Camera mainCamera;

    /// <summary>The local pose from which solid rooms are seen.</summary>
    public SceneObject mainCam3D;

    public PinchZoom pinchCamera;

    /// <summary>It shares its object with <see cref="pinchCamera"/>, and that object switches all gestures on and off.</summary>
    public DragPan dragCamera;

    /// <summary>Cameras that draw over the main one, always at its size.</summary>
    public List<Camera> overCams = [];

    (Bounds Close, Bounds Wide)? views;
    Tween? move;
    Tween? resize;
    Vector3 velocity;
    bool allowsPan = true;
    bool seesWidestOnly;
    (float Strip, int Height) lastFrame;

    /// <summary>Whether the last zoom that was asked for went in.</summary>
    public bool camIn { get; private set; }

    /// <summary><see cref="Level.Flat"/> or <see cref="Level.Solid"/>.</summary>
    public int mode { get; private set; } = Level.Flat;

    /// <summary>True while a script leads the camera beyond the room's limits.</summary>
    public bool IsLimitOff { get; private set; }

    SceneObject Eye => mainCamera.Object;

    // A banner lifts the tray. The room moves to the middle of what is left below the HUD, and shrinks where that is too little.
    protected override void OnFrame()
    {
        var strip = (SafeArea.Current?.GetHeightBanner() ?? 0) * Screen.Height;
        var level = GameManager.Current?.levelController.currentLevel;
        var scale = level is not null ? MathF.Min(1, 1 + (Screen.Height - Screen.MinHeight - strip) / ThingsHeight) : 1;

        mainCamera.Scale = scale;
        mainCamera.Middle = new(0.5f, 0.5f + (strip / 2 + ThingsAboveMiddle * (1 - scale)) / Screen.Height);
        foreach (var camera in overCams)
            (camera.Middle, camera.Scale) = (mainCamera.Middle, scale);

        if (lastFrame == (strip, Screen.Height))
            return;

        lastFrame = (strip, Screen.Height);
        UncoverLooseThings(level);
    }

    protected override void OnDestroyed()
    {
        CamInteract.OnStatusChanged -= AllowPan;
        Screen.Resized -= Refit;
    }

    public void Initialize()
    {
        pinchCamera.Enabled = dragCamera.Enabled = false;
        CamInteract.OnStatusChanged += AllowPan;
        Screen.Resized += Refit;
        pinchCamera.onZoomChanged.Add(SizeOverCams);
    }

    /// <summary>Puts the camera back into its first pose for a flat or a solid room.</summary>
    public void ChangeMode(int mode)
    {
        this.mode = mode;
        var isSolid = mode == Level.Solid;
        Object.Position = new(0, 0, Depth);
        Eye.LocalPosition = isSolid ? mainCam3D.LocalPosition : new(0, 0, Depth);
        Eye.LocalRotation = isSolid ? mainCam3D.LocalRotation : Quaternion.Identity;
        pinchCamera.Enabled = dragCamera.Enabled = pinchCamera.isRelative = allowsPan = true;

        // A room that was left in the middle of its ending must not hand that on.
        StopRoutines();
        EnableLimit();
    }

    public void EnableInteract() => pinchCamera.Object.SetActive(true);

    public void DisableInteract() => pinchCamera.Object.SetActive(false);

    public void EnableLimit() => SetLimitOff(false);

    public void DisableLimit() => SetLimitOff(true);

    /// <summary>The player may zoom between the two views, and pan within the wider one.</summary>
    public void SetLimitBounds(Bounds normal, Bounds zoom)
    {
        views = (normal, zoom);
        pinchCamera.isClamped = pinchCamera.keepsDepth = true;
        if (mode != Level.Solid)
        {
            (pinchCamera.minZoom, pinchCamera.maxZoom) = (GetOrthoSizeFromBound(normal), GetOrthoSizeFromBound(zoom));
            pinchCamera.limit = dragCamera.limit = zoom;
            return;
        }

        (pinchCamera.minZoom, pinchCamera.maxZoom) = (GetOrthoSizeFromBound3D(normal) * 0.9f, GetOrthoSizeFromBound3D(zoom) * 1.1f);
        var box = RotateBounds(zoom with { Center = zoom.Center + mainCam3D.LocalPosition }, Eye.LocalAngles);
        pinchCamera.limit = dragCamera.limit = box with { Size = box.Size.WithY(box.Size.Z * 1.2f) };
    }

    /// <summary>The size that shows a flat box: by its height where the screen is clearly wider than the box, else by its width.</summary>
    public float GetOrthoSizeFromBound(Bounds box) =>
        Screen.Aspect >= box.Size.X / (0.85f * box.Size.Y) ? box.Extents.Y : box.Extents.X / Screen.Aspect;

    /// <summary>The size that shows all of a box from where the camera looks.</summary>
    public float GetOrthoSizeFromBound3D(Bounds box)
    {
        var seen = box.Transformed(Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Eye.Rotation)));
        return MathF.Max(seen.Extents.X / mainCamera.Aspect, seen.Extents.Y);
    }

    public static Bounds RotateBounds(Bounds box, Vector3 angles) =>
        box.Transformed(Matrix4x4.CreateFromQuaternion(Maths.Euler(angles))) with { Center = box.Center };

    /// <summary>The nearest point that shows between two corners, given as shares of the screen: now, and in the widest view.</summary>
    public Vector3 Confine(Vector3 point, Vector2 min, Vector2 max)
    {
        if (pinchCamera.limit is not { } room)
            return point;

        var seen = mainCamera.WorldToViewport(point);
        var middle = mainCamera.WorldToViewport(room.Center.XY().WithZ(Eye.Position.Z)).XY();
        var shown = seesWidestOnly ? seen.XY() : Vector2.Clamp(seen.XY(), min, max);
        var goal = Vector2.Clamp(shown, InWidest(min), InWidest(max));
        return goal == seen.XY() ? point : mainCamera.ViewportToWorld(goal.WithZ(seen.Z));

        // Where a corner lies in the widest view, which has the room's middle in its own.
        Vector2 InWidest(Vector2 corner) => middle + (corner - mainCamera.Middle) * pinchCamera.maxZoom / mainCamera.size;
    }

    /// <summary>Brings a point to the middle of the picture. Gestures rest meanwhile, but for a mini-game's.</summary>
    public void MoveCamera(Vector3 position, float seconds, Action? complete = null, bool minigame = false)
    {
        var (rigFrom, eyeFrom) = (Object.Position, Eye.LocalPosition);
        var (rigTo, eyeTo) = mode == Level.Solid ? (position, mainCam3D.LocalPosition) : (rigFrom, position.WithZ(Depth) - rigFrom);

        // The limit already lies at the goal, and would pull the camera there at once.
        HoldGestures(holdsPlayer: !minigame, holdsLimit: true);
        Play(ref move, seconds, Ease.OutQuad, share =>
        {
            Object.Position = Vector3.Lerp(rigFrom, rigTo, share);
            Eye.LocalPosition = Vector3.Lerp(eyeFrom, eyeTo, share);
        }, () =>
        {
            HoldGestures(holdsPlayer: false, holdsLimit: false);
            complete?.Invoke();
        });
    }

    public void MoveSize(float size, float seconds, Ease ease, Action? end = null)
    {
        var from = mainCamera.size;
        Play(ref resize, seconds, ease, share => pinchCamera.JumpTo(Maths.Lerp(from, size, share)), end);
    }

    /// <summary>Zooms all the way in, to the close view, or all the way out.</summary>
    public void ZoomInOut(bool state, float seconds, Ease ease, Action? complete = null) => MoveSize(Aim(state), seconds, ease, complete);

    public void ZoomInOutToPoint(bool state, float seconds, Vector3 point, Ease ease, Action? complete = null) =>
        ZoomToPointSmooth(Aim(state), seconds, point, ease, complete);

    public void ZoomToPointSmooth(float size, float seconds, Vector3 point, Ease ease, Action? complete = null)
    {
        StopRoutines();
        KillTweens();
        Run(Glide(size, point, seconds, ease, 0, complete));
    }

    public void ZoomCamera(Bounds box, float seconds, Ease ease, float delay = 0, Action? complete = null)
    {
        StopRoutines();
        resize?.Kill();
        Run(Glide(GetOrthoSizeFromBound(box), null, seconds, ease, delay, complete));
    }

    /// <summary>One smooth step after an object, for a script that calls it in every frame.</summary>
    public void MoveCameraTransform(SceneObject target) =>
        Eye.Position = Maths.Follow(Eye.Position, target.Position.WithZ(Eye.Position.Z), ref velocity, 0.2f, Time.Delta);

    public bool IsZoomedIn() => (int)pinchCamera.Zoom < (int)pinchCamera.maxZoom;

    public void KillTweens()
    {
        Tween.Kill(this);
        HoldGestures(holdsPlayer: false, holdsLimit: false);
    }

    float Aim(bool goesIn)
    {
        camIn = goesIn;
        return goesIn ? pinchCamera.minZoom : pinchCamera.maxZoom;
    }

    /// <summary>Replaces the tween in <paramref name="running"/>. Without any seconds all of it happens before the call returns.</summary>
    void Play(ref Tween? running, float seconds, Ease ease, Action<float> write, Action? end)
    {
        running?.Kill();
        running = seconds > 0 ? Tween.Number(0, 1, seconds, write).Eased(ease).WithId(this).Then(end) : null;
        if (running is not null)
            return;

        write(1);
        end?.Invoke();
    }

    /// <summary>Follows its goal ever more tightly as the ease advances.</summary>
    IEnumerator<Wait> Glide(float goalSize, Vector3? point, float seconds, Ease ease, float delay, Action? complete)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);

        var (size, position) = (mainCamera.size, Eye.Position);
        var goal = point?.WithZ(position.Z);
        var (sizeSpeed, speed) = (0f, Vector3.Zero);
        for (var elapsed = 0f; elapsed < seconds;)
        {
            elapsed += Time.Delta;
            var lag = seconds * (1 - ease.Evaluate(elapsed / seconds) + 0.001f);
            size = Maths.Follow(size, goalSize, ref sizeSpeed, lag, Time.Delta);
            pinchCamera.JumpTo(size);
            if (goal is not null)
                Eye.Position = position = Maths.Follow(position, goal.Value, ref speed, lag, Time.Delta);

            yield return Wait.Frame;
        }

        pinchCamera.JumpTo(goalSize);
        Eye.Position = goal ?? Eye.Position;
        complete?.Invoke();
    }

    // What lay in the open may be covered in the new window. The player can still zoom out to what only the close view leaves out.
    void UncoverLooseThings(Level? level)
    {
        seesWidestOnly = true;
        try
        {
            foreach (var thing in level.OrNull()?.Object.GetAllInChildren<ILoose>(includeInactive: false) ?? [])
            {
                if (thing.IsLoose && thing.Object.Position != DragFollow.InReach(thing.Object.Position))
                    thing.Lie();
            }
        }
        finally
        {
            seesWidestOnly = false;
        }
    }

    void HoldGestures(bool holdsPlayer, bool holdsLimit)
    {
        pinchCamera.isActive = !holdsPlayer;
        dragCamera.isActive = !holdsPlayer && allowsPan;
        pinchCamera.ignoresLimit = dragCamera.ignoresLimit = holdsLimit || IsLimitOff;
    }

    void SetLimitOff(bool isOff)
    {
        IsLimitOff = isOff;
        pinchCamera.ignoresLimit = dragCamera.ignoresLimit = isOff || move is { IsAlive: true };
    }

    void AllowPan(bool allows)
    {
        allowsPan = allows;
        dragCamera.isActive = allows && pinchCamera.isActive;
    }

    void SizeOverCams(float size)
    {
        foreach (var camera in overCams)
            camera.size = size;
    }

    /// <summary>A window of another shape shows the same part of the room.</summary>
    void Refit()
    {
        if (views is not var (close, wide))
            return;

        var shareOfWidest = mainCamera.size / pinchCamera.maxZoom;
        SetLimitBounds(close, wide);
        pinchCamera.JumpTo(shareOfWidest * pinchCamera.maxZoom);
    }
}

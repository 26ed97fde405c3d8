namespace Nookery.Engine;

/// <summary>
/// A sheet of pixels that covers the screen and draws every renderer below it in the order of the tree.
/// Below another canvas it only lifts its branch out, to a sorting order of its own.
/// </summary>
public sealed class Canvas : Renderer, ICanvasPart
{
    const float DistanceFromCamera = 10;
    const int OwnCameraDepth = 100;

    // Far from every room, so that no query meets a canvas, and near enough for exact pixels.
    static readonly Vector3 ownCameraPlace = new(0, -500, -DistanceFromCamera);

    static readonly List<Canvas> running = [];

    /// <summary>Without one it takes the scene's camera for the layer UI alone, and makes such a camera where there is none.</summary>
    public Camera? camera;

    public Vector2 designSize = new(Screen.Width, Screen.MinHeight);

    public Canvas() => sortingLayer = SortingLayer.UI;

    /// <summary>At 0 the canvas is as wide as its design, at 1 as high.</summary>
    [Authored]
    public float matchHeight
    {
        get;
        set
        {
            field = value;
            Fit();
        }
    }

    /// <summary>The outermost canvas at or above this one.</summary>
    public Canvas Root => Object.Parent?.GetInParents<Canvas>()?.Root ?? this;

    public Camera Camera => Root.FindCamera();

    public CanvasRect Rect => Object.Rect!;

    /// <summary>The whole screen in the canvas's pixels.</summary>
    public Vector2 Size => Screen.Size / ScaleFactor;

    /// <summary>Screen pixels for each pixel of the canvas.</summary>
    public float ScaleFactor
    {
        get
        {
            var root = Root;
            var ratio = Screen.Size / root.designSize;
            return ratio.X * MathF.Pow(ratio.Y / ratio.X, root.matchHeight);
        }
    }

    /// <summary>The camera that it was last fitted to; unlike <see cref="Camera"/>, never a new one.</summary>
    internal Camera? FittedCamera => Root.camera.OrNull();

    (int, int, int, int) Rank => (FittedCamera?.depth ?? 0, (int)sortingLayer, sortingOrder, Root == this ? 0 : 1);

    protected override void OnCreated()
    {
        Object.SetBranchLayer(Layer.UI);
        Fit();
    }

    protected override void OnEnabled()
    {
        running.Add(this);
        Fit();
    }

    protected override void OnDisabled() => running.Remove(this);

    protected override void OnParentChanged() => Fit();

    /// <summary>The outermost canvas above an object; null for an object of the room.</summary>
    public static Canvas? Of(SceneObject obj) => obj.GetInParents<Canvas>()?.Root;

    /// <summary>The point of a canvas, or of the room for an object outside any canvas, that lies under a point of the screen.</summary>
    public static Vector3 ScreenToWorld(SceneObject obj, Vector2 screenPoint) =>
        CameraOf(obj) is { } camera ? camera.ScreenToWorld(screenPoint, camera.WorldToViewport(obj.Position).Z) : default;

    /// <summary>A point of the screen in a part's own pixels, counted from its pivot.</summary>
    public static Vector2 ScreenToLocal(SceneObject obj, Vector2 screenPoint) => obj.ToLocalPoint(ScreenToWorld(obj, screenPoint)).XY();

    /// <summary>Where the middle of a canvas part, or an object of the room, is on the screen.</summary>
    public static Vector2 ScreenPointOf(SceneObject obj) =>
        CameraOf(obj)?.WorldToScreen(obj.ToWorldPoint(obj.Rect?.Area.Center.WithZ(0) ?? default)).XY() ?? default;

    public override void Draw(DrawList list)
    {
        var (opacity, grey) = (list.Opacity, list.Grey);
        list.Opacity *= Opacity;
        for (var above = Object.Parent; above is not null; above = above.Parent)
            TakeLook(above, list);

        DrawBranch(Object, list);
        (list.Opacity, list.Grey) = (opacity, grey);
    }

    /// <summary>The canvases that show, from the back to the front.</summary>
    internal static List<Canvas> InOrder()
    {
        running.SortStably(static canvas => canvas.Rank);
        return running;
    }

    internal static void FitAll()
    {
        for (var i = 0; i < running.Count; i++)
            running[i].Fit();
    }

    static Camera? CameraOf(SceneObject obj) => Of(obj)?.Camera ?? Camera.Main;

    static void TakeLook(SceneObject obj, DrawList list)
    {
        for (var i = 0; i < obj.Components.Count; i++)
        {
            if (obj.Components[i] is Group { Enabled: true } group)
                list.Opacity *= Maths.Clamp01(group.opacity);
            else if (obj.Components[i] is Widget { Enabled: true, interactable: false } widget)
                list.Grey = MathF.Max(list.Grey, widget.disabledGrey);
        }
    }

    static void DrawBranch(SceneObject obj, DrawList list)
    {
        var (opacity, grey, clip) = (list.Opacity, list.Grey, list.Clip);
        TakeLook(obj, list);

        for (var i = 0; list.Opacity > 0 && i < obj.Components.Count; i++)
        {
            if (obj.Components[i] is Renderer { IsRunning: true } renderer and not Canvas && !IsClippedAway(renderer, list))
                list.Draw(renderer);
        }

        if (Clipper.On(obj) is { } clipper)
        {
            var window = ToViewport(clipper.WorldArea, list.Camera);
            list.Clip = clip?.Intersect(window) ?? window;
        }

        for (var i = 0; list.Opacity > 0 && list.Clip is not { IsEmpty: true } && i < obj.Children.Count; i++)
        {
            if (obj.Children[i] is { IsActive: true } child && child.Get<Canvas>() is null)
                DrawBranch(child, list);
        }

        (list.Opacity, list.Grey, list.Clip) = (opacity, grey, clip);
    }

    // The margin is for what a graphic paints beside its rectangle: outlines, shadows, a text that runs over.
    static bool IsClippedAway(Renderer renderer, DrawList list) =>
        list.Clip is { } clip && renderer is Graphic graphic && !clip.Overlaps(ToViewport(graphic.Rect.WorldArea.Grown(2), list.Camera));

    static Rect ToViewport(Rect world, Camera camera) =>
        Engine.Rect.Between(camera.WorldToViewport(world.Min.WithZ(0)).XY(), camera.WorldToViewport(world.Max.WithZ(0)).XY());

    Camera FindCamera()
    {
        if (!camera.Exists())
            camera = Scenes.FindAll<Camera>(includeInactive: false).Find(static each => each is { layers: Layer.UI, Target: null });

        if (camera is null)
        {
            camera = new SceneObject("canvas camera") { Position = ownCameraPlace, Layer = Layer.UI }.Add<Camera>();
            (camera.layers, camera.depth) = (Layer.UI, OwnCameraDepth);
        }

        return camera;
    }

    void Fit()
    {
        if (!Object.IsLive || Root != this)
            return;

        var eye = FindCamera();
        eye.size = Screen.Height / Maths.PixelsPerUnit / 2;
        Rect.anchorMin = Rect.anchorMax = Rect.pivot = new(0.5f);
        Rect.size = Size;

        // Setting a pose makes the whole branch work out its own again, so it is set only when it is off.
        var scale = new Vector3(ScaleFactor / Maths.PixelsPerUnit);
        if (Vector3.Distance(Object.WorldScale, scale) > 1e-7f)
            Object.WorldScale = scale;

        var place = eye.Object.Position + Vector3.UnitZ * DistanceFromCamera;
        if (Vector3.Distance(Object.Position, place) > 1e-3f && !eye.Object.IsWithin(Object))
            Object.Position = place;
    }
}

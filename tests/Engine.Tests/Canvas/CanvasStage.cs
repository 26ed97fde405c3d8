/*
 * Gives canvas tests a host, a canvas filled from markup, and short calls for finding parts and
 * moving a finger. Show has to run first, because Find, and with it Get, Listen, CountClicks and
 * Describe, searches below the canvas that it spawns. Points for the finger go through At, which
 * turns offsets from the middle into screen points. Listener records pointer events as words, so
 * that a test can compare their whole order as one string.
 */
namespace Nookery.Engine.Tests;

/// <summary>A host with one canvas, and a finger whose points are counted from the middle of the screen.</summary>
public abstract class CanvasStage : IDisposable
{
    protected GameHost Host { get; } = new();

    /// <summary>
    /// Null until Show runs; a further Show replaces it with the new canvas.
    /// </summary>
    protected Canvas Stage { get; private set; }

    public void Dispose()
    {
        Host.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Reads the screen's size at each call, so it follows a change of it. On 1080 × 1920, At(60,
    /// 0) is (600, 960).
    /// </summary>
    protected static Vector2 At(float x, float y) => Screen.Size / 2 + new Vector2(x, y);

    /// <summary>A thing of the room that covers 200 pixels around the middle of the screen.</summary>
    protected static SceneObject RoomThing()
    {
        // Show makes no camera object for the room, so the thing brings one along.
        new SceneObject("camera").Add<Camera>();
        var thing = new SceneObject("toy");
        thing.Add<FlatBox>().size = new(4);
        return thing;
    }

    protected void Show(string parts)
    {
        Stage = Template.Parse($"<object><Canvas />{parts}</object>").Spawn<Canvas>();
        // One frame lets layouts place the parts before a test reads them.
        Host.Step();
    }

    protected SceneObject Find(string path) => Stage.Object.Find(path)!;

    protected T Get<T>(string path) where T : class => Find(path).Get<T>()!;

    protected Listener Listen(string path) => Find(path).Add<Listener>();

    /// <summary>
    /// Counts from this call on; the returned function reads the running count, so it can be asked
    /// again after more taps.
    /// </summary>
    protected Func<int> CountClicks(string path)
    {
        var clicks = 0;
        Get<Button>(path).onClick.Add(() => clicks++);
        return () => clicks;
    }

    /// <summary>A part's middle and size on the screen: "x y width height".</summary>
    protected string Describe(string path)
    {
        var middle = Canvas.ScreenPointOf(Find(path)) - At(0, 0);
        // The extent is in the canvas's units and the middle in screen pixels; the two measures
        // agree where one unit is one pixel.
        var size = Find(path).Rect!.Extent;
        return string.Join(' ', new[] { middle.X, middle.Y, size.X, size.Y }.Select(number => (int)MathF.Round(number)));
    }

    /// <summary>
    /// The finger stays down until the test releases it.
    /// </summary>
    protected void Press(float x, float y) => Host.Press(At(x, y));

    protected void Move(float x, float y) => Host.MoveTo(At(x, y), frames: 1);

    protected void Tap(float x, float y) => Host.Tap(At(x, y));

    protected void Swipe(float x, float y, float toX, float toY, int frames) => Host.Drag(At(x, y), At(toX, toY), frames);

    /// <summary>Writes down all that pointers tell its object.</summary>
    protected sealed class Listener : Component, IPressTarget, IHoverTarget, IClickTarget, IDragTarget
    {
        readonly List<string> told = [];

        public string Told => string.Join(' ', told);

        public Action<PointerEvent>? Dragged { get; set; }

        public void OnPointerEnter(PointerEvent pointer) => told.Add("enter");

        public void OnPointerExit(PointerEvent pointer) => told.Add("exit");

        public void OnPointerDown(PointerEvent pointer) => told.Add("down");

        public void OnPointerUp(PointerEvent pointer) => told.Add(pointer.IsCancelled ? "up(cancelled)" : "up");

        public void OnPointerClick(PointerEvent pointer) => told.Add("click");

        public void OnBeginDrag(PointerEvent pointer) => told.Add("begin");

        public void OnEndDrag(PointerEvent pointer) => told.Add(pointer.IsCancelled ? "end(cancelled)" : "end");

        public void OnDrag(PointerEvent pointer)
        {
            // Written down before the callback, so that whatever the callback sets off, such as a
            // cancelled drag, comes after it in the record.
            told.Add("drag");
            Dragged?.Invoke(pointer);
        }
    }
}

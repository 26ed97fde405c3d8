using System.Runtime.InteropServices;

namespace Nookery.Engine;

/// <summary>A view without perspective along its object's z axis. Cameras draw in the order of their depth, each over the last.</summary>
public sealed class Camera : Component
{
    /// <summary>Half the height of what it sees, in units.</summary>
    public float size = Screen.MinHeight / Maths.PixelsPerUnit / 2;

    public int depth;
    public Layer layers = Layer.Room;

    /// <summary>Fills the picture first; none leaves what earlier cameras drew.</summary>
    public Color? background;

    public float near = -100;
    public float far = 1000;

    static readonly List<Camera> running = [];
    static readonly List<Turn> turns = [];

    /// <summary>The first camera that draws the room on the screen.</summary>
    public static Camera? Main => Seeing(Layer.Default);

    /// <summary>Draws into this texture in place of the screen.</summary>
    public Texture? Target { get; set; }

    /// <summary>Where in the picture the camera's own place appears, from 0 to 1 across it.</summary>
    public Vector2 Middle { get; set; } = new(0.5f);

    /// <summary>Below 1, the picture shrinks about <see cref="Middle"/> and more shows around it, whoever sets the size.</summary>
    public float Scale { get; set; } = 1;

    public Vector2 PixelSize => Target is null ? Screen.Size : new(Target.Width, Target.Height);
    public float Aspect => PixelSize.X / PixelSize.Y;

    /// <summary>Width and height of what it sees, in units.</summary>
    public Vector2 ViewSize => new Vector2(Aspect, 1) * (2 * size / Scale);

    /// <summary>
    /// From the world to the picture: x and y from -1 to 1 (y up), z from -1 at <see cref="near"/> to 1 at <see cref="far"/>.
    /// </summary>
    public Matrix4x4 ViewProjection =>
        Matrix4x4.CreateTranslation(-Object.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Object.Rotation)) *
        Matrix4x4.CreateTranslation(0, 0, -(near + far) / 2) * Matrix4x4.CreateScale(new Vector3(2) / ViewSize.WithZ(far - near)) *
        Matrix4x4.CreateTranslation((2 * Middle - Vector2.One).WithZ(0));

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled() => running.Remove(this);

    /// <summary>The first camera that draws the layer on the screen.</summary>
    public static Camera? Seeing(Layer layer)
    {
        Camera? first = null;
        foreach (var camera in running)
        {
            if (camera.Target is null && (camera.layers & layer) != 0 && (first is null || camera.depth < first.depth))
                first = camera;
        }

        return first;
    }

    /// <summary>x and y from 0 to 1 across the picture; z is the distance in front of the camera.</summary>
    public Vector3 WorldToViewport(Vector3 world)
    {
        var seen = Vector3.Transform(world - Object.Position, Quaternion.Conjugate(Object.Rotation));
        return (seen.XY() / ViewSize + Middle).WithZ(seen.Z);
    }

    public Vector3 ViewportToWorld(Vector3 point) =>
        Object.Position + Vector3.Transform(((point.XY() - Middle) * ViewSize).WithZ(point.Z), Object.Rotation);

    public Vector3 WorldToScreen(Vector3 world) => WorldToViewport(world) * PixelSize.WithZ(1);

    public Vector3 ScreenToWorld(Vector3 point) => ViewportToWorld(point / PixelSize.WithZ(1));

    public Vector3 ScreenToWorld(Vector2 point, float distance = 0) => ScreenToWorld(point.WithZ(distance));

    /// <summary>The ray through a screen point, starting at the nearest that the camera sees.</summary>
    public Ray ScreenRay(Vector2 point) => new(ScreenToWorld(point, near), Object.Forward);

    internal static void DrawAll(DrawList list)
    {
        running.SortStably(static camera => camera.depth);
        foreach (var camera in running)
            camera.Draw(list);
    }

    void Draw(DrawList list)
    {
        turns.Clear();
        var forward = Object.Forward;
        foreach (var root in Scenes.RootList)
            Collect(root, forward);

        foreach (var canvas in Canvas.InOrder())
        {
            if (canvas.FittedCamera == this)
                turns.Add(new(canvas, 0, turns.Count));
        }

        CollectionsMarshal.AsSpan(turns).Sort();

        list.BeginPass(this);
        foreach (var turn in turns)
            list.Draw(turn.Renderer);
        list.EndPass();
    }

    void Collect(SceneObject obj, Vector3 forward)
    {
        // A canvas draws its branch in an order of its own.
        if (!obj.IsActiveInScene || obj.Get<Canvas>() is not null)
            return;

        for (var i = 0; i < obj.Components.Count; i++)
        {
            if (obj.Components[i] is Renderer { IsRunning: true } renderer && (obj.Layer & layers) != 0)
                turns.Add(new(renderer, Vector3.Dot(obj.Position, forward), turns.Count));
        }

        for (var i = 0; i < obj.Children.Count; i++)
            Collect(obj.Children[i], forward);
    }

    readonly record struct Turn(Renderer Renderer, float Distance, int Index) : IComparable<Turn>
    {
        public int CompareTo(Turn other) =>
            Renderer.sortingLayer != other.Renderer.sortingLayer ? Renderer.sortingLayer - other.Renderer.sortingLayer
            : Renderer.sortingOrder != other.Renderer.sortingOrder ? Renderer.sortingOrder.CompareTo(other.Renderer.sortingOrder)
            : Distance != other.Distance ? other.Distance.CompareTo(Distance)
            : Index - other.Index;
    }
}

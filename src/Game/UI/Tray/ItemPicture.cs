namespace Nookery.Game;

/// <summary>The likeness of an item on a button of the tray: its sprite, or a small model of a solid item.</summary>
public class ItemPicture : Component
{
    // A model's diagonal is this share of the canvas's.
    const float ModelShare = 1 / 13f;

    // A long picture outgrows its frame until it has this share of the frame's area.
    const float LeastCover = 0.7f;

    // As the room's camera sees it. The turn towards a corner is in the meshes already: a second one would show a picture's edge.
    static readonly Vector3 modelAngles = new(-30, 0, 0);

    public Image iconImg;

    /// <summary>By how many pixels a very wide or tall sprite may outgrow the frame.</summary>
    public Vector2 mostGrowth;

    readonly List<MeshRenderer> meshes = [];
    SceneObject? model;

    /// <summary>From 0, full colour, to 1.</summary>
    public float Grey
    {
        get => iconImg.material.grey;
        set
        {
            iconImg.material.grey = value;
            foreach (var mesh in meshes)
                mesh.material.grey = value;
        }
    }

    /// <summary>By how many pixels the present picture has outgrown the frame.</summary>
    public Vector2 Growth => iconImg.Rect.size;

    public void Show(ItemBase? item)
    {
        model?.Destroy();
        model = null;
        meshes.Clear();

        iconImg.sprite = item switch
        {
            null or Item3D => null,
            Item { itemVips.Count: > 0 } vip => vip.itemVips.ElementAtOrDefault(vip.currentChoose)?.spriteRenderer.sprite,
            _ => item.Object.GetInChildren<SpriteRenderer>()?.sprite,
        };
        iconImg.Object.SetActive(iconImg.sprite is not null);
        Grow(iconImg.sprite?.Size ?? Vector2.One);

        if (item is Item3D)
            BuildModel(item.Object);
    }

    void Grow(Vector2 shape)
    {
        var frame = Object.Rect!.Extent;
        var wanted = shape * MathF.Sqrt(LeastCover * frame.X * frame.Y / (shape.X * shape.Y));
        iconImg.Rect.size = Vector2.Clamp(wanted - frame, Vector2.Zero, mostGrowth);

        // A tall thing stands on the button and looks out over its top.
        iconImg.Rect.position = new(0, Growth.Y / 4);
    }

    void BuildModel(SceneObject item)
    {
        model = CopyShapes(item, Object);
        model.LocalAngles = modelAngles;

        var points = meshes
            .SelectMany(part => part.mesh!.Vertices.Select(vertex => vertex.Position), (part, point) => InModel(part.Object, point))
            .ToList();
        if (points.Count == 0)
            return;

        var bounds = Bounds.Between(points.Aggregate(Vector3.Min), points.Aggregate(Vector3.Max));
        var scale = UIManager.Instance.GetCanvasSize().Length() * ModelShare / bounds.Size.XY().Length();

        // A tall screen has a longer diagonal, but no larger buttons.
        var largest = Object.Rect!.Extent / bounds.Size.XY();
        scale = MathF.Min(scale, MathF.Min(largest.X, largest.Y));
        model.LocalScale = new(scale);
        model.LocalPosition = new Vector3(0, 0, -100) - bounds.Center * scale;
    }

    // By local poses: the canvas's own scale and place would cost the digits that a small shape needs.
    Vector3 InModel(SceneObject part, Vector3 point)
    {
        for (var obj = part; obj != Object; obj = obj.Parent!)
            point = Vector3.Transform(point * obj.LocalScale, obj.LocalRotation) + obj.LocalPosition;
        return point;
    }

    // Only the shapes are copied, so the model has none of the item's behaviour.
    SceneObject CopyShapes(SceneObject original, SceneObject parent)
    {
        var copy = new SceneObject(original.Name, parent) { Layer = Layer.UI };
        if (original.Get<MeshRenderer>() is { mesh: { } mesh } shape)
        {
            var renderer = copy.Add<MeshRenderer>();
            (renderer.mesh, renderer.color) = (mesh, shape.color.WithAlpha(1));
            meshes.Add(renderer);
        }

        foreach (var child in original.Children.Where(static child => child.IsActive))
        {
            var part = CopyShapes(child, copy);
            (part.LocalPosition, part.LocalRotation, part.LocalScale) = (child.LocalPosition, child.LocalRotation, child.LocalScale);
        }

        return copy;
    }

    /// <summary>Moves an item to the point of the room that lies behind this picture, from where it enters.</summary>
    public void PutBehind(ItemBase item) =>
        item.Object.Position = GameManager.Instance.camCtrl.mainCamera.ScreenToWorld(Canvas.ScreenPointOf(Object), 10);
}

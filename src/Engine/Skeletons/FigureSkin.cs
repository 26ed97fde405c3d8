namespace Nookery.Engine;

/// <summary>One set of pictures for a figure's bones, in painting order.</summary>
public sealed record FigureSkin(string Name, FigurePart[] Parts);

/// <summary>A picture that a bone carries.</summary>
/// <param name="Area">In drawing pixels around the bone's pivot, y up.</param>
public sealed record FigurePart(int Bone, string SpriteKey, Rect Area)
{
    /// <summary>Cells each way of a bent part: enough for a tail to curl without showing corners.</summary>
    const int Cells = 8;

    [Shared]
    static readonly int[] GridOrder =
    [
        .. from row in Enumerable.Range(0, Cells)
           from column in Enumerable.Range(0, Cells)
           from step in new[] { 0, 1, Cells + 2, 0, Cells + 2, Cells + 1 }
           select row * (Cells + 1) + column + step,
    ];

    public Sprite? Sprite { get; set; }

    /// <summary>Adds the part as one quad, or as a mesh while its bone is bent.</summary>
    internal void Draw(DrawList list, Pose pose, in Matrix4x4 figureToWorld, Color color, in Look look)
    {
        color = color.WithAlpha(color.A * pose.Opacity(Bone));
        if (Sprite is null || color.A <= 0)
            return;

        var uv = Sprite.Uv;
        if (pose[Bone, BoneChannel.Bend] == 0)
        {
            list.Quad(Sprite.Texture, Area, uv, new Matrix4x4(pose.Placement(Bone)) * figureToWorld, color, look);
            return;
        }

        Span<Vertex> corners = stackalloc Vertex[(Cells + 1) * (Cells + 1)];
        for (var i = 0; i < corners.Length; i++)
        {
            var share = new Vector2(i % (Cells + 1), i / (Cells + 1)) / Cells;
            corners[i] = new Vertex(pose.Locate(Bone, Area.At(share)).WithZ(0), uv.At(share), uint.MaxValue);
        }

        list.Triangles(Sprite.Texture, corners, GridOrder, figureToWorld, color, look);
    }
}

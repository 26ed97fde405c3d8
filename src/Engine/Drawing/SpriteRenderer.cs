namespace Nookery.Engine;

/// <summary>Shows a sprite in the room, with its pivot at the object.</summary>
public sealed class SpriteRenderer : Renderer
{
    public Sprite? sprite;
    public bool flipX;
    public bool flipY;

    /// <summary>In drawing pixels; none is the sprite's own. A sprite with a border is nine-sliced to it.</summary>
    public Vector2? size;

    public float borderScale = 1;

    public override Bounds LocalBounds => Bounds.Of(Rect.Between(Area.Min, Area.Max));

    Rect Area
    {
        get
        {
            if (sprite is null)
                return default;

            var extent = (size ?? sprite.Size) / Maths.PixelsPerUnit * new Vector2(flipX ? -1 : 1, flipY ? -1 : 1);
            return new(-sprite.Pivot * extent, extent);
        }
    }

    public override void Draw(DrawList list)
    {
        if (sprite is not null)
            list.Sprite(sprite, Area, Object.ToWorld, color, material, size is null ? 0 : borderScale / Maths.PixelsPerUnit);
    }
}

namespace Nookery.Engine;

/// <summary>The effects with which a renderer is painted. Each has its own; give several the same one to change them together.</summary>
public sealed class Material
{
    /// <summary>0 is full colour, 1 is grey.</summary>
    public float grey;

    /// <summary>At 1, a pale see-through silhouette: the look of an empty slot.</summary>
    public float ghost;

    /// <summary>Adds light where it would otherwise cover.</summary>
    public bool additive;

    /// <summary>An outline is drawn while this is not clear.</summary>
    public Color outlineColor;

    /// <summary>In units of the world.</summary>
    public float outlineWidth = 0.05f;

    /// <summary>How far the picture has slid within its own rectangle, as a share of its size; it comes round again.</summary>
    public Vector2 offset;

    /// <summary>How fast it slides, in sizes for each second.</summary>
    public Vector2 scroll;

    public Look Look => new(grey, ghost, additive, outlineColor, outlineColor.A > 0 ? outlineWidth : 0);

    public Vector2 CurrentOffset => offset + scroll * (float)Time.Now;
}

/// <summary>A material as a painter sees it. The default is the plain look.</summary>
public readonly record struct Look(float Grey, float Ghost, bool Additive, Color OutlineColor, float OutlineWidth);

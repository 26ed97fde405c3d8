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

    /// <summary>A ring of light round a sprite's middle, as a share of its size. It has faded when it meets the edge, at 0.5.</summary>
    public float radius;

    public Look Look => new(grey, ghost, additive, outlineColor, outlineColor.A > 0 ? outlineWidth : 0);

    public Vector2 CurrentOffset => offset + scroll * (float)Time.Now;
}

/// <summary>A material as a painter sees it. The default is the plain look.</summary>
public readonly record struct Look(float Grey, float Ghost, bool Additive, Color OutlineColor, float OutlineWidth)
{
    public const float GhostOpacity = 0.55f;

    /// <summary>A flat outline goes round what is more opaque than this, and so leaves a drawing's soft shadow out.</summary>
    public const float SilhouetteFrom = 0.35f;

    /// <summary>From this opacity on, a pixel belongs wholly to the outlined shape.</summary>
    public const float SilhouetteTo = 0.9f;

    public static readonly Vector3 GreyWeights = new(0.299f, 0.587f, 0.114f);

    // A ghost keeps to middle tones, which show on a light wall as well as on a dark floor.
    public static readonly Vector3 GhostOfBlack = new(0.48f, 0.39f, 0.37f);
    public static readonly Vector3 GhostOfWhite = new(0.86f, 0.80f, 0.78f);

    /// <summary>What the look makes of a premultiplied colour; the window's shaders do the same sum.</summary>
    public Vector4 Apply(Vector4 color)
    {
        var brightness = Vector3.Dot(color.AsVector3(), GreyWeights);
        var greyed = new Vector4(Vector3.Lerp(color.AsVector3(), new(brightness), Grey), color.W);
        var ghost = new Vector4(GhostOfBlack * color.W + (GhostOfWhite - GhostOfBlack) * brightness, color.W) * GhostOpacity;
        var result = Vector4.Lerp(greyed, ghost, Ghost);
        return Additive ? result with { W = 0 } : result;
    }
}

/*
 * Builds one block of #define lines, once, when the class is first used. The type of each engine
 * value picks the overload of Define, and so how the number is spelled in the shader.
 */
namespace Nookery.Engine.Windowing;

/// <summary>The engine's numbers for light and looks, written out for the shaders, so that they stand in one place only.</summary>
static class ShaderConstants
{
    public static readonly string Text = string.Concat(
        Define("SUN_DIRECTION", Sun.Direction),
        Define("SUN_LIGHT", Sun.Light),
        Define("AMBIENT_ABOVE", Sun.AmbientAbove),
        Define("AMBIENT_BELOW", Sun.AmbientBelow),
        Define("SHADOW_TAPS", Sun.ShadowTaps),
        Define("SHADOW_SPACING", Sun.ShadowSpacing),
        Define("SHADOW_LIFT", Sun.ShadowLift),
        Define("SHADOW_BIAS", Sun.ShadowBias),
        Define("GREY_WEIGHTS", Look.GreyWeights),
        Define("GHOST_OF_BLACK", Look.GhostOfBlack),
        Define("GHOST_OF_WHITE", Look.GhostOfWhite),
        Define("GHOST_OPACITY", Look.GhostOpacity),
        Define("SILHOUETTE_FROM", Look.SilhouetteFrom),
        Define("SILHOUETTE_TO", Look.SilhouetteTo));

    static string Define(string name, int value) => FormattableString.Invariant($"#define {name} {value}\n");

    /// <summary>
    /// The invariant culture keeps a decimal comma out of the shader. Six fixed digits keep whole
    /// numbers floating-point, as 1 becomes 1.000000, but anything below 0.0000005 turns into zero.
    /// </summary>
    static string Define(string name, float value) => FormattableString.Invariant($"#define {name} {value:F6}\n");

    static string Define(string name, Vector3 v) => FormattableString.Invariant($"#define {name} vec3({v.X:F6}, {v.Y:F6}, {v.Z:F6})\n");
}

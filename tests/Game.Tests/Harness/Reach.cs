/*
 * Judges a widget by its middle alone, which must be on the screen and under no foreign graphic.
 */
namespace Nookery.Game.Tests;

/// <summary>What a finger could tap at this moment.</summary>
static class Reach
{
    public static List<Widget> All() => Scenes.FindAll<Widget>(includeInactive: false).FindAll(Has);

    /// <summary>
    /// A hit on a parent's graphic fails, unlike in GameRun.Tap.
    /// </summary>
    public static bool Has(Widget? widget) => widget is { interactable: true, Object.IsActiveInScene: true } &&
        Canvas.ScreenPointOf(widget.Object) is var point && new Rect(default, Screen.Size).Contains(point) &&
        Pointers.GraphicAt(point)?.Object.IsWithin(widget.Object) == true;
}

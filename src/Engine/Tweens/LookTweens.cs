namespace Nookery.Engine;

/// <summary>The verbs that change over time how a component looks; the component is their target.</summary>
public static class LookTweens
{
    public static Tween FadeTo(this Renderer renderer, float opacity, float seconds) =>
        Tween.Value(renderer, () => renderer.Opacity, value => renderer.Opacity = value, opacity, seconds);

    public static Tween FadeTo(this Group group, float opacity, float seconds) =>
        Tween.Value(group, () => group.opacity, value => group.opacity = value, opacity, seconds);

    public static Tween OutlineTo(this Renderer renderer, Color color, float seconds) =>
        Tween.Value(renderer, () => renderer.material.outlineColor, value => renderer.material.outlineColor = value, color, seconds);

    public static Tween GreyTo(this Renderer renderer, float grey, float seconds) =>
        Tween.Value(renderer, () => renderer.material.grey, value => renderer.material.grey = value, grey, seconds);

    public static Tween FillTo(this Image image, float fill, float seconds) =>
        Tween.Value(image, () => image.fill, value => image.fill = value, fill, seconds);

    /// <summary>Scrolls to a position from 0 at the left to 1 at the right.</summary>
    public static Tween ScrollXTo(this ScrollView view, float position, float seconds) =>
        Tween.Value(view, () => view.HorizontalPosition, value => view.HorizontalPosition = value, position, seconds)
            .WhenStarted(view.Stop);

    /// <summary>Scrolls to a position from 0 at the bottom to 1 at the top.</summary>
    public static Tween ScrollYTo(this ScrollView view, float position, float seconds) =>
        Tween.Value(view, () => view.VerticalPosition, value => view.VerticalPosition = value, position, seconds)
            .WhenStarted(view.Stop);

    /// <summary>Changes half the height of the view.</summary>
    public static Tween ZoomTo(this Camera camera, float size, float seconds) =>
        Tween.Value(camera, () => camera.size, value => camera.size = value, size, seconds);

    /// <summary>Changes the <see cref="ParticleEmitter.stretch"/> of the particles yet to be born.</summary>
    public static Tween StretchTo(this ParticleEmitter emitter, Vector2 stretch, float seconds) =>
        Tween.Value(emitter, () => emitter.stretch, value => emitter.stretch = value, stretch, seconds);
}

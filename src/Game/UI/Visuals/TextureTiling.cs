namespace Nookery.Game;

/// <summary>Lets the texture of the graphic on its object drift to the left without end.</summary>
public sealed class TextureTiling : Component
{
    const float WidthsPerSecond = -0.3f;

    Graphic? rendererTarget;

    public float x { get; private set; }

    protected override void OnStarted() => rendererTarget = Get<Graphic>();

    protected override void OnFrame()
    {
        x += WidthsPerSecond * Time.Delta;
        if (Math.Abs(x) >= 1)
            x = 0;

        rendererTarget?.material.offset = new(x, 0);
    }
}

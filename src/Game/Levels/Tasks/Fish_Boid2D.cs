namespace Nookery.Game;

/// <summary>Lets a creature that is drawn facing right swim about in gentle curves. It knows no neighbours and no shore.</summary>
public sealed class Fish_Boid2D : Component
{
    const float WidestTurn = 30;

    public float speed = 2;

    /// <summary>How quickly it takes up a new heading, for each second.</summary>
    public float rotationSpeed = 4;

    public float randomChangeInterval = 1.5f;

    float randomTimer;
    Vector2 randomDir;

    /// <summary>Shorter than 1 while it turns or gathers speed.</summary>
    public Vector2 direction { get; private set; }

    /// <summary>Takes up a new heading, in degrees, as it does by chance now and then.</summary>
    public void Steer(float heading) => (randomDir, randomTimer) = (Heading.Of(heading), 0);

    protected override void OnStarted() => direction = Heading.Any();

    protected override void OnFrame()
    {
        if ((randomTimer += Time.Delta) > randomChangeInterval)
            Steer(Heading.AngleOf(direction) + Dice.Range(-WidestTurn, WidestTurn));

        direction += (randomDir - direction) * MathF.Min(rotationSpeed * Time.Delta, 1);
        Object.Position += (direction * speed * Time.Delta).WithZ(0);
        Object.Angles = Vector3.UnitZ * Heading.AngleOf(direction);

        // Mirrored on its way to the left, so that it never swims upside down.
        Object.LocalScale = Object.LocalScale.WithY(MathF.Abs(Object.LocalScale.Y) * (direction.X < 0 ? -1 : 1));
    }
}

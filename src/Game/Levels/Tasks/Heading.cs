namespace Nookery.Game;

/// <summary>Directions in the plane of a flat room, and their angles in degrees.</summary>
static class Heading
{
    public static Vector2 Of(float degrees) => new(MathF.Cos(degrees * Maths.ToRadians), MathF.Sin(degrees * Maths.ToRadians));

    public static float AngleOf(Vector2 direction) => MathF.Atan2(direction.Y, direction.X) * Maths.ToDegrees;

    public static Vector2 Any() => Of(Dice.Range(0f, 360));
}

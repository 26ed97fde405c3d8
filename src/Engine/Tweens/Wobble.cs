namespace Nookery.Engine;

/// <summary>A punch or a shake: a value runs through dying offsets and comes back to where it began; the ease shapes each leg.</summary>
sealed class Wobble(object target, float seconds, Vector3[] offsets, Func<Vector3> read, Action<Vector3> write) : Tween(target, seconds)
{
    Vector3 rest;

    /// <summary>Swings along one direction, to the far side only by the share <paramref name="elasticity"/>.</summary>
    public static Vector3[] Punch(Vector3 strength, float seconds, int vibrato, float elasticity) =>
        Offsets(seconds, vibrato, (leg, left) => strength * left * (leg % 2 == 0 ? 1 : -Math.Clamp(elasticity, 0, 1)));

    /// <summary>Flies to about the opposite side with each leg, off by up to <paramref name="randomness"/> degrees.</summary>
    public static Vector3[] Shake(Vector3 strength, float seconds, int vibrato, float randomness, bool fades)
    {
        var angle = Dice.Range(0f, MathF.Tau);

        return Offsets(seconds, vibrato, (leg, left) =>
        {
            angle += MathF.PI + float.DegreesToRadians(Dice.Range(-randomness, randomness));
            var direction = new Vector3(MathF.Cos(angle), MathF.Sin(angle), leg % 2 == 0 ? 1 : -1);
            return direction * strength * (fades ? left : 1);
        });
    }

    private protected override void Begin() => rest = read();

    private protected override void Show(float share, bool quietly)
    {
        var position = share * (offsets.Length - 1);
        var leg = Math.Min((int)position, offsets.Length - 2);
        write(rest + Vector3.Lerp(offsets[leg], offsets[leg + 1], Shape(position - leg)));
    }

    static Vector3[] Offsets(float seconds, int vibrato, Func<int, float, Vector3> offsetOf)
    {
        var legs = Math.Max(2, (int)(vibrato * seconds));
        var offsets = new Vector3[legs + 1];

        for (var leg = 0; leg < legs - 1; leg++)
            offsets[leg + 1] = offsetOf(leg, 1 - (float)leg / legs);

        return offsets;
    }
}

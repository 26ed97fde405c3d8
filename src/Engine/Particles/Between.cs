namespace Nookery.Engine;

/// <summary>Two numbers between which the dice chooses, written "0.5 0.9"; one number leaves it no choice.</summary>
public readonly record struct Between(float Min, float Max)
{
    public static implicit operator Between(float value) => new(value, value);

    public static Between Parse(string text) => Values.Numbers(text) is { Length: 1 or 2 } numbers
        ? new(numbers[0], numbers[^1])
        : throw new FormatException("expected one number, or the least and the greatest");

    public float Pick() => Min == Max ? Min : Dice.Range(Min, Max);
}

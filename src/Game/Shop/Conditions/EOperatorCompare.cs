namespace Nookery.Game;

/// <summary>How a condition compares the player's number, on the left, with its own.</summary>
public enum EOperatorCompare { Less, LessOrEqual, Greater, GreaterOrEqual, Equals, NotEquals }

/// <summary>Applies an <see cref="EOperatorCompare"/>.</summary>
public static class Comparisons
{
    public static bool Holds(this EOperatorCompare operatorCompare, double left, double right) => operatorCompare switch
    {
        EOperatorCompare.Less => left < right,
        EOperatorCompare.LessOrEqual => left <= right,
        EOperatorCompare.Greater => left > right,
        EOperatorCompare.GreaterOrEqual => left >= right,
        EOperatorCompare.Equals => left == right,
        EOperatorCompare.NotEquals => left != right,
        _ => throw new ArgumentOutOfRangeException(nameof(operatorCompare)),
    };
}

namespace Nookery.Game;

/// <summary>The multiplier of the star streak inside a popup. There is no such streak yet, so it hides itself and grants nothing.</summary>
public sealed class StreakStarFillX : Component
{
    public void Show(bool fillUp, float delay1, float delay2) => Object.SetActive(false);
}

namespace Nookery.Game;

/// <summary>The home screen's bar of the star streak. There is no such streak yet, so it hides itself.</summary>
public sealed class ProcesStarStreak : Component
{
    public void Initialize() => SetUpInfo();

    public void SetUpInfo() => Object.SetActive(false);
}

namespace Nookery.Game;

/// <summary>Hides its object unless the star streak, which pays in paint rollers, is running.</summary>
public class OnOffRoller : Component
{
    protected override void OnEnabled() => Object.SetActive(DataManager.CheckActiveRollerStreak());
}

/// <summary>Hides its object where stars count for nothing: in event levels, and with the star chest switched off.</summary>
public class OnOffStar : Component
{
    protected override void OnEnabled() =>
        Object.SetActive(!LevelRestart.IsEvent && ConfigManager.Instance.GetTurnOnStarChest() > 0);
}

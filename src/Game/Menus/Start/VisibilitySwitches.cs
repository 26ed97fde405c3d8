namespace Nookery.Game;

/// <summary>Shows its object only while something holds. It asks anew each time that its popup shows, which may be a kept one.</summary>
public abstract class VisibilitySwitch : Component
{
    protected abstract bool Shows { get; }

    protected override void OnCreated() => PopupUI.OnShow += Follow;

    protected override void OnEnabled() => Object.SetActive(Shows);

    protected override void OnDestroyed() => PopupUI.OnShow -= Follow;

    void Follow(PopupUI popup)
    {
        if (Object.IsWithin(popup.Object))
            Object.SetActive(Shows);
    }
}

/// <summary>Hides its object unless the star streak, which pays in paint rollers, is running.</summary>
public class OnOffRoller : VisibilitySwitch
{
    protected override bool Shows => DataManager.CheckActiveRollerStreak();
}

/// <summary>Hides its object unless losing the running level costs stars.</summary>
public class OnOffStar : VisibilitySwitch
{
    protected override bool Shows => LevelRestart.CostsStars;
}

/// <summary>Hides its object unless losing the running level costs a heart.</summary>
public class OnOffHeart : VisibilitySwitch
{
    protected override bool Shows => LevelRestart.CostsHeart;
}

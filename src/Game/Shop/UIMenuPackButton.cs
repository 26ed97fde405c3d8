namespace Nookery.Game;

/// <summary>The home screen's button of one pack. No pack is on sale yet, so it hides itself.</summary>
public sealed class UIMenuPackButton : Component
{
    public void Initialize() => ShowButton();

    public void ShowButton() => Object.SetActive(false);
}

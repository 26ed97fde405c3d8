namespace Nookery.Game;

/// <summary>A button of the home screen: it sounds when tapped, and comes and goes together with its holder.</summary>
public class ButtonOnMenu : Component
{
    public SceneObject? holder;

    public Button Button => field ??= Object.GetOrAdd<Button>();

    protected override void OnCreated() => Button.onClick.Add(TapSound.Play);

    public void SetActive(bool isActive) => (holder ?? Object).SetActive(isActive);
}

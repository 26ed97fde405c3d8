namespace Nookery.Game;

/// <summary>A tab above the boards, which stands taller while it is chosen.</summary>
public sealed class UIRankTabButton : Component
{
    public Button button;
    public Image image;

    /// <summary>Not selected, and selected.</summary>
    public Sprite[] statusSprs = [];

    public event Action? OnClick;

    protected override void OnCreated() => button.onClick.Add(() => OnClick?.Invoke());

    public void OnSelectTab() => Look(statusSprs[1], height: 150);

    public void OnDeselectTab() => Look(statusSprs[0], height: 110);

    void Look(Sprite sprite, float height) => (image.sprite, image.Rect.size) = (sprite, image.Rect.size with { Y = height });
}

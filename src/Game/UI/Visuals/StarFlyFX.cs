namespace Nookery.Game;

/// <summary>The star or cup that flies from a placed item to its counter.</summary>
public sealed class StarFlyFX : Component
{
    public Image[] imgs = [];

    public void ChangeSprite(Sprite? sprite)
    {
        foreach (var image in imgs)
            image.sprite = sprite;
    }
}

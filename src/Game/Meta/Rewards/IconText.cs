namespace Nookery.Game;

/// <summary>A reward's icon with its amount, as the calendar, the online gifts and the star streak list them.</summary>
public class IconText : Component
{
    public bool isSetIcon = true;
    public Image icon;
    public Text amountText;

    /// <summary>Moves the widget while its reward can be claimed.</summary>
    public ClipPlayer? anim;

    /// <summary>Among several (<paramref name="isMany"/>) the amount keeps its authored place; alone it goes under the icon.</summary>
    public void SetIconText(RES_type resType, Sprite? iconSprite, int amount, float size, bool isMany)
    {
        Object.SetActive(true);
        if (isSetIcon)
        {
            icon.sprite = iconSprite;
            icon.Rect.size = new(size);
        }

        amountText.SetAmount(RewardAmounts.InMinutes(resType, amount, prefix: "X"));
        if (!isMany)
            amountText.Rect.position = new(0, -50);
    }

    public void PlayAnim(bool isPlay)
    {
        if (anim is null)
            return;

        anim.Enabled = isPlay;
        if (!isPlay)
            icon.Object.LocalScale = amountText.Object.LocalScale = Vector3.One;
    }
}

/*
 * Draws one reward into an icon and a label. A list calls SetItemDisplay again on the same slot
 * for another reward, so each call sets the scales and switches the labels anew.
 */
namespace Nookery.Game;

/// <summary>One reward of a package: its icon, and a count or a duration.</summary>
public class UIItemDisplay : Component
{
    public Image? iconImage;
    public Text? amountText;

    /// <summary>Where the effect of the reward's kind plays.</summary>
    public CanvasRect? fxRect;

    /// <summary>What shows in place of the count for unlimited hearts.</summary>
    public SceneObject? heartDisplay;

    public Text? heartText;
    public string prefix = "";

    public void SetItemDisplay(DataResource item)
    {
        var type = item.dataTypeResource.type;
        var isHearts = type == RES_type.HEART_UNLIMITED;
        if (iconImage is not null)
        {
            ShowIcon(iconImage, item);
            iconImage.Object.LocalScale = new(isHearts ? 1.1f : 1);
            fxRect?.Object.Parent!.LocalScale = new(isHearts ? 1.1f : 0.8f);
        }

        if (amountText is null)
            return;

        heartDisplay?.SetActive(isHearts);
        heartText?.Object.SetActive(isHearts);
        // Unlimited hearts use heartText where there is one; without it amountText stays on and
        // carries the duration.
        var label = isHearts ? heartText ?? amountText : amountText;
        amountText.Object.SetActive(label == amountText);
        // A heart amount of 3600 is written in hours, one of 3599 still in minutes; prefix reaches
        // only the second form.
        label.SetAmount(isHearts && item.amount >= 3600
            ? RewardAmounts.InHours(item.amount)
            : RewardAmounts.InMinutes(type, item.amount, prefix));
    }

    void ShowIcon(Image image, DataResource item)
    {
        // A reward that brings its own icon leaves kind null, so it spawns no effect either.
        var kind = item.icon is null ? DataManager.Instance.GetInfoResource(item.dataTypeResource.type) : null;
        image.sprite = item.icon ?? kind?.icon;
        if (fxRect is null || kind?.FX is not { } effect)
            return;

        fxRect.Object.DestroyChildren();
        effect.Spawn(fxRect.Object);
        fxRect.position = kind.fxRect;
    }
}

/*
 * Dresses one discount tab and handles its taps: an unlocked tab asks its UIStepByStep to select
 * it, a locked one plays its lock clip and shows a hint.
 */
namespace Nookery.Game;

/// <summary>The tab of one discount.</summary>
public sealed class UIStepTabButton : Component
{
    public Text discountText;
    public Image bgImage;

    /// <summary>For a tab that is not selected, and for the one that is.</summary>
    public Sprite[] statusSprites;

    /// <summary>
    /// In the order of statusSprites, so both need two entries; the colour goes to the text's
    /// outline.
    /// </summary>
    public Color[] textColors;
    public Button button;
    public ClipPlayer lockIcon;

    public string DiscountLabel => discountText.text;

    public void Setup(UIStepByStep parent, int tabIndex, string discountLabel, bool isUnlocked)
    {
        discountText.text = discountLabel;
        lockIcon.Object.SetActive(!isUnlocked);
        SetSelected(isUnlocked);
        // The handler keeps the isUnlocked of this call, so a tab unlocked later needs another
        // Setup.
        button.onClick.Set(() =>
        {
            if (isUnlocked)
            {
                TapSound.Play();
                parent.SelectTab(tabIndex);
                return;
            }

            lockIcon.CrossFade("LockLock", 0.1f);
            UIManager.Instance.NotifyContent("Clear more missions to unlock this discount!");
        });
    }

    public void SetSelected(bool selected) =>
        (bgImage.sprite, discountText.outlineColor) = (statusSprites[selected ? 1 : 0], textColors[selected ? 1 : 0]);
}

/*
 * Sends the click of the object's button to the main menu's shop, provided that openPopupType is
 * CoinShop. With animationBtn set to On it also listens to the pointer and resizes the object.
 */
namespace Nookery.Game;

/// <summary>Whether an <see cref="OpenPopupOnClick"/> grows and shrinks under the pointer.</summary>
public enum AnimationBtn { On, Off }

/// <summary>Where a button leads.</summary>
public enum OpenPopupType { None, CoinShop }

/// <summary>Makes the button of the same object open the coin shop.</summary>
public class OpenPopupOnClick : Component
{
    public AnimationBtn animationBtn = AnimationBtn.Off;
    public float hoverScale = 1.1f;
    public float clickScale = 0.9f;
    public float animationTime = 0.05f;
    public OpenPopupType openPopupType;

    Vector3 originalScale;

    protected override void OnCreated()
    {
        Get<Button>()?.onClick.Add(OnClick);
        // Each resize multiplies this scale and not the current one, so factors never add up: from
        // 2, hovering gives 2.2 and pressing 1.8.
        originalScale = Object.LocalScale;
        if (animationBtn == AnimationBtn.Off)
            return;

        var relay = Object.Add<PointerRelay>();
        relay.onEnter.Add(() => Resize(hoverScale));
        relay.onExit.Add(() => Resize(1));
        relay.onDown.Add(() => Resize(clickScale));
        relay.onUp.Add(() => Resize(1));
    }

    public void OnClick()
    {
        if (openPopupType == OpenPopupType.CoinShop)
            OpenCoinShop();
    }

    public void OpenCoinShop() => UIManager.Instance.GetScreen<UIMainMenuScreen>().OnShop(openPopupType);

    void Resize(float factor)
    {
        // Enter and down can follow each other within animationTime, and two tweens would pull at
        // the same scale.
        Tween.Kill(this);
        Object.ScaleTo(originalScale * factor, animationTime).Eased(Ease.Linear).WithId(this);
    }
}

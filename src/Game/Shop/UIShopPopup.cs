namespace Nookery.Game;

/// <summary>The shop, to which every purchase without enough coins leads. It has nothing to sell yet, and says so.</summary>
public class UIShopPopup : PopupUI
{
    public Button closeBtn;

    /// <summary>From where the player came.</summary>
    public IAP_ShowPosition ShowPosition { get; private set; }

    /// <summary>Opens the shop above a popup that stays, and that therefore goes on holding the level.</summary>
    public static void OpenOverPopup(IAP_ShowPosition position, Action? onClose = null)
    {
        var shop = UIManager.Instance.ShowPopup<UIShopPopup>(onClose);
        shop.SetUp(position);
        shop.resume = false;
    }

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(closeBtn, Dismiss);
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        SetActiveCloseButton(true);
    }

    public void SetUp(IAP_ShowPosition position) => ShowPosition = position;

    /// <summary>There are no shelves to scroll to yet.</summary>
    public void ScrollToItem(OpenPopupType section, float seconds) { }

    public void SetActiveCloseButton(bool isActive) => closeBtn.Object.SetActive(isActive);
}

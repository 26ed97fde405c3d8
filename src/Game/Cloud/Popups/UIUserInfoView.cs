/*
 * Fills one card of the sync popup from a PlayerData record and reports a tap through the callback
 * given to SetUserInfo. A null record hides the card; otherwise UpdateUserInfo writes the texts
 * and looks up both icons. The drag handlers only keep a flag, which OnPointerClick reads.
 */
using System.Globalization;

namespace Nookery.Game;

/// <summary>The card of one save: whose it is, how far it has come and when it was made. A tap chooses it, a drag does not.</summary>
public sealed class UIUserInfoView : ButtonScaler, IClickTarget, IDragTarget
{
    public Text levelText;
    public Image avatarImage;
    public Image frameImage;
    public Text nameText;
    public Text cupText;
    public Text dataTxt;
    public Text locationText;
    public SceneObject outlineObj;

    Action? onClickAction;
    bool isDragging;

    /// <summary>
    /// Gives the first match in the container's order, or null when no item has that type.
    /// </summary>
    public static ItemObjectSO? GetFirstItemOfType(ItemObjectContainerSO containerSO, ItemType itemType) =>
        Array.Find(containerSO.container, item => item.itemType == itemType);

    /// <summary>Without a record the card is hidden.</summary>
    public void SetUserInfo(bool isLocal, PlayerData? data, Action onClick)
    {
        Object.SetActive(data is not null);
        locationText.SetText(isLocal ? "local" : "server", StateCapText.None);
        onClickAction = onClick;
        if (data is not null)
            UpdateUserInfo(data);
    }

    public void SetOutline(bool isActive) => outlineObj.SetActive(isActive);

    public void OnBeginDrag(PointerEvent pointer) => isDragging = true;

    public void OnDrag(PointerEvent pointer) { }

    public void OnEndDrag(PointerEvent pointer) => isDragging = false;

    public void OnPointerClick(PointerEvent pointer)
    {
        // Works as long as the click is delivered before OnEndDrag, which clears the flag.
        if (!isDragging)
            onClickAction?.Invoke();
    }

    static Sprite? IconOf(int id, ItemType type)
    {
        var items = DataManager.Instance.itemContainer;
        // An id that the container does not know falls back to the first item of its type, and to
        // no sprite if there is none.
        return items.GetItemObject(id, type)?.icon ?? GetFirstItemOfType(items, type)?.icon;
    }

    void UpdateUserInfo(PlayerData data)
    {
        // A save without a name borrows the one from DataManager, on either card. Line breaks
        // become spaces because the name is fitted to one line.
        var name = string.IsNullOrEmpty(data.userName) ? DataManager.UserName : data.userName;
        nameText.AdjustContentTextInLine(nameText.Rect.Extent.X, name.ReplaceLineEndings(" "));
        levelText.SetKey("save_level", data.level);
        cupText.text = $"{data.pointsTotal}";
        // A save time that was never set equals default. The invariant culture keeps the slashes,
        // which a date format otherwise replaces with the culture's own separator.
        dataTxt.text = data.timeSaveAt == default
            ? Languages.Get("save_never")
            : data.timeSaveAt.ToString("dd/MM/yyyy", CultureInfo.InvariantCulture);
        avatarImage.sprite = IconOf(data.avatarId, ItemType.Avatar);
        frameImage.sprite = IconOf(data.frameId, ItemType.AvatarFrame);
    }
}

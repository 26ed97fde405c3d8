/*
 * Keeps a draft of the player's name, avatar and frame in newName, currentAvatarID and
 * currentAvatarFrameID. Show fills the draft from DataManager, and a tap on an item or the end of
 * a name edit changes only the draft and what is displayed. OnClickSave hands the draft to
 * SaveData and closes the popup. The close button writes nothing, and the next Show overwrites the
 * draft.
 */
namespace Nookery.Game;

/// <summary>Lets the player choose a name, an avatar and a frame. Nothing is kept until it is saved.</summary>
public class UIProfilePopup : PopupUI
{
    const int ShortestName = 3;
    const int LongestName = 15;

    public Button closeButton;
    public Button saveButton;
    public TextInput nameField;
    public Button[] tabButtons = [];
    public SceneObject[] tabPanels = [];

    /// <summary>A tab's look: plain, then chosen.</summary>
    public Sprite[] tabStatus = [];

    public Image avatarImg;
    public Image frameImg;
    public Template avatarButton;
    public Template frameButton;
    public SceneObject holderAvatar;
    public SceneObject holderFrame;

    string newName = "";
    int currentAvatarID;
    int currentAvatarFrameID;

    public List<UIAvatarButton> listAvatar { get; private set; } = [];

    public List<UIAvatarButton> listFrameButton { get; private set; } = [];

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(closeButton, Dismiss);
        Bind(saveButton, OnClickSave);
        nameField.onEndEdit.Add(ChangeName);
        foreach (var (index, tab) in tabButtons.Index())
            Bind(tab, () => SelectPanel(index));

        listAvatar = MakeButtons(ItemType.Avatar, avatarButton, holderAvatar, SelectAvatar);
        listFrameButton = MakeButtons(ItemType.AvatarFrame, frameButton, holderFrame, SelectAvatarFrame);
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        currentAvatarID = DataManager.GetCurrentItemEquiped(ItemType.Avatar);
        currentAvatarFrameID = DataManager.GetCurrentItemEquiped(ItemType.AvatarFrame);
        nameField.text = newName = DataManager.UserName;
        SelectPanel(0);
        RefreshAvatar();
        // The draft has just been read from DataManager, so this writes the same values back and
        // marks the save dirty. It must stay below the lines that fill the draft, or an old one
        // would be stored.
        SaveData();
    }

    /// <summary>
    /// The loop runs over tabButtons, so each tab needs its panel at the same index of tabPanels.
    /// </summary>
    public void SelectPanel(int index)
    {
        for (var i = 0; i < tabButtons.Length; i++)
        {
            tabButtons[i].Get<Image>()?.sprite = tabStatus[i == index ? 1 : 0];
            tabPanels[i].SetActive(i == index);
        }
    }

    public void SelectAvatar(ItemObjectSO itemObject)
    {
        currentAvatarID = itemObject.ID;
        RefreshAvatar();
    }

    public void SelectAvatarFrame(ItemObjectSO itemObject)
    {
        currentAvatarFrameID = itemObject.ID;
        RefreshAvatar();
    }

    /// <summary>
    /// Trims the text and accepts 3 to 15 characters, both included; otherwise the stored name
    /// returns to both field and draft. "  Bo  " trims to two characters and is refused, while
    /// "Sky" passes.
    /// </summary>
    public void ChangeName(string text) =>
        nameField.text = newName = text.Trim() is { Length: >= ShortestName and <= LongestName } name ? name : DataManager.UserName;

    public void OnClickSave()
    {
        // The edit ends before saving because SaveData reads newName and not the field.
        nameField.EndEdit();
        SaveData();
        Dismiss();
    }

    static void ShowChoice(List<UIAvatarButton> buttons, int chosenId, Image preview)
    {
        foreach (var button in buttons)
            button.MarkIf(chosenId);

        // An ID that no button answers to leaves the sprite null, and the preview is then switched
        // off.
        preview.sprite = buttons.Find(button => button.CheckID(chosenId))?.itemObject.icon;
        preview.Enabled = preview.sprite is not null;
    }

    List<UIAvatarButton> MakeButtons(ItemType kind, Template template, SceneObject holder, Action<ItemObjectSO> select)
    {
        List<UIAvatarButton> made = [];
        foreach (var item in DataManager.Instance.itemContainer.GetItemObjects<ItemObjectSO>(kind).OfType<ItemObjectSO>())
        {
            var choice = template.Spawn<UIAvatarButton>(holder);
            choice.Setup(item);
            Bind(choice.button, () => select(item));
            made.Add(choice);
        }

        return made;
    }

    void RefreshAvatar()
    {
        ShowChoice(listAvatar, currentAvatarID, avatarImg);
        ShowChoice(listFrameButton, currentAvatarFrameID, frameImg);
    }

    void SaveData()
    {
        DataManager.EquipItem(ItemType.Avatar, currentAvatarID);
        DataManager.EquipItem(ItemType.AvatarFrame, currentAvatarFrameID);
        DataManager.UserName = newName;
        LocalSaveManager.Instance.MarkDirty();
    }
}

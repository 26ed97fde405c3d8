namespace Nookery.Game;

/// <summary>One avatar to choose in the profile popup.</summary>
public class UIAvatarButton : Component
{
    public Image iconImg;
    public SceneObject selectedObj;
    public Button button;

    public ItemObjectSO itemObject { get; private set; }

    public virtual void Setup(ItemObjectSO item)
    {
        itemObject = item;
        iconImg.sprite = item.icon;
    }

    public bool CheckID(int id) => itemObject.ID == id;

    public void MarkIf(int chosenId) => selectedObj.SetActive(CheckID(chosenId));
}

/// <summary>One frame to choose; those for subscribers are locked to everybody else.</summary>
public class UIAvatarFrameButton : UIAvatarButton
{
    public SceneObject lockObj;

    public override void Setup(ItemObjectSO item)
    {
        base.Setup(item);
        button.interactable = item is not ItemAvatarFrameObjectSO { isVIPFrame: true } || GameManager.Instance.HasAnySubActivated();
        lockObj.SetActive(!button.interactable);
    }
}

namespace Nookery.Game;

/// <summary>One entry of the strip of things to find.</summary>
public sealed class BtnObjFind : Component
{
    const float DoneGrey = 0.7f;

    /// <summary>All that is seen of it; it trails behind when the strip is put into a new order.</summary>
    public CanvasRect body;

    public Image icon;
    public Image bgIcon;
    public SceneObject done;

    UIScreenPlayFindObject uIScreenPlayFind;

    public ObjFind objFind { get; private set; }

    public bool isDone { get; private set; }

    public void Initialize(ObjFind objFind, UIScreenPlayFindObject screen)
    {
        (this.objFind, uIScreenPlayFind) = (objFind, screen);
        icon.sprite = objFind.GetSpriteItem();
        SetDone(false);
    }

    public void SetDone(bool state)
    {
        isDone = state;
        done.SetActive(state);
        icon.material.grey = bgIcon.material.grey = state ? DoneGrey : 0;
        if (state)
            uIScreenPlayFind.MoveBtnObjFindToBottom(this);
    }

    public bool CheckMatch(ObjFind other) => other.idx == objFind.idx;
}

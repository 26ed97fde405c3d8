/*
 * Shows the icon of the mini-game given to SetTypeMiniGame, and on joining opens that game's menu
 * before it dismisses itself.
 */
namespace Nookery.Game;

/// <summary>Introduces a mini-game the first time that the player asks for it.</summary>
public sealed class UIJoinMiniGame : PopupUI
{
    public Button btnJoin;
    public Button btnClose;
    public Image iconImg;

    TypeMiniGame typeMini;

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(btnJoin, OnJoin);
        Bind(btnClose, Dismiss);
    }

    /// <summary>
    /// Call it before the player can join, since OnJoin chooses the menu by typeMini. A type other
    /// than FindObject leaves the icon as it was.
    /// </summary>
    public void SetTypeMiniGame(TypeMiniGame type)
    {
        typeMini = type;
        if (type == TypeMiniGame.FindObject)
            iconImg.sprite = MiniGameCtrl.Instance.dataMiniGame.dataLevelFindObject.iconMiniGame;
    }

    public void OnJoin()
    {
        if (typeMini == TypeMiniGame.FindObject)
            MiniGameCtrl.Instance.OpenFindObjectMenu();
        Dismiss();
    }
}

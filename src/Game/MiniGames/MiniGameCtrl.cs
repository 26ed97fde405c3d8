namespace Nookery.Game;

/// <summary>The mini-games. Their names are part of storage keys.</summary>
public enum TypeMiniGame { None, FindObject, PiecePuzzle }

/// <summary>Knows which mini-game is chosen. None has levels yet, so loading one only tells the player to wait for it.</summary>
public sealed class MiniGameCtrl : Singleton<MiniGameCtrl>
{
    public static TypeMiniGame typeMiniGame { get; private set; }

    public void ChangeType(TypeMiniGame type) => typeMiniGame = type;

    public void LoadMiniGame(int level) => UIManager.Instance.ShowPopup<UIJoinMiniGame>();
}

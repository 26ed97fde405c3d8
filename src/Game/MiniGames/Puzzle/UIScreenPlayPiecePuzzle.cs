namespace Nookery.Game;

/// <summary>The screen over the puzzle: the strip of pieces, and the way home.</summary>
public sealed class UIScreenPlayPiecePuzzle : ScreenUI
{
    public Template btnPiecePrf;
    public SceneObject content;
    public ScrollView scrollParent;
    public Group stripTouches;
    public Button btnBack;

    bool isLeaving;

    public List<BtnPiece> btnPieces { get; } = [];

    public override void Initialize(UIManager uiManager)
    {
        base.Initialize(uiManager);
        btnBack.onClick.Add(OnBackToMenu);
    }

    // The home screen takes its place under the curtain, and only then may the puzzle go.
    public override void Deactive()
    {
        if (isLeaving)
            MiniGameCtrl.Instance.UnLoadMiniGame();
        isLeaving = false;
        base.Deactive();
    }

    public void OnBackToMenu()
    {
        TapSound.Play();
        isLeaving = true;
        GameManager.Instance.BackToMenu();
    }

    public void SpawnBtnPiece(List<ItemPiece> pieces)
    {
        ClearBtnPiece();
        foreach (var piece in pieces)
        {
            btnPieces.Add(btnPiecePrf.Spawn<BtnPiece>(content));
            btnPieces[^1].Initialize(piece, this);
        }
    }

    public void ClearBtnPiece()
    {
        btnPieces.ForEach(static button => button.Object.Destroy());
        btnPieces.Clear();
    }

    /// <summary>While a piece is out no second one can be taken, and the strip stands still.</summary>
    public void SetActiveRayCastUI(bool state) => stripTouches.takesTouches = state;
}

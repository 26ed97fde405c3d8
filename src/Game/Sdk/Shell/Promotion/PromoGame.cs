namespace Nookery.Game;

/// <summary>A button with the picture of a promoted game, which leads to that game.</summary>
public sealed class PromoGame : Component
{
    public Button uiBt;
    public Image uiImg;
    public Sprite? spDefault;

    public PromoGameOb? gameOb { get; private set; }

    public void intitGame(PromoGameOb game)
    {
        gameOb = game;
        uiBt.onClick.Set(() =>
        {
            game.Open();
            SDKManager.Instance.onClickAd();
        });
    }

    /// <summary>Without a sprite it shows the default one until the game's own has been loaded.</summary>
    public void show(Sprite? sprite = null)
    {
        uiImg.sprite = sprite ?? spDefault;
        if (sprite is null && gameOb is { } game)
            ImageLoader.ShowIn(uiImg, game.getImg(0), isWanted: () => gameOb == game);
    }
}

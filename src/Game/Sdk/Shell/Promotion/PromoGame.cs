/*
 * Binds a button to one promoted game and shows its pictures in turn. intitGame comes first, since
 * show returns at once without a game. show fetches picture 0, the others are requested only once
 * that one has arrived, and Cycle starts when the last gap in ListTT is filled.
 */
namespace Nookery.Game;

/// <summary>A button with the pictures of a promoted game, which leads to that game.</summary>
public sealed class PromoGame : Component
{
    const float PictureSeconds = 0.3f;
    const float RestSeconds = 3.5f;

    public Button uiBt;
    public Image uiImg;
    public Sprite? spDefault;

    Sprite?[] ListTT = [];
    Routine? cycle;

    public PromoGameOb? gameOb { get; private set; }

    /// <summary>
    /// False for an empty list too. Pictures are filled in only after show has found a game, so
    /// gameOb is set wherever this is true.
    /// </summary>
    bool isLoadOk => ListTT is [not null, ..];

    protected override void OnEnabled()
    {
        if (isLoadOk)
            AppsFlyerHelperScript.logCrossPromotion(isClick: false, gameOb!.appid);
    }

    public void intitGame(PromoGameOb game)
    {
        (gameOb, ListTT) = (game, []);
        // Cycle divides by ListTT.Length, which is now zero, so it must not run on.
        cycle?.Stop();
        uiBt.onClick.Set(() =>
        {
            FIRhelper.Instance.onClickPromoGame(game);
            SDKManager.Instance.onClickAd();
        });
    }

    /// <summary>Without a sprite it shows the default one until the game's own has been loaded. Several pictures take turns.</summary>
    public void show(Sprite? sprite = null)
    {
        if (gameOb is not { } game)
            return;

        cycle?.Stop();
        // The new array also marks this call: Take drops a late picture whose array is no longer
        // ListTT.
        var pictures = ListTT = new Sprite?[game.listImgs.Length];
        uiImg.sprite = spDefault;
        if (sprite is null)
            Load(0);
        else
            Take(0, sprite);

        void Load(int index) => ImageLoader.loadImageTexture(game.getImg(index), texture => Take(index, ImageLoader.CreateSprite(texture)));

        void Take(int index, Sprite? picture)
        {
            if (picture is null || !this.Exists() || pictures != ListTT)
                return;

            pictures[index] = picture;
            if (index == 0)
            {
                uiImg.sprite = picture;
                Object.SetActive(true);
                for (var other = 1; other < pictures.Length; other++)
                    Load(other);
            }
            else if (IsRunning && !pictures.Contains(null))
            {
                // A picture that failed stays null, so the first one then remains on its own.
                cycle = Run(Cycle());
            }
        }
    }

    IEnumerator<Wait> Cycle()
    {
        for (var idxImg = 0; ; idxImg = (idxImg + 1) % ListTT.Length)
        {
            uiImg.sprite = ListTT[idxImg];
            // Three pictures stay for 0.3, 0.3 and 3.8 seconds.
            yield return Wait.Seconds(PictureSeconds + (idxImg == ListTT.Length - 1 ? RestSeconds : 0));
        }
    }
}

namespace Nookery.Game;

/// <summary>A still picture that promotes a game, as a popup of the <see cref="PopupManager"/>.</summary>
public sealed class MyOpenAdsStaticCtrl : BasePopup
{
    const float CloseAppearsAfter = 3;

    /// <summary>A tap on the picture closes it, too.</summary>
    public bool isClose = true;

    public SceneObject btCclose;
    public Image imgBg;

    string link = "";

    public void initAds(bool close, string imgurl, string linkstore)
    {
        link = linkstore;
        btCclose.SetActive(false);
        if (close)
            Tween.Delay(CloseAppearsAfter, () => btCclose.SetActive(true)).EndsWhenHidden(Object);
        ImageLoader.ShowIn(imgBg, imgurl);
    }

    public void onClickAds()
    {
        if (isClose)
            Hide();
        GameHelper.Instance.gotoLink(link);
    }
}

namespace Nookery.Game;

/// <summary>A full-screen promotion of the makers' own.</summary>
public sealed class MyOpenAdsOb
{
    public int idOb;
    public string linkAds = "";

    /// <summary>A package, or a web link.</summary>
    public string gameId = "";

    public Texture? texture;

    public override string ToString() => $"id:{idOb},link:{linkAds}" + (gameId == "" ? "" : $",gid:{gameId}");

    public bool fromString(string? data)
    {
        if (LabelledText.Read(data) is not { } parts)
            return false;

        (idOb, linkAds, gameId) = (parts.Number("id"), parts["link"], parts["gid"]);
        return true;
    }
}

/// <summary>Shows a <see cref="MyOpenAdsOb"/>. It can be closed after three seconds.</summary>
public sealed class PopupMyOpenAds : Component
{
    const float CloseWorksAfter = 3;

    public Button btClose;
    public Image imgContent;

    MyOpenAdsOb? myads;
    Action<int>? cbShow;

    protected override void OnEnabled()
    {
        btClose.interactable = false;
        Tween.Delay(CloseWorksAfter, () => btClose.interactable = true).WithId(this);
        cbShow?.Invoke(1);
    }

    protected override void OnDisabled()
    {
        Tween.Kill(this);
        var waiting = cbShow;
        cbShow = null;
        waiting?.Invoke(2);
    }

    /// <summary>Call before switching the popup on. <paramref name="cbShow"/> hears 1 when it shows and 2 when it has gone.</summary>
    public void initAds(MyOpenAdsOb ad, Action<int>? cbShow)
    {
        (myads, this.cbShow) = (ad, cbShow);
        imgContent.sprite = ImageLoader.CreateSprite(ad.texture) ?? imgContent.sprite;
    }

    public void onclickAds()
    {
        onClickClose();
        if (myads?.gameId is not { Length: > 0 } target)
            return;

        if (target.StartsWith("http", StringComparison.Ordinal))
            GameHelper.Instance.gotoLink(target);
        else
            GameHelper.Instance.gotoStore(target);
    }

    public void onClickClose() => Object.SetActive(false);
}

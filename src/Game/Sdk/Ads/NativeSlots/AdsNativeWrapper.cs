/*
 * Fills a native slot with a promoted game and renews it while the slot is enabled. A pass starts
 * in getAd or in the timed check of OnFrame, goes through getPromo, which picks the game, and then
 * through loadAndShowPromo, downicGame and pushPromoGame, which fetch the pictures by callback and
 * hand them to the view. The end of that chain sets isShowTessra, which the refresh and showAds
 * both depend on. Enabled slots also stand in a static list of layers, which decides whose view
 * takes clicks.
 */
namespace Nookery.Game;

/// <summary>The places of the native slots.</summary>
public enum E_PlacementNative
{
    nt_default, nt_choise_langage, nt_splash, nt_main, nt_shop, nt_loading, nt_win, nt_lose, nt_setting, nt_profile, nt_other1, nt_other2,
    nt_other3,
}

/// <summary>The shape of a slot's picture.</summary>
public enum MyAdNativeOrient { Vertical, Horizontal }

/// <summary>A slot for a native ad inside one of the game's screens. It fills itself with the makers' other games, in turn.</summary>
public sealed class AdsNativeWrapper : Component
{
    const int ShortestRefresh = 20;

    // Bottom first. Only the slots of the top layer can be clicked.
    static readonly List<List<AdsNativeWrapper>> listLayerNative = [];

    public E_PlacementNative placement;
    public int defaultShow = 1;
    public MyAdNativeOrient AdOrientation = MyAdNativeOrient.Horizontal;

    /// <summary>From 1 on, slots with the same number share a layer.</summary>
    public int layerObject = -1;

    public int timeRefresh = 45;
    public int timeDelayShow;
    public bool stillShowWhenRmAd = true;
    public AdsNativeObject adNativeObject;

    PromoGameOb? tessraPromo;
    long tLoadAd;
    float tCount4CheckRefresh;
    bool isStart;
    bool isShowTessra;

    bool IsAllowed => AdsHelper.Instance.AllowsNative($"{placement}", defaultShow);

    bool IsBoughtOff => AdsHelper.isRemoveAds() && !stillShowWhenRmAd;

    protected override void OnEnabled()
    {
        checkAddLayer();
        // Until OnStarted has run, the first request is left to it, so that timeDelayShow is kept.
        // Later enablings ask at once.
        if (isStart)
            getAd();
        showAds();
    }

    protected override void OnStarted()
    {
        isStart = true;
        if (timeDelayShow < 1)
            getAd();
        else
            AdsProcessCB.Instance().Enqueue(() => this.OrNull()?.getAd(), timeDelayShow);
    }

    protected override void OnFrame()
    {
        if (!isShowTessra || (tCount4CheckRefresh += Time.Delta) < 1)
            return;

        // The time limit is tested about once a second, not on each frame. A timeRefresh of 45
        // gives 45,000 ms, while 10 is raised to 20,000 ms. A due refresh restarts the clock
        // before its pictures arrive, so a failed download waits a full interval before the next
        // try.
        tCount4CheckRefresh = 0;
        if (!GameHelper.HasPassed(Math.Max(timeRefresh, ShortestRefresh) * 1000L, since: tLoadAd))
            return;

        (tCount4CheckRefresh, tLoadAd) = (-1, GameHelper.CurrentTimeMilisReal());
        getPromo();
    }

    protected override void OnDisabled() => checkRemoveLayer();

    public void getAd()
    {
        if (tessraPromo is null)
            getPromo();
        else if (!isShowTessra && IsAllowed)
            loadAndShowPromo();
        AdsHelper.Instance.showNative($"{placement}", adNativeObject, false, stillShowWhenRmAd, null, defaultShow);
    }

    public void showAds()
    {
        if (IsBoughtOff)
            Object.SetActive(false);
        else
            adNativeObject.Object.SetActive(isShowTessra && IsAllowed);
    }

    public void getPromo()
    {
        if (!IsAllowed)
        {
            adNativeObject.Object.SetActive(false);
            return;
        }

        tessraPromo = FIRhelper.Instance.getGame4Native(AdOrientation);
        loadAndShowPromo();
    }

    public void loadAndShowPromo()
    {
        if (IsBoughtOff)
            Object.SetActive(false);
        else if (tessraPromo is { } game && game.PictureFor(AdOrientation) is { } address)
            ImageLoader.loadImageTexture(address, content => downicGame(game, content));
    }

    void downicGame(PromoGameOb game, Texture? content)
    {
        // The download may end after the slot is gone. A missing picture leaves the view as it
        // was.
        if (content is null || !this.Exists())
            return;

        if (adNativeObject.isActiveIcon())
            ImageLoader.loadImageTexture(game.getImg(0), icon => pushPromoGame(game, icon, content));
        else
            pushPromoGame(game, null, content);
    }

    void pushPromoGame(PromoGameOb game, Texture? ttIcon, Texture ttContent)
    {
        if (!this.Exists())
            return;

        (tLoadAd, isShowTessra) = (GameHelper.CurrentTimeMilisReal(), true);
        adNativeObject.pushPromoToNative(game, ttIcon, ttContent);
        adNativeObject.switchAdType(1);
    }

    void checkAddLayer()
    {
        // Empty layers are removed, so layer[0] exists. A slot that joins a layer leaves the order
        // alone, while a new layer goes on top. A number below 1 gets a layer of its own.
        if (layerObject >= 1 && listLayerNative.Find(layer => layer[0].layerObject == layerObject) is { } shared)
            shared.Add(this);
        else
            listLayerNative.Add([this]);
        OpenTopLayer();
    }

    void checkRemoveLayer()
    {
        listLayerNative.RemoveAll(layer => layer.Remove(this) && layer.Count == 0);
        OpenTopLayer();
    }

    static void OpenTopLayer()
    {
        // With an empty list the body does not run, so the last index is not read.
        foreach (var layer in listLayerNative)
            layer.ForEach(slot => slot.adNativeObject.setEnableClick(layer == listLayerNative[^1]));
    }
}

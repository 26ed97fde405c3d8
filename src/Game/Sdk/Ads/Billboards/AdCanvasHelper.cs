namespace Nookery.Game;

/// <summary>The networks of billboards, by their numbers in the rotation.</summary>
public enum AdCanvasType { GadsMe, AdVerty, Bidstack, Google, Greedy, AdMy, AdInMo }

/// <summary>The shapes of a billboard.</summary>
public enum AdCanvasSize { Size6x5, Size32x5, Size4x3Video, Size6x5Video, Size300x600, Size320x480, Size960x540, Size970x250 }

/// <summary>What a room asks of a billboard.</summary>
/// <param name="stateLookat">It faces the target never (0), always (1) or once (2).</param>
/// <param name="isFloowY">It follows the target up and down.</param>
public sealed record BillboardRequest(AdCanvasSize type, string placement, Vector3 pos, bool isDisableObj = false,
    Vector3 forward = default, SceneObject? target = null, int stateLookat = 0, bool isFloowY = false);

/// <summary>Pictures with a link to a store, for a billboard that has no ad.</summary>
public sealed record TTAdCanvas(string[] urlImgs, string urlStore)
{
    public Texture? Picture { get; set; }
}

/// <summary>Hears, with status 0, that a billboard has got no ad, and which one takes its place, if any.</summary>
public delegate void AdCvCallBack(int statusLoad, BaseAdCanvasObject? newAd, BaseAdCanvasObject oldAd);

/// <summary>The manager of ads on billboards inside a room. No room asks for one.</summary>
public sealed class AdCanvasHelper() : AdProviders<AdCanvasHelper, BaseAdCanvas>("cf_adcanvas_enable", "cf_list_adcanvas")
{
    const string NextDefaultKey = "adcanvas_6x5_idx";

    /// <summary>Only the first shape has default pictures.</summary>
    List<TTAdCanvas> defaults = [];

    /// <summary>At 1, a billboard shows even without an ad, for there is a default picture to put on it.</summary>
    public static int cf_adcanvas_alshow { get; private set; } = 1;

    /// <summary>Each network has a bit that lets its clicks be followed.</summary>
    public static int ClickMask => Prefs.GetInt("cf_adcanvas_click", 255);

    public Camera? mainCam { get; private set; }
    public bool isEnableClick { get; private set; }
    public float lenghtRayClick { get; private set; }
    public string? nameUiObIgnore { get; private set; }

    protected override void OnCreated()
    {
        configDefault();
        base.OnCreated();
    }

    /// <param name="typeExcluse">A network that is not to be asked, or -1.</param>
    public static BaseAdCanvasObject? GenAd(BillboardRequest request, int typeExcluse = -1) =>
        Turns(typeExcluse).Select(provider => provider.genAd(request)).FirstOrDefault(billboard => billboard is not null);

    /// <summary>The same, but a billboard whose load fails is followed by the next network's, for as long as the budget lasts.</summary>
    /// <param name="countLoad">How often a network may be asked in all.</param>
    public static BaseAdCanvasObject? GenAdCircle(BillboardRequest request, int countLoad, AdCvCallBack cb, int typeExcluse = -1)
    {
        foreach (var provider in Turns(typeExcluse).Take(Math.Min(countLoad, Current?.listAdRes.Count ?? 0)))
        {
            countLoad--;
            if (provider.genAd(request) is not { } billboard)
                continue;

            billboard.cbAdCv = statusLoad =>
            {
                if (statusLoad == 0 && countLoad > 0)
                    cb(0, GenAdCircle(request, countLoad, cb, typeExcluse), billboard);
            };
            return billboard;
        }

        return null;
    }

    public static void InitClick(bool isClick, float lenghtRay, string? nameUiIgnore)
    {
        if (Current is not { } manager)
            return;

        manager.isEnableClick = isClick && ClickMask > 0;
        if (ClickMask > 0)
            manager.lenghtRayClick = lenghtRay;
        if (manager.isEnableClick)
            manager.nameUiObIgnore = nameUiIgnore;
        manager.listAdRes.ForEach(provider => provider.initClick(manager.isEnableClick));
    }

    public static void FreeAd(BaseAdCanvasObject billboard) => Current?.ProviderOf(billboard.adCanvasHelper?.Kind ?? -1)?.freeAd(billboard);

    public static void FreeAll() => Current?.listAdRes.ForEach(provider => provider.freeAll());

    public static void OnChangeCamera(Camera? camera)
    {
        Current?.mainCam = camera;
        Current?.listAdRes.ForEach(provider => provider.onChangeCamera(camera));
    }

    public void initListAdcanvas(string text) => ReadRotation(text);

    /// <summary>Reads "picture,picture;store link#picture".</summary>
    public void configDefault()
    {
        var text = Prefs.GetString("adcanvas_v1_6x5");
        defaults = text == "" ? [] : [.. text.Split('#').Select(part => part.Split(';'))
            .Select(fields => new TTAdCanvas(fields[0].Split(','), fields is [_, var store] ? store : ""))];
        cf_adcanvas_alshow = defaults.Count > 0 ? Prefs.GetInt("cf_adcanvas_alshow", 1) : 0;
    }

    /// <summary>The default whose turn it is. The callback gets its picture, if that can be had.</summary>
    public TTAdCanvas? getTTDefault(AdCanvasSize size, Action<TTAdCanvas, Texture> cb)
    {
        if (size != AdCanvasSize.Size6x5 || defaults.Count == 0)
            return null;

        var index = Prefs.GetInt(NextDefaultKey) is var stored && stored >= 0 && stored < defaults.Count ? stored : 0;
        var next = defaults[index];
        Prefs.SetInt(NextDefaultKey, (index + 1) % defaults.Count);
        if (next.Picture is null)
            ImageLoader.loadImageTexture(next.urlImgs[0], Hand);
        else
            Hand(next.Picture);
        return next;

        void Hand(Texture? picture)
        {
            if (picture is not null)
                cb(next, next.Picture = picture);
        }
    }

    static IEnumerable<BaseAdCanvas> Turns(int typeExcluse) => AutoPerformanceOptimizer.Current?.devicesIsLowEnd == true
        ? []
        : Current?.TakeTurns().Where(provider => provider.Kind != typeExcluse) ?? [];
}

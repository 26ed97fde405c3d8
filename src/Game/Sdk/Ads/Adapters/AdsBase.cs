namespace Nookery.Game;

/// <summary>One ad network as the mediator sees it. As it stands it serves nothing: every load fails and every show is refused.</summary>
public abstract partial class AdsBase(AdNetwork network) : Component
{
    public const string PLOpenDefault = "openad_default";
    public const string PLFullSplash = "full_splash";
    public const string PLFullResume = "full_resume";
    public const string PLBnDefault = "bn_default";
    public const string PLClDefault = "cl_default";
    public const string PLRectDefault = "rect_default";
    public const string PLNtDefault = "nt_default";
    public const string PLRectNtDefault = "rectnt_default";
    public const string PLFullDefault = "full_default";
    public const string PLFull2Default = "full_2_default";
    public const string PLGiftDefault = "gift_default";

    /// <summary>The id of its <see cref="AdNetwork"/>.</summary>
    public int adsType = (int)network;

    /// <summary>How often a walk tries its last id.</summary>
    public int toTryLoad = 1;

    // The ad units that the app comes with, several with ";" between them.
    public string android_bn_id = "";
    public string android_bncl_id = "";
    public string android_native_id = "";
    public string android_native_full_id = "";
    public string android_full_id = "";
    public string android_gift_id = "";

    readonly Dictionary<AdFormat, AdPlacements> placements = [];
    readonly Dictionary<AdFormat, string> sources = [];

    public AdsHelper advhelper => AdsHelper.Instance;

    /// <summary>The mediator passes over an adapter without this.</summary>
    public bool isEnable { get; protected set; }

    /// <summary>The id of the network behind this one that served the interstitial.</summary>
    public int adsFullSubType { get; protected set; }

    // The last show of these formats belonged to the second track.
    public bool isOpenAd2 { get; private set; }
    public bool isFullNt2 { get; private set; }
    public bool isFull2 { get; private set; }

    public string bannerId => Prefs.GetString(IdKey("bn"), android_bn_id);
    public string bannerCollapseId => android_bncl_id;
    public string nativeId => android_native_id;
    public string nativeFullId => android_native_full_id;
    public string fullId => Prefs.GetString(IdKey("full"), android_full_id);
    public string giftId => Prefs.GetString(IdKey("gift"), android_gift_id);

    protected override void OnCreated()
    {
        adsFullSubType = adsType;
        AdsAwake();
    }

    public abstract string getname();

    /// <summary>Called when the adapter is made.</summary>
    public virtual void AdsAwake() { }

    /// <summary>Called by the mediator, once, when consent is settled.</summary>
    public virtual void InitAds() { }

    /// <summary>Takes up the placements of a configuration that has just arrived.</summary>
    public virtual void checkFloorInitRemote() { }

    /// <summary>The callback hears AD_LOAD_OK or AD_LOAD_FAIL once. A load asked for while the placement is busy gets no answer.</summary>
    public virtual void Load(AdFormat format, string placement, AdCallBack? cb) => cb?.Invoke(AD_State.AD_LOAD_FAIL);

    /// <summary>
    /// True when the ad is on its way to the screen; a full-screen one then ends in exactly one AD_CLOSE or AD_SHOW_FAIL. After a
    /// false it gets no callback, while a banner's hears how the load went.
    /// </summary>
    public bool Show(AdFormat format, string placement, AdShow how, AdCallBack? cb)
    {
        if (format is AdFormat.OpenAd)
            isOpenAd2 = how.IsSecond;
        else if (format is AdFormat.NativeFull or AdFormat.NativeIcFull)
            isFullNt2 = how.IsSecond;
        else if (format is AdFormat.Full or AdFormat.FullRwInter or AdFormat.FullRwRw or AdFormat.GiftFull)
            isFull2 = how.IsSecond;

        return Present(format, placement, how, cb);
    }

    /// <summary>0 for no ad, 1 for one, 2 for one from the high-priority head of its waterfall.</summary>
    public virtual int Loaded(AdFormat format, string placement) => 0;

    public bool IsLoaded(AdFormat format, string placement) => Loaded(format, placement) > 0;

    public virtual void Hide(AdFormat format) { }

    /// <summary>Hides a banner and lets its ad go.</summary>
    public virtual void Discard(AdFormat format) { }

    /// <summary>Drops a loaded ad of ordinary priority, so that a better one can load.</summary>
    public virtual void Clear(AdFormat format, string placement) { }

    /// <summary>The name of the network that serves the format's ad, for reports.</summary>
    public string NetName(AdFormat format) => sources.GetValueOrDefault(format, "");

    public AdPlacements Placements(AdFormat format) =>
        placements.TryGetValue(format, out var known) ? known : placements[format] = new(format);

    public void setBannerId(string? adid) => RememberId("bn", adid);

    public void setFullId(string? adid) => RememberId("full", adid);

    public void setGiftId(string? adid) => RememberId("gift", adid);

    protected void SetNetName(string name, params ReadOnlySpan<AdFormat> formats)
    {
        foreach (var format in formats)
            sources[format] = name;
    }

    protected virtual bool Present(AdFormat format, string placement, AdShow how, AdCallBack? cb)
    {
        if (AdFormatInfo.Of(format).Shape != AdShape.FullScreen)
            cb?.Invoke(AD_State.AD_LOAD_FAIL);
        return false;
    }

    void RememberId(string kind, string? id)
    {
        if (id is { Length: >= AdECPMs.ShortestId })
            Prefs.SetString(IdKey(kind), id);
    }

    string IdKey(string kind) => $"mem_df{adsType}_{kind}_id";
}

namespace Nookery.Game;

/// <summary>One network of billboards, with its pools of them. As it stands it has no ads, and so hands no billboard out.</summary>
/// <param name="clickBit">Its bit of <see cref="AdCanvasHelper.ClickMask"/>.</param>
public abstract class BaseAdCanvas(AdCanvasType type, string templatePlacement, string? clickEvent = null, int clickBit = 0) : AdProvider
{
    public AdCanvasType TypeAdCanvas = type;

    /// <summary>At most one for each shape. Each is also the first free billboard of that shape.</summary>
    public List<BaseAdCanvasObject> templates = [];

    readonly List<BaseAdCanvasObject> listAdsFree = [], listAdsUse = [];
    Routine? clickWatch;

    public override int Kind => (int)TypeAdCanvas;

    public Camera? mainCamera { get; protected set; }

    /// <summary>The billboards of one shape that may stand at a time.</summary>
    protected virtual int MostInUse => 15;

    // The click did lead away, so it is the return that allows app-open ads again.
    protected override void OnPaused() => clickWatch?.Stop();

    protected override void OnResumed()
    {
        if (clickWatch is not null)
            AllowAppOpenAdAfter(0.35f);
    }

    public override void onAwake()
    {
        foreach (var template in templates)
        {
            template.initAds(this, templatePlacement);
            Shelve(template);
        }
    }

    /// <summary>A network that has an ad for the request answers with <see cref="MakeBillboard"/>.</summary>
    public virtual BaseAdCanvasObject? genAd(BillboardRequest request) => null;

    public virtual void onChangeCamera(Camera? camera) => mainCamera = camera;

    public virtual void initClick(bool isClick) { }

    public void freeAd(BaseAdCanvasObject? billboard)
    {
        if (billboard is not null && listAdsUse.Remove(billboard))
            Shelve(billboard);
    }

    public void freeAll()
    {
        while (listAdsUse is [.., var last])
            freeAd(last);
    }

    /// <summary>Puts a billboard up: a free one, rather one that has an ad, or else a new copy. Null when there may be no more.</summary>
    public virtual BaseAdCanvasObject? MakeBillboard(BillboardRequest request)
    {
        if (templates.Find(HasShape) is not { } template || listAdsUse.Count(HasShape) >= MostInUse)
            return null;

        var billboard = listAdsFree.Where(HasShape).MaxBy(each => each.isLoaded());
        if (billboard is null)
        {
            billboard = template.Object.Copy(template.Object.Parent).Get<BaseAdCanvasObject>()!;
            billboard.Object.Rotation = Quaternion.Identity;
            billboard.initAds(this, request.placement);
        }

        listAdsFree.Remove(billboard);
        listAdsUse.Add(billboard);
        billboard.StandAt(request);
        return billboard;

        bool HasShape(BaseAdCanvasObject each) => each.adType == request.type;
    }

    /// <summary>Keeps the app-open ad from greeting a player who only comes back from a billboard's link.</summary>
    public void ReportClick()
    {
        if (clickEvent is not null)
            FIRhelper.logEvent(clickEvent);
        if ((AdCanvasHelper.ClickMask & clickBit) == 0 || GameHelper.Current is not { } device)
            return;

        device.isAlowShowAppOpenAd = false;
        AllowAppOpenAdAfter(3.5f);
    }

    void AllowAppOpenAdAfter(float seconds)
    {
        clickWatch?.Stop();
        clickWatch = CallAfter(seconds, () => (clickWatch, GameHelper.Instance.isAlowShowAppOpenAd) = (null, true));
    }

    void Shelve(BaseAdCanvasObject billboard)
    {
        listAdsFree.Add(billboard);
        billboard.cbAdCv = null;
        billboard.Object.SetActive(false);
    }
}

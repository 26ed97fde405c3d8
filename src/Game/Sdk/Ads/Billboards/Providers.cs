namespace Nookery.Game;

/// <summary>A network of billboards that differs from the base in nothing.</summary>
public sealed class GadsmeHelper() : BaseAdCanvas(AdCanvasType.GadsMe, "cvgm_default", "Gadsme_onclick", clickBit: 1);

/// <summary>Another such network.</summary>
public sealed class AdInMoHelper() : BaseAdCanvas(AdCanvasType.AdInMo, "cvgm_default", "AdInMo_onclick", clickBit: 1);

/// <summary>A network of billboards that finds its clicks itself, and so always needs a camera.</summary>
public sealed class AdvertyHelper() : BaseAdCanvas(AdCanvasType.AdVerty, "cvav_default")
{
    public bool Adverty_click { get; private set; }

    public override void initClick(bool isClick) => Adverty_click = isClick;

    public override void onChangeCamera(Camera? camera) => mainCamera = camera ?? Camera.Main;
}

/// <summary>The shapes by which <see cref="BidstackHelper"/> sorts its units.</summary>
public enum BidstackPlacementType { P_300x250, P_300x50, P_V4x3, P_300x600, P_960x540 }

/// <summary>The units of one such shape, which take turns.</summary>
public sealed class BidstackPlacementIdWithType
{
    public BidstackPlacementType type;
    public List<string> listPlacements = [];
    public int idx;
}

/// <summary>A network of billboards with units of its own for each shape.</summary>
public sealed class BidstackHelper() : BaseAdCanvas(AdCanvasType.Bidstack, "cvbt_default")
{
    public List<BidstackPlacementIdWithType> listPlacementsWithType = [];

    public override void onShowCmpNative() => DebugSystem.Log("tesskit: adcv Bidstack onShowCmpiOS");

    public override void onCMPOK(string iABTCv2String) => DebugSystem.Log("tesskit: adcv Bidstack onCMPOK");

    public string? getPlacementId(BidstackPlacementType shape)
    {
        if (listPlacementsWithType.Find(each => each.type == shape) is not { listPlacements.Count: > 0 and var count } units)
            return null;

        var index = units.idx % count;
        units.idx = (index + 1) % count;
        return units.listPlacements[index];
    }
}

/// <summary>A network that puts up one billboard at a time, of one shape, which always faces its target.</summary>
public sealed class GoogleHelper() : BaseAdCanvas(AdCanvasType.Google, "cvgg_default", "Google_onclick", clickBit: 16)
{
    /// <summary>The waterfalls of units. Those of the configuration, which may come before the start, win over the stored ones.</summary>
    public List<string[]> listIds { get; private set; } = [];

    public static GoogleHelper? Instance => AdCanvasHelper.Current?.listAdRes.OfType<GoogleHelper>().FirstOrDefault();

    protected override int MostInUse => 1;

    public static bool Is01(float value) => value is > 0 and < 1;

    public static bool PointInCameraView(Vector3 point, Camera camera) =>
        camera.WorldToViewport(point) is var seen && Is01(seen.X) && Is01(seen.Y) && seen.Z > 0;

    public override void onStart()
    {
        if (listIds.Count == 0)
            initListIds(Prefs.GetString("mem_list_immirsive", AdIdsConfig.AdmobImmirsive));
    }

    public override BaseAdCanvasObject? MakeBillboard(BillboardRequest request) =>
        base.MakeBillboard(request with { type = AdCanvasSize.Size6x5, stateLookat = 1 });

    /// <summary>Reads "a;b#c".</summary>
    public void initListIds(string text) => listIds = [.. text.Split('#').Select(part => part.Split(';'))];

    public void onclickGoogle() => ReportClick();
}

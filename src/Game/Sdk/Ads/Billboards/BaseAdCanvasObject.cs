namespace Nookery.Game;

/// <summary>One face of a billboard. The parent of its picture is the frame, whose scale is the face's size.</summary>
public sealed class BaseAdInfo
{
    public Renderer mesh;
    public Renderer? defaultMesh;
    public bool isAdLoaded;

    /// <summary>The frame's scale as it was made; zero until that has been read.</summary>
    public Vector3 defaultScaleFace;
}

/// <summary>A billboard in a room: its faces, the boards that carry them, and how it follows and faces a target.</summary>
public class BaseAdCanvasObject : Component
{
    const float FollowSpeed = 7.5f;
    const float BoardDepth = -0.8f;

    public AdCanvasSize adType;
    public List<BaseAdInfo> listAdInfo = [];
    public List<SceneObject> listObBoard = [];
    public bool isHideBillboard;
    public bool isHideDefault;
    public Vector2 scaleAdSize = Vector2.One;

    float? defaultYBillBoard;
    bool isFollowY;
    float yTagetOrigin, preYtaget, yWillSet;

    public BaseAdCanvas? adCanvasHelper { get; private set; }
    public string? placement { get; private set; }
    public Vector3 forward { get; private set; }
    public SceneObject? target { get; set; }

    /// <summary>It faces the target never (0), always (1) or once (2).</summary>
    public int stateLoockat { get; set; }

    /// <summary>Whoever waits to hear how its load ends.</summary>
    public Action<int>? cbAdCv { get; set; }

    /// <summary>It shows even without an ad.</summary>
    protected virtual bool ShowsAnyway => false;

    public void initAds(BaseAdCanvas provider, string place)
    {
        (adCanvasHelper, placement, isFollowY) = (provider, place, false);
        hideAds();
        if (isLoaded() || ShowsAnyway)
            showAds();
    }

    public void setPlacement(string place) => placement = place;

    public virtual bool isLoaded() => listAdInfo.Exists(face => face.isAdLoaded);

    /// <summary>Its network says how the load has ended: 0 for no ad. Only the first word counts.</summary>
    public void ReportLoad(int statusLoad)
    {
        (var waiting, cbAdCv) = (cbAdCv, null);
        waiting?.Invoke(statusLoad);
    }

    public void StandAt(BillboardRequest request)
    {
        (Object.Position, forward, target, stateLoockat, placement) =
            (request.pos, request.forward, request.target, request.stateLookat, request.placement);
        Object.SetActive(true);
        setFollowY(request.isFloowY);
        enableMesh();
    }

    public void enableMesh() => yWillSet = 0;

    /// <summary>Without a height, the following starts from where the target now is.</summary>
    public void setFollowY(bool isfl, float? yTaget = null)
    {
        isFollowY = isfl;
        if (target.Exists())
            yTagetOrigin = preYtaget = yTaget ?? target.Position.Y;
    }

    public void hideBillboards(bool isHide)
    {
        isHideBillboard = isHide;
        listObBoard.ForEach(board => board.SetActive(!isHide));
    }

    /// <summary>Hiding the default pictures hides the boards too; showing them does not bring those back.</summary>
    public void hideDefault(bool isHide)
    {
        isHideDefault = isHide;
        foreach (var picture in listAdInfo.Select(face => face.defaultMesh).OfType<Renderer>())
        {
            picture.Object.SetActive(!isHide);
            if (isHide)
                FrameOf(picture)?.Enabled = false;
        }

        if (isHide)
            hideBillboards(true);
    }

    public void setScaleAd(Vector2 scale)
    {
        scaleAdSize = scale;
        foreach (var face in listAdInfo)
        {
            var frame = face.mesh.Object.Parent!;
            if (face.defaultScaleFace == Vector3.Zero)
                face.defaultScaleFace = frame.LocalScale;
            frame.LocalScale = face.defaultScaleFace * scale.WithZ(1);
        }
    }

    public void setRotation(Vector3 rotation) => Object.LocalAngles = rotation;

    /// <summary>Its owner calls this in each frame.</summary>
    public void onUpdate()
    {
        if (!target.Exists())
            return;

        if (isFollowY)
            Follow(target.Position.Y);
        if (stateLoockat >= 1 && target.Position - Object.Position is var way)
            Object.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(way.X, way.Z));
        if (stateLoockat == 2)
            stateLoockat = 0;
    }

    protected void showAds()
    {
        hideBillboards(isHideBillboard);
        hideDefault(isHideDefault);
        setScaleAd(scaleAdSize);
        foreach (var face in listAdInfo)
            Light(face, isOn: true, withDefault: !isHideDefault);

        foreach (var board in listAdInfo.Count > 0 ? listObBoard : [])
        {
            defaultYBillBoard ??= board.LocalPosition.Y;
            (board.LocalScale, board.LocalPosition) = (scaleAdSize.WithZ(1), new(0, defaultYBillBoard.Value * scaleAdSize.Y, BoardDepth));
        }
    }

    static Renderer? FrameOf(Renderer picture) => picture.Object.Parent?.Get<Renderer>();

    static void Light(BaseAdInfo face, bool isOn, bool withDefault)
    {
        face.mesh.Enabled = isOn;
        face.defaultMesh?.Enabled = withDefault;
        FrameOf(face.mesh)?.Enabled = withDefault;
    }

    void hideAds()
    {
        listAdInfo.ForEach(face => Light(face, isOn: false, withDefault: false));
        listObBoard.ForEach(board => board.SetActive(false));
    }

    // Small movements around where the target began are not followed.
    void Follow(float height)
    {
        if (MathF.Abs(height - yTagetOrigin) > 1)
            (yWillSet, preYtaget) = (yWillSet + height - preYtaget, height);
        if (MathF.Abs(yWillSet) <= 0.1f)
            return;

        var step = Math.Clamp(yWillSet, -FollowSpeed * Time.Delta, FollowSpeed * Time.Delta);
        yWillSet -= step;
        Object.Position += Vector3.UnitY * step;
    }
}

/// <summary>A billboard that the manager may keep showing with a default picture.</summary>
public sealed class AdInMoObject : BaseAdCanvasObject
{
    protected override bool ShowsAnyway => AdCanvasHelper.cf_adcanvas_alshow == 1;
}

/// <summary>A billboard that shows when its network reports an ad.</summary>
public sealed class GoogleObject : BaseAdCanvasObject
{
    /// <summary>It loads for each show anew, so it never has an ad in hand.</summary>
    public override bool isLoaded() => false;

    public void OnAdLoaded() => showAds();

    public void OnAdLoadFail() => SdkUtil.logd("adcv google OnAdLoadFail");

    public void OnAdImplession() => SdkUtil.logd("adcv google OnAdImplession");

    public void OnAdClick() => SdkUtil.logd("adcv google OnAdClick");
}

/// <summary>A billboard that names the shape of its unit.</summary>
public sealed class BidstackObject : BaseAdCanvasObject
{
    public BidstackPlacementType placementType;
}

/// <summary>A billboard of <see cref="GadsmeHelper"/>.</summary>
public sealed class GadsmeObject : BaseAdCanvasObject;

/// <summary>A billboard of <see cref="AdvertyHelper"/>.</summary>
public sealed class AdvertyObject : BaseAdCanvasObject;

namespace Nookery.Game;

/// <summary>One floor of the column: a room as it looks before or after furnishing, or a closed front while it is locked.</summary>
public class PreviewLevel : Component
{
    /// <summary>Plain on the right, plain on the left, VIP on the right, VIP on the left. They hang down to the floor below.</summary>
    public Image[] ladderObj;

    /// <summary>The plain floor and the VIP floor.</summary>
    public Image[] grounds;

    /// <summary>Tinted floor by floor with the <see cref="wallColours"/> in turn.</summary>
    public Image wall;

    public Color[] wallColours;
    public Text textLevel;
    public SceneObject vipFX;

    // A locked card has none of the following.
    public Image? iconLevel;
    public SceneObject? anchorBox;
    public Button? playBtn;
    public SceneObject? posIp;
    public SceneObject? doneMark;
    public SceneObject? currentMark;
    public PreviewVipRoom? vipRoom;

    ListPreviewLevel listPreviewLevel;

    /// <summary>Counts the fillings, so that what arrives for an earlier one is dropped.</summary>
    int filling;

    public int idx { get; private set; }

    public InfoLevel? infoLevel { get; private set; }

    public void Initialize(ListPreviewLevel list)
    {
        listPreviewLevel = list;
        playBtn?.onClick.Add(OnPlay);
    }

    public void SetInfoLevel(InfoLevel entry, bool isRight, int idx, InfoLevel? previous)
    {
        var isOtherRoom = entry != infoLevel;
        (infoLevel, this.idx) = (entry, idx);
        filling++;

        var isVip = entry.IsVIP;
        textLevel.SetNumber(entry.index);
        wall.color = wallColours[entry.index % wallColours.Length];
        grounds[0].Object.SetActive(!isVip);
        grounds[1].Object.SetActive(isVip);
        anchorBox?.SetActive(!isVip);
        doneMark?.SetActive(isVip ? DataManager.Instance.CheckDoneMapVip(entry.id) : entry.finishLevel);
        currentMark?.SetActive(entry.index == DataManager.Level);
        ShowLadders(isVip, isRight, previous);

        if (isOtherRoom)
        {
            vipFX.SetActive(false);
            iconLevel?.Object.SetActive(false);
            vipRoom?.Object.SetActive(false);
        }

        if (isVip)
            listPreviewLevel.GetVipInfo(entry.id, WhileShown<VipLevelInfoSO>(art => ShowVipRoom(entry, art)));
        else if (iconLevel is not null)
            listPreviewLevel.GetSpriteStatus(entry, entry.finishLevel, WhileShown<Sprite>(ShowPicture));
    }

    public void OnPlay()
    {
        if (infoLevel is not { isUnlock: true } level)
            return;

        if (level.IsVIP && !DataManager.Instance.CheckIsBuy(level.id))
        {
            MenuRoutes.OfferVipRoom(level, IAP_ShowPosition.home_popup);
            return;
        }

        TapSound.Play();
        var isNormal = level.levelType == LevelType.Normal;
        if (isNormal && !MenuRoutes.CheckHearts())
            return;

        if (isNormal && level.index >= ConfigManager.Instance.GetLevelUnlockPlayPopup())
            MenuRoutes.OpenStartPopup(level, idx);
        else if (!isNormal || GameManager.Instance.CheckConnect())
            MenuRoutes.Enter(level, place: "main", playType: "home");
    }

    /// <summary>Shows the plain ladder in the middle.</summary>
    public void SetObjFirst()
    {
        ladderObj[0].Object.SetActive(true);
        ladderObj[0].Rect.position = ladderObj[0].Rect.position with { X = 0 };
    }

    /// <summary>Takes all ladders away.</summary>
    public void SetObjLast()
    {
        foreach (var ladder in ladderObj)
            ladder.Object.SetActive(false);
    }

    Action<T> WhileShown<T>(Action<T> apply)
    {
        var askedFor = filling;
        return asset =>
        {
            if (askedFor == filling)
                apply(asset);
        };
    }

    void ShowLadders(bool isVip, bool isRight, InfoLevel? previous)
    {
        SetObjLast();
        if (previous is null)
            return;

        var comesFromVip = previous.IsVIP;
        var shown = ladderObj[(isVip || comesFromVip ? 2 : 0) + (isRight ? 0 : 1)];
        shown.Object.SetActive(true);
        shown.Rect.size = shown.Rect.size with { Y = listPreviewLevel.GetItemHeight(previous.index - 1) + listPreviewLevel.spacing };

        if ((comesFromVip ? previous : infoLevel) is { IsVIP: true } room)
            listPreviewLevel.GetVipInfo(room.id, WhileShown<VipLevelInfoSO>(art => shown.sprite = art.ladderImg ?? shown.sprite));
    }

    void ShowPicture(Sprite picture)
    {
        iconLevel!.sprite = picture;
        iconLevel.Object.SetActive(true);
    }

    void ShowVipRoom(InfoLevel room, VipLevelInfoSO art)
    {
        vipFX.SetActive(true);
        grounds[1].sprite = art.groundImg ?? grounds[0].sprite;
        vipRoom?.Show(room, art);
    }
}

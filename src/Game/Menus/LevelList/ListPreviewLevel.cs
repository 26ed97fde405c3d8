namespace Nookery.Game;

/// <summary>The column of rooms on the home screen, first level at the bottom. However tall it is, only nine cards are drawn.</summary>
public partial class ListPreviewLevel : Component
{
    const int DrawnCards = 9;

    public Template previewLevelUnlock;
    public Template previewLevelLock;
    public Template comingSoonObj;

    /// <summary>Anchored at the bottom of the scroll view; the cards hang from its top.</summary>
    public CanvasRect contentRect;

    public ScrollView scrollRect;

    /// <summary>The box that stands in the room of the player's level.</summary>
    public AnimHander boxAnim;

    /// <summary>Who waits in the next room to be furnished.</summary>
    public SceneObject characterIP;

    public int spacing;
    public int paddingTop;
    public int paddingBottom;

    readonly List<PreviewLevel> previewLevels = [];

    /// <summary>For each entry, how far its card's top lies below the top of the content.</summary>
    readonly List<float> listHeight = [];

    readonly ContentCache<Sprite> pictures = new();
    readonly ContentCache<VipLevelInfoSO> vipRecords = new();
    CanvasRect previewComingSoon;
    int lastIndex = -1;

    public List<InfoLevel> infoLevelsSort { get; private set; } = [];

    protected override void OnDestroyed()
    {
        VipRooms.Bought -= Redraw;
        FreeMemory();
    }

    public void Initialize()
    {
        scrollRect.onScrolled.Add(_ => RenderVisibleItems());
        VipRooms.Bought += Redraw;
        SortLevelByConfig();

        previewComingSoon = comingSoonObj.Spawn(contentRect.Object).Rect!;
        previewComingSoon.position = new(0, -paddingTop);

        for (var i = 0; i < 2 * DrawnCards; i++)
        {
            var card = (i < DrawnCards ? previewLevelLock : previewLevelUnlock).Spawn<PreviewLevel>(contentRect.Object);
            card.Initialize(this);
            card.Object.SetActive(false);
            previewLevels.Add(card);
        }

        RefreshList();
        AutoScroll(DataManager.Level);
    }

    /// <summary>Brings the column up to date with the player's progress and scrolls to where the player is.</summary>
    public void Reload()
    {
        lastIndex = -1;
        MovePastFinishedLevels();
        RefreshList();

        // Put away, the box opens anew in the room that it comes to.
        boxAnim.Object.SetActive(false);
        AutoScroll(DataManager.Level > infoLevelsSort.Count ? DataManager.curLevel : DataManager.Level);
    }

    public void FreeMemory()
    {
        pictures.Release();
        vipRecords.Release();
    }

    /// <summary>Centres a level's card as far as the column allows.</summary>
    public void AutoScroll(int level)
    {
        if (infoLevelsSort.Count == 0)
            return;

        var i = Math.Clamp(level - 1, 0, infoLevelsSort.Count - 1);
        var viewHeight = scrollRect.Viewport.Extent.Y;
        var fromTop = listHeight[i] + GetItemHeight(i) / 2 - viewHeight / 2;

        scrollRect.Stop();
        scrollRect.VerticalPosition = 1 - Math.Clamp(fromTop / Math.Max(contentRect.Extent.Y - viewHeight, 1), 0, 1);
        RenderVisibleItems();
    }

    public float GetItemHeight(int index) => (infoLevelsSort[index].isUnlock ? previewLevelUnlock : previewLevelLock).Root.Rect!.size.Y;

    /// <summary>A room's two pictures lie beside the room itself, so each variant of a level has its own.</summary>
    public void GetSpriteStatus(InfoLevel entry, bool isDone, Action<Sprite> show) => pictures.Get(entry.PictureKey(isDone), show);

    public void GetVipInfo(int id, Action<VipLevelInfoSO> show) => vipRecords.Get(VipRooms.ArtKey(id), show);

    /// <summary>Whether the interface's camera sees a point.</summary>
    public static bool CheckVisiable(Vector3 point) =>
        UIManager.Instance.UICamera.WorldToViewport(point) is { X: >= 0 and <= 1, Y: >= 0 and <= 1, Z: > 0 };

    /// <summary>Stands the box or the character on a spot of a card, or hides it where there is none.</summary>
    static void Put(SceneObject guest, SceneObject? spot)
    {
        guest.SetActive(spot is not null);
        if (spot is null || guest.Parent == spot)
            return;

        guest.SetParent(spot, keepWorldPose: false);
        guest.LocalPosition = Vector3.Zero;
    }

    void Redraw()
    {
        lastIndex = -1;
        RenderVisibleItems();
    }

    void RefreshList()
    {
        listHeight.Clear();
        var offset = paddingTop + previewComingSoon.Extent.Y + spacing;
        for (var i = infoLevelsSort.Count - 1; i >= 0; i--)
        {
            listHeight.Add(offset);
            offset += GetItemHeight(i) + (i == 0 && infoLevelsSort[i].isUnlock ? 0 : spacing);
        }

        listHeight.Reverse();
        contentRect.size = contentRect.size with { Y = offset + paddingBottom };
    }

    void RenderVisibleItems()
    {
        var start = FindBottomStartIndex(contentRect.Extent.Y + Math.Min(0, contentRect.position.Y));
        if (start == lastIndex || infoLevelsSort.Count == 0)
            return;

        lastIndex = start;
        var drawn = infoLevelsSort[start..Math.Min(start + DrawnCards, infoLevelsSort.Count)].ConvertAll(DrawCard);

        // Only what has left the view is switched off, so that figures and glints go on undisturbed while the column scrolls.
        foreach (var card in previewLevels)
            card.Object.SetActive(drawn.Contains(card));

        Put(characterIP, drawn.FindLast(card => card is { posIp: not null, infoLevel: { IsVIP: false, finishLevel: false } })?.posIp);

        var wasBoxShown = boxAnim.Object.IsActive;
        Put(boxAnim.Object, drawn.Find(card => card.idx == DataManager.Level)?.anchorBox);
        if (boxAnim.Object.IsActive && !wasBoxShown)
            boxAnim.SetAnim("unbox_open");

        previewComingSoon.Object.MakeFirst();
    }

    PreviewLevel DrawCard(InfoLevel entry)
    {
        var i = entry.index - 1;
        var card = GetPreviewLevelInPool(entry);
        card.SetInfoLevel(entry, isRight: i % 2 == 0, entry.index, i > 0 ? infoLevelsSort[i - 1] : null);
        card.Object.Rect!.position = new(0, -listHeight[i]);

        // Lower floors are drawn over higher ones.
        card.Object.MakeFirst();
        return card;
    }

    /// <summary>The lowest entry whose card reaches above a line, which is given in pixels below the top of the content.</summary>
    int FindBottomStartIndex(float line)
    {
        var (low, high) = (0, listHeight.Count - 1);
        while (low < high)
        {
            var middle = (low + high) / 2;
            (low, high) = listHeight[middle] > line ? (middle + 1, high) : (low, middle);
        }

        return low;
    }

    /// <summary>Nine entries in a row never share a card, and an entry that stays in view keeps its own.</summary>
    PreviewLevel GetPreviewLevelInPool(InfoLevel entry) => previewLevels[(entry.isUnlock ? DrawnCards : 0) + entry.index % DrawnCards];
}

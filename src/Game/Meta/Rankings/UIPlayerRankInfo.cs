namespace Nookery.Game;

/// <summary>One player on a board: a row of the list, or a place on the podium.</summary>
public sealed class UIPlayerRankInfo : Component
{
    public Text nameText;
    public Text pointText;
    public Text positionText;
    public Text? levelText;
    public Image avatarImg;
    public Image avatarFrameImg;
    public Image? bgImg;

    /// <summary>The background of another player, and of the player.</summary>
    public Sprite[] bgSprs = [];

    public bool isWeekly;

    /// <summary>Takes the place from 0.</summary>
    public void Setup(UserRankData entry, int index, bool isPlayer)
    {
        Object.SetActive(true);

        // A name comes from outside, and may be of any length.
        nameText.tags = false;
        var name = entry.userName.ReplaceLineEndings(" ");
        nameText.AdjustContentTextInLine(nameText.Rect.Extent.X * nameText.size / nameText.minSize, name);

        pointText.SetNumber(Math.Max(isWeekly ? entry.weeklyPoint : entry.point, 0));
        positionText.SetNumber(index + 1L);
        levelText?.SetKey("rank_level", entry.level);
        avatarImg.sprite = IconOf(entry.avatar, ItemType.Avatar);
        avatarFrameImg.sprite = IconOf(entry.frameAvatar, ItemType.AvatarFrame);
        if (bgSprs.Length >= 2)
            bgImg?.sprite = bgSprs[isPlayer ? 1 : 0];
    }

    static Sprite? IconOf(int id, ItemType type)
    {
        var items = DataManager.Instance.itemContainer;
        return (items.GetItemObject(id, type) ?? items.GetItemObject(0, type))?.icon;
    }
}

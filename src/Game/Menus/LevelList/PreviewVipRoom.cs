/*
 * Fills the VIP part of an unlocked floor card from the player's records in DataManager and the
 * room's art record. PreviewLevel calls Show when the art arrives, and again after a redraw. Cards
 * are reused for other rooms, so Show sets both states of each element.
 */
namespace Nookery.Game;

/// <summary>What an unlocked card shows of a VIP room: its picture and name, and for its owner the progress and who lives there.</summary>
public class PreviewVipRoom : Component
{
    const float CharacterSize = 225;

    public Image previewImg;
    public SceneObject notOwned;
    public Text levelName;
    public Image nameBox;
    public SceneObject progressObj;
    public Text textProgress;
    public Image progressImg;
    public Skeleton characterVip;
    public CanvasRect boxRectTransform;

    public void Show(InfoLevel room, VipLevelInfoSO art)
    {
        var isOwned = DataManager.Instance.CheckIsBuy(room.id);
        var isDone = DataManager.Instance.CheckDoneMapVip(room.id);
        // Bought but not yet finished: only then do the box, the progress and the character
        // appear.
        var isUnderWay = isOwned && !isDone;

        Object.SetActive(true);
        VipRooms.ShowName(levelName, room.id, room.levelName);
        nameBox.sprite = art.boxName;
        notOwned.SetActive(!isOwned);

        previewImg.sprite = isDone ? art.previewDone : art.previewUnDone;
        previewImg.UseNativeSize();
        previewImg.Rect.position = previewImg.Rect.position with { Y = art.yAxis };
        boxRectTransform.position = art.boxPos.XY();
        boxRectTransform.Object.SetActive(isUnderWay);

        var steps = DataManager.Instance.GetCurProcessMapVip(room.id);
        progressObj.SetActive(isUnderWay);
        textProgress.text = $"{steps}/{art.maxProcess}";
        // With 3 of 12 steps the bar is a quarter full; the floor of 1 prevents a division by
        // zero.
        progressImg.fill = (float)steps / Math.Max(1, art.maxProcess);

        characterVip.Object.SetActive(isUnderWay && art.characterVip is not null);
        // A redraw with the same figure skips this, so its animation runs on instead of
        // restarting.
        if (art.characterVip is { } character && character != characterVip.figure)
            ShowCharacter(character, art);
    }

    void ShowCharacter(Figure character, VipLevelInfoSO art)
    {
        characterVip.SetFigure(character);
        characterVip.WearSkin(0);
        characterVip.Play(art.animToRum, loop: true);
        characterVip.Object.Rect!.position = art.characterPos.XY();

        // The longer side becomes 225: a figure of 450 by 300 gets scale 0.5. A negative X mirrors
        // it.
        var scale = CharacterSize / Math.Max(characterVip.Size.X, characterVip.Size.Y);
        characterVip.Object.LocalScale = new(art.isFlip ? -scale : scale, scale, 1);
    }
}

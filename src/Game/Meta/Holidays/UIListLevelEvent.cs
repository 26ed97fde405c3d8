/*
 * Shows one room of a holiday's chain at a time and leafs through the chain as a ring. Initialize
 * stores the rooms, fills up the dots and selects the current room; PreviousLevel and NextLevel
 * change the choice through SelectLevelEvent too. That method writes the position to EventManager,
 * sets dots and marks, and asks the cache for the picture, which ChangePreview fades in. A drag
 * selects nothing here, it just raises Swiped. Positions count from 1, while the array and the
 * dots count from 0.
 */
namespace Nookery.Game;

/// <summary>The picture of a holiday's selected room, with a dot for each room of the chain. Dragging across it leafs on.</summary>
public sealed class UIListLevelEvent : Component, IDragTarget
{
    const float DRAG_THRESHOLD = 100;
    const float FadeSeconds = 0.25f;

    public Text completedText;
    public Image previewImage;

    /// <summary>Lies over the picture while one fades into the next.</summary>
    public Image fadingImage;

    public Template dotTemplate;
    public SceneObject content;
    public SceneObject comingSoon;
    public SceneObject lockObj;
    public SceneObject wonObj;

    readonly ContentCache<Sprite> dicSpriteIcon = new();
    readonly List<UIDotLevelEvent> uIDotLevelEvents = [];
    InfoLevel[] levelEvents = [];
    int selected;
    bool _actedThisDrag;

    /// <summary>Comes once in a drag, and says whether forward.</summary>
    public event Action<bool>? Swiped;

    static EventManager Events => EventManager.Instance;

    public void Initialize(InfoLevel[] levels, int current, int won)
    {
        levelEvents = levels;
        completedText.SetKey("level_completed_process", $"{won}/{levels.Length}");
        // Dots outlive a call, so a second Initialize spawns just those still lacking.
        while (uIDotLevelEvents.Count < levels.Length)
        {
            uIDotLevelEvents.Add(dotTemplate.Spawn<UIDotLevelEvent>(content));
            uIDotLevelEvents[^1].Object.Name = $"Dot_{uIDotLevelEvents.Count}";
        }

        SelectLevelEvent(current, isForward: true);
    }

    /// <summary>
    /// Wraps round: in a chain of 5, going back from 1 selects 5.
    /// </summary>
    public void PreviousLevel() => SelectLevelEvent(selected > 1 ? selected - 1 : levelEvents.Length, isForward: false);

    public void NextLevel() => SelectLevelEvent(selected < levelEvents.Length ? selected + 1 : 1, isForward: true);

    public void SelectLevelEvent(int position, bool isForward)
    {
        // A position outside 1 to the chain's length changes nothing. This also covers an empty
        // chain, where leafing asks for 0 or 1.
        if (levelEvents.ElementAtOrDefault(position - 1) is not { } level)
            return;

        Events.currentLevelEvent = selected = position;
        foreach (var (i, dot) in uIDotLevelEvents.Index())
            dot.SetActiveDot(i + 1 == position);

        comingSoon.SetActive(!Events.IsKeyLevel());
        // With levelEventUnlock at 3, room 3 is open and room 4 shows the lock.
        lockObj.SetActive(Events.IsKeyLevel() && position > Events.levelEventUnlock);
        wonObj.SetActive(Events.idLevelEventFinished.Contains(position));
        if (!Events.IsKeyLevel())
            return;

        dicSpriteIcon.Get(level.PictureKey(isDone: true), picture =>
        {
            // The player may have leafed on before the picture comes; a late one must not cover
            // the newer choice.
            if (selected == position)
                ChangePreview(picture, isForward);
        });
    }

    public void Dispose()
    {
        dicSpriteIcon.Release();
        previewImage.sprite = fadingImage.sprite = null;
    }

    public void OnBeginDrag(PointerEvent pointer) => _actedThisDrag = false;

    public void OnDrag(PointerEvent pointer)
    {
        var way = pointer.Position.X - pointer.PressPosition.X;
        // Exactly 100 is not yet a swipe. Pressed at 300 and now at 190, way is -110: a drag to
        // the left, which counts as forward.
        if (_actedThisDrag || Math.Abs(way) <= DRAG_THRESHOLD)
            return;

        _actedThisDrag = true;
        Swiped?.Invoke(way < 0);
    }

    public void OnEndDrag(PointerEvent pointer) { }

    // Forward the new picture fades in over the old one; back the old one fades away from the new.
    void ChangePreview(Sprite picture, bool isForward)
    {
        // A fade still under way is brought to its end first, since the new one reads and writes
        // the same two images.
        Tween.Kill(this, complete: true);
        (fadingImage.sprite, fadingImage.Opacity) = isForward ? (picture, 0) : (previewImage.sprite, 1);
        // Must follow the assignment above, which still needs the old picture from previewImage to
        // lay it on top.
        if (!isForward)
            previewImage.sprite = picture;

        fadingImage.FadeTo(isForward ? 1 : 0, FadeSeconds).Eased(Ease.InSine).WithId(this)
            .Then(() => (previewImage.sprite, fadingImage.Opacity) = (picture, 0));
    }
}

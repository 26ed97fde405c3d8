namespace Nookery.Game;

/// <summary>The track of a holiday's wins, with its gift boxes standing along it.</summary>
public sealed class UIProgressEvent : Component
{
    // Each box before the last stands this much further to the left than its wins say.
    const int Shift = 25;

    public Image progressBar;
    public SceneObject giftContainer;
    public Template giftTemplate;
    public CanvasRect start;
    public CanvasRect end;

    public List<UIEventGifts> eventGifts { get; } = [];

    /// <summary>Takes the boxes in the order of their wins.</summary>
    public void Initialize(HolidayEventDataReward[] boxes, int[] claimed, int won)
    {
        giftContainer.DestroyChildren();
        eventGifts.Clear();
        Object.SetActive(boxes.Length > 0);
        if (boxes.Length == 0)
            return;

        var distance = (int)Vector2.Distance(start.position, end.position);
        var maxWin = boxes[^1].winLength;
        var unit = maxWin == 0 ? 1 : distance / maxWin + 1;
        int Along(int wins, int place) => wins * unit - Math.Max(0, (Math.Min(maxWin, boxes.Length) - 1 - place) * Shift);

        foreach (var (i, box) in boxes.Index())
        {
            var (gift, isClaimed) = (giftTemplate.Spawn<UIEventGifts>(giftContainer), claimed.Contains(box.winLength));
            gift.Initialize(box.winLength, box.rewards, isClaimed, () => ViewEventGifts(isClaimed ? -1 : i));
            gift.Object.Name = $"EventGift_{i}";
            gift.Object.Rect!.position = new(start.position.X + Along(box.winLength, i), 0);
            eventGifts.Add(gift);
        }

        progressBar.fill = Math.Clamp((float)Along(won, won) / distance, 0, 1);
    }

    /// <summary>Opens the bubble of one box, or closes it if it is open, and closes all others.</summary>
    public void ViewEventGifts(int index)
    {
        foreach (var (i, gift) in eventGifts.Index())
            gift.ActiveReward(i == index);
    }

    public void ActiveReward(bool isOn) => eventGifts.ForEach(gift => gift.ActiveReward(isOn));
}

/*
 * Keeps one holiday's home button in step with the player's level and the clock. SetUIButtonEvent
 * reads the stored levels and finished flag and sets what is visible; OnFrame then writes the
 * countdown until the event ends, when it hides the button. New settings or a newly reached level
 * need SetUIButtonEvent again.
 */
namespace Nookery.Game;

/// <summary>The home screen's button of one holiday. It names the level that unlocks it, and then counts down to its end.</summary>
public sealed class UIButtonHolidayEvent : Component
{
    public HolidayEventType holidayEventType;
    public Button button;
    public Text timerText;
    public SceneObject? fxButton;
    public SceneObject? notification;
    public SceneObject? unlockHolder;

    bool isFinished;
    /// <summary>
    /// Out of reach until GetValueEvent has read the levels, so OnFrame does nothing before that.
    /// </summary>
    int requiredLevel = int.MaxValue;
    int unlockLevel = int.MaxValue;

    protected override void OnFrame()
    {
        if (!IsDisplayButton())
            return;

        var remaining = EventManager.Instance.GetRemainingTime(holidayEventType);
        if (remaining > TimeSpan.Zero)
        {
            if (IsUnlockEvent())
                timerText.SetLargestUnits(remaining);
            return;
        }

        timerText.text = "00:00:00";
        // Stored as well, because ShowPopupEvent asks the flag; EventManager sets it anew from the
        // clock when it starts.
        EventManager.SetEventFinished(holidayEventType, isFinished = true);
        Object.SetActive(false);
    }

    public void AddListener(Action? action = null) => button.onClick.Add(OnClick + action);

    public void SetUIButtonEvent()
    {
        GetValueEvent();
        Object.SetActive(IsDisplayButton());
        notification?.SetActive(IsUnlockEvent());
        fxButton?.SetActive(IsUnlockEvent());
        unlockHolder?.SetActive(!IsUnlockEvent());
        if (!IsUnlockEvent())
            timerText.SetKey("level", unlockLevel);
    }

    public bool IsDisplayButton() => !isFinished && DataManager.Level >= requiredLevel;

    public bool IsUnlockEvent() => !isFinished && DataManager.Level >= unlockLevel;

    void GetValueEvent()
    {
        isFinished = EventManager.IsEventFinished(holidayEventType);
        if (Holiday.Of(holidayEventType) is { } holiday)
            (requiredLevel, unlockLevel) = (holiday.DisplayLevel, holiday.UnlockLevel);
    }

    /// <summary>
    /// This path checks no level, so a click before the unlock level can open the popup too.
    /// </summary>
    void OnClick() => EventManager.Instance.ShowPopupEvent(holidayEventType, null);
}

/*
 * Runs one holiday's event on top of the shared EventManager. Show selects this holiday there with
 * fresh rules, then draws rooms, boxes, prices and buttons from it; progress is not kept here, so
 * what is read belongs to the holiday selected last. The free, coin and ad buttons differ in
 * payment but all end in OnPlayLevelEvent. OnFrame closes the popup when the event ends and counts
 * down to the return of the free plays.
 */
using System.Globalization;

namespace Nookery.Game;

/// <summary>A holiday's popup: its rooms, the boxes that winning them earns, and the ways to pay for a play.</summary>
public class UIHolidayEvent : PopupUI, IChecked
{
    const string AdPlacement = "moon_festival_event";

    public HolidayEventSO holidayEventSO;
    public LevelContainerSO dataLevelEvent;
    public UIListLevelEvent listLevelEvent;
    public UIProgressEvent progressEvent;
    public Button closeBtn;
    public Button playFreeBtn;
    public Button playCoinBtn;
    public Button playAdsBtn;
    public Button previousLevelBtn;
    public Button nextLevelBtn;
    public Text freeTurnText;
    public Text coinText;
    public Text endText;
    public Text unlockText;
    public SceneObject BtnObj;

    /// <summary>Shows while the selected room is locked.</summary>
    public SceneObject notifText;

    public PointerRelay eventTrigger;

    // Set while today's free plays are used up.
    DateTime? freePlaysReturnAt;
    /// <summary>
    /// The seconds left at the last write, rounded up, so that the countdown text changes once a
    /// second and not in each frame; -1 makes the next frame write.
    /// </summary>
    int secondsShown;
    /// <summary>
    /// Tells one opening from the next: an ad begun in showing 3 starts no room once the popup has
    /// been reopened as showing 4.
    /// </summary>
    int showings;

    public HolidayEventType holidayEventType => holidayEventSO.holidayEventType;

    static EventManager Events => EventManager.Instance;

    static bool IsLocked => Events.currentLevelEvent > Events.levelEventUnlock;

    /// <summary>
    /// Asked again at each click and when an ad pays out, since the buttons were drawn earlier: by
    /// then the event may be over or another holiday selected in the manager.
    /// </summary>
    bool CanPlay => isShowing && !IsLocked && Events.HolidayEventType == holidayEventType && !Events.IsOver(holidayEventType) &&
        !GameManager.Instance.levelController.isLoad;

    protected override void OnFrame()
    {
        if (isShowing && Events.IsOver(holidayEventType))
            Hide();

        if (!isShowing || freePlaysReturnAt - TimeHelper.Now is not { } left || (int)Math.Ceiling(left.TotalSeconds) == secondsShown)
            return;

        // With 59.98 seconds left this holds 60, while the text cuts the fraction off and reads
        // 00:00:59. At 0 UpdateUI looks for the new day's plays.
        secondsShown = (int)Math.Ceiling(left.TotalSeconds);
        if (secondsShown > 0)
            freeTurnText.SetKey("free_turn", $"<color=#98F12F>{(int)left.TotalHours:D2}:{left.Minutes:D2}:{left.Seconds:D2}</color>");
        else
            UpdateUI();
    }

    protected override void OnDestroyed() => listLevelEvent.Dispose();

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(closeBtn, Dismiss);
        Bind(playFreeBtn, OnPlayFreeBtnClicked);
        Bind(playCoinBtn, OnPlayCoinBtnClicked);
        Bind(playAdsBtn, OnPlayAdsBtnClicked);
        Bind(previousLevelBtn, () => Leaf(isForward: false));
        Bind(nextLevelBtn, () => Leaf(isForward: true));
        listLevelEvent.Swiped += Leaf;
        eventTrigger.onClick.Add(OnClick);
    }

    public override void Show(Action? onClose)
    {
        base.Show(onClose);
        showings++;
        SetEventData();
        UpdateUI();
    }

    /// <summary>
    /// Halloween is type 2, so its first room needs the id 6021 and its tenth 6030; an eleventh
    /// would need 6031, which is the first of type 3. A room with an empty key passes, but
    /// IsKeyLevel keeps it from being played.
    /// </summary>
    public IEnumerable<string> Check() =>
        from entry in (dataLevelEvent?.infoLevels ?? []).Index()
        let id = 6000 + 10 * (int)(holidayEventSO?.holidayEventType ?? 0) + entry.Index + 1
        let key = entry.Item.downloadInfo.key
        where entry.Item.id != id || entry.Item is not { levelType: LevelType.Event, timeLevel: > 0 } ||
            key != "" && !Content.Has<Template>(key)
        select $"expected as room {entry.Index + 1} of this holiday the id {id}, the type Event, a time, and the key of a room or none";

    void SetEventData()
    {
        Events.Select(holidayEventType, dataLevelEvent.infoLevels, holidayEventSO.GetHolidayEvents());
        var won = Events.idLevelEventFinished.Length;
        listLevelEvent.Initialize(Events.levelEvents, Events.currentLevelEvent, won);
        // Takes only the boxes that the whole chain can earn: with 5 rooms, a box for 7 wins is
        // left out.
        progressEvent.Initialize([.. Events.HolidayEvents.GetRewardBox(Events.levelEvents.Length)], Events.ClaimedGiftBoxEvents, won);
    }

    void UpdateUI()
    {
        // Has to come first, or yesterday's plays would be counted against today's.
        EventManager.ReturnFreePlaysIfDue();
        var (rules, free) = (Events.HolidayEvents, Events.FreePlaysLeft);
        endText.SetKey("end_in", Events.EventEndTime(holidayEventType).ToString("dd/MM", CultureInfo.InvariantCulture));
        unlockText.SetKey("level_unlock_event", rules.unlockEvent);
        unlockText.Object.SetActive(DataManager.Level < rules.unlockEvent);
        BtnObj.SetActive(DataManager.Level >= rules.unlockEvent);

        (freePlaysReturnAt, secondsShown) = (free == 0 && rules.freePlayEventCount > 0 ? GameManager.EndOfGateDay() : null, -1);
        // Stays while free plays are left, or when the rules give none; otherwise OnFrame replaces
        // it with the countdown.
        freeTurnText.SetKey("free_turn", $"{free}/{rules.freePlayEventCount}");
        PriceTag.Write(coinText, rules.coinPlayEventCount);
        UpdateUIAllButton();
    }

    void UpdateUIAllButton()
    {
        // A place without a room key hides the play buttons and the lock notice alike.
        var (isOpen, isFreeTurn) = (Events.IsKeyLevel() && !IsLocked, Events.FreePlaysLeft > 0);
        notifText.SetActive(Events.IsKeyLevel() && IsLocked);
        playFreeBtn.Object.SetActive(isOpen && isFreeTurn);
        playCoinBtn.Object.SetActive(isOpen && !isFreeTurn);
        playAdsBtn.Object.SetActive(isOpen && !isFreeTurn && Events.HolidayEvents.isRewardAds != 0);
    }

    void OnClick() => progressEvent.ActiveReward(false);

    void Leaf(bool isForward)
    {
        if (!isShowing)
            return;

        TapSound.Play();
        if (isForward)
            listLevelEvent.NextLevel();
        else
            listLevelEvent.PreviousLevel();

        // Follows the move, because the buttons depend on the selected place; prices and counts
        // are unchanged by leafing.
        UpdateUIAllButton();
        OnClick();
    }

    void OnPlayFreeBtnClicked()
    {
        TapSound.Play();
        if (CanPlay && Events.FreePlaysLeft > 0)
            OnPlayLevelEvent();
    }

    void OnPlayCoinBtnClicked()
    {
        TapSound.Play();
        if (!CanPlay)
            return;

        var price = Events.HolidayEvents.coinPlayEventCount;
        if (DataManager.Gold < price)
        {
            MenuRoutes.OpenShop(IAP_ShowPosition.event_popup);
            Hide();
            return;
        }

        DataManager.AddCoin(-price, "");
        LogTracker.LogResSink("purchase", "buy_play_event", [new(RES_type.GOLD, price)]);
        OnPlayLevelEvent();
    }

    void OnPlayAdsBtnClicked()
    {
        TapSound.Play();
        if (!CanPlay)
            return;

        // A reward that comes when the player has gone on must not start a room.
        var showing = showings;
        PopupAds.ShowRewarded(AdPlacement, () =>
        {
            if (showing == showings && CanPlay)
                OnPlayLevelEvent();
        });
    }

    /// <summary>
    /// Callers check CanPlay and settle the payment first. Paid plays raise the day's count too,
    /// but FreePlaysLeft stops at 0: 4 plays against 3 free ones leave 0.
    /// </summary>
    void OnPlayLevelEvent()
    {
        Events.PlayCurrentLevel();
        Hide();
    }
}

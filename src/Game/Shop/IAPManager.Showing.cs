/*
 * Runs each configured promo pack past the controller for its show type, either to activate it or
 * to let it ask for a card. Requests made to wait gather in listPromoWaitShow, and ShowPromo takes
 * them from the front until a card is active. ShowPopup makes the card and records it in
 * _curPromoShow, which the queue and TryShowPromo both read. OnCloseAllPopup is run by ShowPromo
 * once nothing waits and no card is showing.
 */
namespace Nookery.Game;

// The passes that activate promo packs, and the queue that shows their cards one at a time.
public sealed partial class IAPManager
{
    /// <summary>Where promo cards are made; among the popups if left out.</summary>
    public SceneObject? holdPopupPack;

    readonly FactoryShowPack controllers = new();
    readonly Dictionary<(PackType Type, int Position, int Level), int> countShowPack = [];
    /// <summary>
    /// The order is the order of showing, and AddPromoWait keeps a type from standing here twice.
    /// </summary>
    readonly List<PackType> listPromoWaitShow = [];
    /// <summary>
    /// May still refer to a card that has gone, so read it through CurrentPromo; TryShowPromo uses
    /// the raw field just to see whether it changed.
    /// </summary>
    BasePack? _curPromoShow;

    /// <summary>The card that was shown last, until it has gone.</summary>
    public BasePack? CurrentPromo => _curPromoShow.OrNull();

    public override void ActivePack() => ForEachPack((pack, controller) =>
    {
        controller.ActivePack(this, pack.Config, DataManager.Level, Now);
        salePack(pack);
    });

    public override void ShowPack(int level, ELevelDiff diff, IAP_ShowPosition where, int position, int limitShow, out byte stateShow)
    {
        ForEachPack((pack, _) => salePack(pack));
        QueueAfterLevel(level, diff, where, position);
        stateShow = (byte)(listPromoWaitShow.Count > 0 ? 1 : 0);
        // The earliest entries go and the last ones stay: with 5 waiting and a limit of 2, the
        // first 3 are dropped. A limit below 1 drops nothing. As at least one entry survives, the
        // state set above still holds.
        if (limitShow >= 1)
            listPromoWaitShow.RemoveRange(0, Math.Max(0, listPromoWaitShow.Count - limitShow));
        ShowPromo(where, true);
    }

    public void ShowPackControl(int level, ELevelDiff diff, IAP_ShowPosition where, int position, Action? onCloseAll)
    {
        // Must be set before ShowPromo, which runs it at once when no pack was queued and no card
        // is showing.
        OnCloseAllPopup = onCloseAll;
        QueueAfterLevel(level, diff, where, position);
        ShowPromo(where, true);
    }

    public override void ShowPopupPromo(PackType type, IAP_ShowPosition where, bool isWait)
    {
        if (GetPromoData(type) is not { } pack)
            return;

        // Waiting packs only join the queue. Otherwise the controller for the show type decides
        // how the card comes, and a type without a controller gets the plain card.
        if (isWait)
            AddPromoWait(type);
        else if (controllers.GetObj(pack.Config.typeShow) is { } controller)
            controller.ShowPopupPromo(this, pack, where);
        else
            ShowPopup(pack, where);
    }

    public override void ShowPopup(DB_Pack pack, IAP_ShowPosition where) => ShowPopup<BasePack>(pack, where);

    public override T? ShowPopup<T>(DB_Pack pack, IAP_ShowPosition where) where T : class
    {
        // No card is made when the pack is not on offer, its template is not found, or the
        // template's root has no BasePack.
        if (!IsOnOffer(pack.type) || Content.Find<Template>(pack.templatePath)?.Root.Get<BasePack>() is not { } template)
            return null;

        var card = UIManager.Instance.MakeAbove(template, holdPopupPack);
        // Recorded before Initialize and Show, so whatever they call already finds this card as
        // the current one.
        _curPromoShow = card;
        card.Initialize(this, pack.type, where, IAP_ShowType.pack);
        card.Show();
        RoomHold.Take(card);
        // The card is on screen even if it is not a T, in which case the caller gets null.
        return card as T;
    }

    /// <summary>Shows a pack's card now and reports it. False when none came.</summary>
    public bool TryShowPromo(PackType type, IAP_ShowPosition where, IAP_ShowAction action)
    {
        // ShowPopupPromo returns nothing, so a changed field is the sign that a card came. It also
        // proves that the pack's data exists, which the log line below relies on.
        var before = _curPromoShow;
        ShowPopupPromo(type, where, isWait: false);
        if (_curPromoShow == before)
            return false;

        LogTracker.IAPShow(IAP_ShowType.pack, where, action, GetPromoData(type)!.FirstSku);
        return true;
    }

    public override void ShowPromo(IAP_ShowPosition where, bool condition)
    {
        // A card that does not come must not stop the queue.
        while (condition && CurrentPromo is not { Object.IsActive: true } && listPromoWaitShow is [var next, ..])
        {
            // Removed before the attempt, so a pack whose card fails is dropped and the loop ends.
            // With A and B waiting and A no longer on offer, A yields nothing and B is tried in
            // the same call.
            listPromoWaitShow.RemoveAt(0);
            ShowPopupPromo(next, where, isWait: false);
        }

        // Also reached when condition is false: nothing is shown then, but the callback still runs
        // if the queue is empty and no card is showing.
        if (listPromoWaitShow.Count > 0 || CurrentPromo is { isShowing: true })
            return;

        (var action, OnCloseAllPopup) = (OnCloseAllPopup, null);
        // The field was emptied first, so an action that leads back into ShowPromo is not run
        // twice, and a callback it sets for later is kept.
        action?.Invoke();
    }

    public override void RemovePromoShow()
    {
        // A card that is still showing stays current, which keeps ShowPromo from running the
        // closing callback too early.
        if (CurrentPromo is not { isShowing: true })
            _curPromoShow = null;
    }

    public override void AddPromoWait(PackType type)
    {
        if (!listPromoWaitShow.Contains(type))
            listPromoWaitShow.Add(type);
    }

    public override int GetShowAmountPackInSection(PackType type, int position, int level) =>
        countShowPack.GetValueOrDefault((type, position, level));

    public override void AddShowAmountPackInSection(PackType type, int position, int level, int value) =>
        countShowPack[(type, position, level)] = GetShowAmountPackInSection(type, position, level) + value;

    // The removal has a pref of its own, which may have been lost, or set by a version whose removal left the videos for rewards.
    static void RenewRemovalOfAds()
    {
        foreach (var product in InappHelper.Instance.listCurr.listWithId.Values.Where(each => each.IsGranted))
            AdsHelper.setRemoveAds(product.rcv.removeads);
    }

    void OnStart()
    {
        ReportWhatIsUnavailable();
        RenewRemovalOfAds();
        // Comes before the login pass, so that the controllers judge packs whose activation is up
        // to date.
        ActivePack();
        ForEachPack((pack, controller) => controller.ShowPackOnLogin(this, pack, pack.Config, DataManager.Level, ELevelDiff.Easy,
            IAP_ShowPosition.home_popup, Now, isWait: true));
    }

    void ReportWhatIsUnavailable()
    {
        var lacking = ConfiguredPromos().Where(pack => !IsAvailable(pack)).Select(pack => $"{pack.type}")
            .Concat(packageContainer.Packages.Where(info => !info.IsAvailable).Select(info => $"{info.packType}")).ToList();
        if (lacking.Count > 0)
            Log.Warning("[IAP] Not offered, for the catalogue lacks their products: " + string.Join(", ", lacking));
    }

    void OnNewDay()
    {
        // Activation comes first, so IsActive below answers for the new day. The packs are only
        // queued here and wait for the next ShowPromo.
        ActivePack();
        ForEachPack((pack, _) =>
        {
            if (pack.Config.activeNewDay != 0 && IsActive(pack))
                AddPromoWait(pack.type);
        });
    }

    void QueueAfterLevel(int level, ELevelDiff diff, IAP_ShowPosition where, int position) => ForEachPack((pack, controller) =>
        controller.ShowPackOnEndGame(this, pack, pack.Config, level, diff, position, where, Now, isWait: true));

    void ForEachPack(Action<DB_Pack, IShowPack> step)
    {
        foreach (var pack in ConfiguredPromos())
        {
            // A pack whose show type has no controller is skipped, so no pass activates or queues
            // it.
            if (controllers.GetObj(pack.Config.typeShow) is { } controller)
                step(pack, controller);
        }
    }
}

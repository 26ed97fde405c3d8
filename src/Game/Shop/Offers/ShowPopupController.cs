using System.Globalization;

namespace Nookery.Game;

/// <summary>Keeps the active offers fresh, and at fixed moments opens at most one of them, so often a day.</summary>
public sealed class ShowPopupController : Singleton<ShowPopupController>
{
    const string PromoCountsFile = "iapshowdatx";
    const string OfferCountsFile = "iap_offer_show_datx";
    const string LastStartKey = "lasrtegradiap";

    // With more active offers than this, no further one begins; with as many, none is drawn from the pool.
    const int UsualOffers = 3;

    /// <summary>Both in the order of their priority. Configuration may replace a row, but adds none.</summary>
    public List<PopupShowInfo> showInfos = [];

    public List<OfferShowInfo> offerShowInfos = [];

    public static event Action? OnCheckShowDone;

    public static string CF_Show_IAP_New => Prefs.GetString("cf_show_iap_new");

    public bool IsAnyOfferShowing => ShowingPack is not null;

    /// <summary>The package whose popup was opened from here and has not gone.</summary>
    public EPackName? ShowingPack { get; private set; }

    static IAPManager Packs => IAPManager.Instance;

    List<PopupShowInfo> configs => field ??= ConfiguredRows.Read<PopupShowInfo>(ConfigManager.CF_Show_IAP, "cf_show_iap");

    List<OfferShowInfo> offerConfigs => field ??= ConfiguredRows.Read<OfferShowInfo>(CF_Show_IAP_New, "cf_show_iap_new");

    ShowCounts<PackType> PromoCounts => field ??=
        new(SaveSystem.LoadRecord<List<ShowCount<PackType>>>(PromoCountsFile), counts => SaveSystem.SaveRecord(PromoCountsFile, counts));

    ShowCounts<EPackName> OfferCounts => field ??=
        new(ShopFiles.Load<List<ShowCount<EPackName>>>(OfferCountsFile), counts => ShopFiles.Save(OfferCountsFile, counts));

    public static void OnCheckDone() => OnCheckShowDone?.Invoke();

    /// <summary>Lets each promo and offer open as often as on any day, once in each day of the gate.</summary>
    public void RenewCounts()
    {
        if (!GameManager.CheckLoginObject("iap_show_control"))
            return;

        OfferCounts.Clear();
        PromoCounts.Clear();
    }

    public void OnStartGame()
    {
        if (DateTime.TryParse(Prefs.GetString(LastStartKey), CultureInfo.InvariantCulture, out var last) && Time.LocalNow > last)
            PromoCounts.Clear();

        Prefs.SetString(LastStartKey, Time.LocalNow.ToString("s", CultureInfo.InvariantCulture));
        AutoShowPack(PlacementShowPack.StartGame);
    }

    public void OnBackToMenu(Action? onComplete) => AutoShowPack(PlacementShowPack.BackToMenu, onComplete);

    /// <summary><paramref name="onComplete"/> runs when nothing opens at a start or a return home, or no offer has a rule.</summary>
    public void AutoShowPack(PlacementShowPack placement, Action? onComplete = null)
    {
        if (IsAnyOfferShowing)
            return;

        var isAtHome = placement is PlacementShowPack.StartGame or PlacementShowPack.BackToMenu;
        if (isAtHome)
            Packs.ActivePack();

        CheckForActivePack();
        if (!isAtHome || !TryShowPromoPopup(placement == PlacementShowPack.StartGame))
            CheckShowOffer(placement, isAtHome, onComplete);
    }

    /// <summary>Lets milestone offers begin anew, starts at most one offer, and turns the pool.</summary>
    public void CheckForActivePack()
    {
        if (offerShowInfos.Count == 0)
            return;

        offerShowInfos.ForEach(rule => RestartAtMilestone(rule.packType));
        var count = Packs.GetActiveOfferCount();
        var starting = count > UsualOffers ? null : offerShowInfos.Find(rule =>
            Packs.GetPackStatus(rule.packType) == EPackStatus.Inactive && Packs.GetIAPPackageInfo(rule.packType).CanActive());
        if (starting is not null)
            Packs.ActivePack(starting.packType);

        OfferPoolManager.Current?.CheckOffersRotation(canActivateNew: starting is null && count < UsualOffers);
    }

    /// <summary>Offers the removal of ads after some levels. <paramref name="onClose"/> always comes, and hears whether it did.</summary>
    public void ShowRemoveAdsPack(IAP_ShowPosition where, Action<bool>? onClose)
    {
        var isItsLevel = Prefs.GetString("cf_levels_show_removeads").Split(',')
            .Any(entry => int.TryParse(entry, CultureInfo.InvariantCulture, out var level) && level == DataManager.curLevel - 1);
        if (isItsLevel && Packs.TryShowPromo(PackType.RemoveAds, where, IAP_ShowAction.auto_show))
            AbsIAPManager.OnCloseAllPopup = () => Run(GoOn());
        else
            onClose?.Invoke(false);

        // The next room must not begin beneath the coins that came with the purchase.
        IEnumerator<Wait> GoOn()
        {
            while (UIManager.Instance.GetPopupExist<UIReceiveRewardPopup>() is { isShowing: true })
                yield return Wait.Frame;
            onClose?.Invoke(true);
        }
    }

    /// <summary>Opens a package's popup on request, and counts nothing.</summary>
    public void ShowPack(EPackName packName, IAP_ShowAction showAction, IAP_ShowPosition showPosition, IAP_ShowType showType,
        Action? onComplete = null)
    {
        var info = Packs.GetIAPPackageInfo(packName);
        info.GetPackPopupAsync(template =>
        {
            if (template is null)
                Log.Error($"[ShowPopup] Cannot load popup for {packName}");
            else
                Open(template, info, new(showAction, showPosition, showType), onComplete);
        });
    }

    /// <summary>For developers: activates a package and opens it.</summary>
    public static void TestShowPopup(EPackName packName)
    {
        Packs.ActivePack(packName);
        UIPackPopup.Open(Packs.GetIAPPackageInfo(packName), Showing.ByItself,
            onMissing: () => Log.Error($"[TestShowPopup] Cannot load popup for {packName}"));
    }

    /// <summary>Writes the promo rules to the log as configuration would give them.</summary>
    public void Paa() => DebugSystem.Log(Json.Write(showInfos));

    /// <summary>The same for the offer rules.</summary>
    public void ParseOffer() => Log.Info(Json.Write(offerShowInfos));

    static void RestartAtMilestone(EPackName pack)
    {
        var last = Packs.GetPackageData(pack).lastActivatedLevel;
        if (Packs.GetPackStatus(pack) == EPackStatus.Active ||
            Packs.GetIAPPackageInfo(pack).GetMilestoneLevelCondition()?.IsMilestoneMet(last) != true)
            return;

        Packs.ResetPackageData(pack);
        Log.Info($"[IAP] Milestone reactivation: {pack} at level {DataManager.Level} (last activated at {last})");
    }

    bool TryShowPromoPopup(bool isStartGame)
    {
        var shown = showInfos.Select(own => configs.Find(row => row.packType == own.packType) ?? own).FirstOrDefault(rule =>
            (isStartGame ? rule.showOnStart : rule.showOnBackToMenu) && DataManager.Level >= rule.levelUnlock &&
            !Packs.IsMaxPurchase(rule.packType) && PromoCounts.IsBelow(rule.packType, rule.limitShowInDay) &&
            Packs.TryShowPromo(rule.packType, IAP_ShowPosition.home_popup, IAP_ShowAction.auto_show));
        if (shown is not null)
            PromoCounts.Add(shown.packType);
        return shown is not null;
    }

    void CheckShowOffer(PlacementShowPack placement, bool isAtHome, Action? onComplete)
    {
        // Without rules the pool is not turned either, so what it drew earlier keeps quiet too.
        if (offerShowInfos.Count == 0)
            onComplete?.Invoke();
        else if ((DueOffer(placement) ?? (isAtHome ? DueRandomOffer() : null)) is { } offer)
            OpenByItself(offer, onComplete);
        else if (isAtHome)
            onComplete?.Invoke();
    }

    EPackName? DueOffer(PlacementShowPack placement) =>
        offerShowInfos.Select(own => offerConfigs.Find(row => row.packType == own.packType) ?? own).FirstOrDefault(rule =>
            rule.HasPlacement(placement) && Packs.GetPackStatus(rule.packType) == EPackStatus.Active &&
            !(rule.packType is EPackName.RemoveAds or EPackName.NoAdsPack && AdsHelper.isRemoveAds()) &&
            (rule.levelShow.Count == 0 || rule.levelShow.Contains(DataManager.Level)) &&
            OfferCounts.IsBelow(rule.packType, rule.limitShowInDay) && Packs.GetIAPPackageInfo(rule.packType).CanActive())?.packType;

    EPackName? DueRandomOffer() =>
        OfferPoolManager.Current is { HasActiveRandomOffer: true, CurrentRandomOffer: var pack } pool &&
        Packs.IsOnOffer(pack) && OfferCounts.IsBelow(pack, pool.FindEntry(pack)?.limitShowInDay ?? 0)
            ? pack
            : null;

    void OpenByItself(EPackName pack, Action? otherwise)
    {
        var info = Packs.GetIAPPackageInfo(pack);
        info.GetPackPopupAsync(template =>
        {
            // Another may have opened while this one was loading.
            if (template is null || IsAnyOfferShowing)
            {
                otherwise?.Invoke();
                return;
            }

            Open(template, info, Showing.ByItself, null);
            OfferCounts.Add(pack);
        });
    }

    void Open(UIPackPopup template, IAPPackageInfo info, Showing showing, Action? onClose)
    {
        ShowingPack = info.packType;
        UIPackPopup.Open(template, info, showing, () =>
        {
            if (ShowingPack == info.packType)
                ShowingPack = null;
            onClose?.Invoke();
        });
    }
}

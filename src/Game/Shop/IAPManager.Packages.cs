/*
 * Keeps what each package is apart from how it stands for this player. FindPackage looks up a
 * definition, configured ones before built-in ones, while the player's records live in data, which
 * is saved, and in packageDataCache, which finds them by name. Changes end in ModifyPackData,
 * which brings both into line and saves. Rules for ending run on no timer here: GetPackStatus
 * applies them when someone asks, so asking can itself change the state, save it and give rewards.
 * LoadData has to come before the first look at a record.
 */
namespace Nookery.Game;

// The packages: their definitions, and the state of each.
public sealed partial class IAPManager
{
    public const string FileName = "iap_data_packqmrv";

    const string CatalogueFile = "pdx_iap_info";

    /// <summary>
    /// Shares its record objects with data.listPackage. A package that was merely looked at is in
    /// here alone, and joins the saved list with its first ModifyPackData.
    /// </summary>
    readonly Dictionary<EPackName, PackageData> packageDataCache = [];
    readonly Dictionary<EPackName, IAPPackageInfo> packageInfoCache = [];
    InappPurchaseData data = new();

    /// <summary>The text of the configured packages.</summary>
    public static string CF_IAP_PackInfo { get => SaveSystem.LoadFile(CatalogueFile); set => SaveSystem.SaveFile(CatalogueFile, value); }

    /// <summary>An empty definition, and an error in the log, for a package that neither configuration nor content has.</summary>
    public IAPPackageInfo GetIAPPackageInfo(EPackName name)
    {
        if (FindPackage(name) is { } info)
            return info;

        Log.Error($"Package {name} not found!");
        return new();
    }

    /// <summary>The live record; a change is kept only through <see cref="ModifyPackData"/>.</summary>
    public PackageData GetPackageData(EPackName name) => packageDataCache.GetValueOrDefault(name) ??
        (packageDataCache[name] = new() { packType = name, status = FindPackage(name)?.defaultStatus ?? EPackStatus.Inactive });

    /// <summary>
    /// Replaces the package's record or adds its first one, so the list keeps one per package. With
    /// autoSave false the change stays in memory until the next save.
    /// </summary>
    public void ModifyPackData(PackageData packageData, bool autoSave = true)
    {
        packageDataCache[packageData.packType] = packageData;
        if (data.listPackage.FindIndex(stored => stored.packType == packageData.packType) is >= 0 and var index)
            data.listPackage[index] = packageData;
        else
            data.listPackage.Add(packageData);

        if (autoSave)
            SaveData();
    }

    public void SaveData() => ShopFiles.Save(FileName, data);

    /// <summary>Applies the package's rules for ending first.</summary>
    public EPackStatus GetPackStatus(EPackName name)
    {
        // The removal of ads has no record that counts here: it is active for as long as ads are
        // still shown, and its rules for ending are not consulted.
        if (name == EPackName.RemoveAds)
            return AdsHelper.isRemoveAds() ? EPackStatus.Inactive : EPackStatus.Active;

        // CheckPackStatus changes this same object, so the status must be read after it.
        var state = GetPackageData(name);
        CheckPackStatus(state);
        return state.status;
    }

    /// <summary>Active, and with all its products in the catalogue.</summary>
    public bool IsOnOffer(EPackName name) =>
        GetPackStatus(name) == EPackStatus.Active && FindPackage(name) is null or { IsAvailable: true };

    public void ActivePack(EPackName name)
    {
        // What was bought and done in its last time was kept until now, for an order that might be paid late.
        if (GetPackageData(name) is { status: not EPackStatus.Active } ended)
        {
            // Needs no save of its own, as ended is the live record that Change stores below. A
            // package that is still active skips this block: its time and count restart, but its
            // bought bundles stay.
            ended.bundleIndexPurchased = [];
            OfferMissionManager.Current?.ResetOffer(name);
        }

        Change(name, state =>
        {
            Log.Info("Active Pack:" + name);
            (state.activeTime, state.status, state.countPurchase) = (ShopTime.Stamp, EPackStatus.Active, 0);
            // LevelCondition.IsMilestoneMet compares such a level: after an activation at level
            // 12, milestone 10 is no longer met, and 20 is once the player gets there.
            state.lastActivatedLevel = DataManager.Level;
        });
    }

    /// <summary>
    /// Leaves bundleIndexPurchased in place; ActivePack clears it when the next run begins.
    /// </summary>
    public void DeactivePack(EPackName name) => Change(name, state =>
    {
        Log.Info("Deactive Pack:" + name);
        (state.lastDeactiveTime, state.status, state.countPurchase) = (ShopTime.Stamp, EPackStatus.Inactive, 0);
    });

    /// <summary>
    /// Touches neither times nor counts, and gives no unclaimed rewards.
    /// </summary>
    public void SetPackStatus(EPackName name, EPackStatus status) => Change(name, state => state.status = status);

    public void ResetPackageData(EPackName name)
    {
        Change(name, state => (state.countPurchase, state.bundleIndexPurchased, state.status) = (0, [], EPackStatus.Inactive));
        OfferMissionManager.Current?.ResetOffer(name);
    }

    /// <summary>
    /// Counts over a copy, because IsOnOffer may apply a rule for ending and so write to the list
    /// during the loop. Packages without a saved record are not counted.
    /// </summary>
    public int GetActiveOfferCount() => data.listPackage.ToList()
        .Count(state => IsOnOffer(state.packType) && FindPackage(state.packType) is { HasPopup: true });

    /// <summary>
    /// Compares the number of purchases, not which bundles they were. A package without bundles
    /// needs one purchase.
    /// </summary>
    public bool IsBuyAllBundles(EPackName name) =>
        GetPackageData(name).countPurchase >= Math.Max(1, GetIAPPackageInfo(name).bundles.Length);

    /// <summary>Ends the packages of a day, week or month that is over, and gives their buyers what they had not claimed.</summary>
    public void ResetTurnedPackages()
    {
        foreach (var state in data.listPackage.ToList())
        {
            if (FindPackage(state.packType) is not { } info || !HasCalendarTurned(info.offerType, ShopTime.ToDate(state.activeTime)))
                continue;

            // Must come before the count is zeroed, since it looks at the last countPurchase
            // entries of the bought bundles. On later calls the old activeTime still qualifies,
            // but a count of 0 leaves nothing to give.
            GiveUnclaimed(state, info);
            (state.countPurchase, state.status) = (0, EPackStatus.Inactive);
            ModifyPackData(state);
        }
    }

    /// <summary>
    /// Months compare by year first, so December comes before the following January. A clock set
    /// back to before the activation turns nothing.
    /// </summary>
    static bool HasCalendarTurned(EOfferType type, DateTime activated) => type switch
    {
        EOfferType.Daily => ShopTime.Now.Date > activated.Date,
        EOfferType.Weekly => TimeHelper.IsLaterWeek(ShopTime.Now, activated),
        EOfferType.Monthly => (activated.Year, activated.Month).CompareTo((ShopTime.Now.Year, ShopTime.Now.Month)) < 0,
        _ => false,
    };

    IAPPackageInfo? FindPackage(EPackName name) =>
        packageInfoCache.GetValueOrDefault(name) ?? packageContainer.GetPackObject(name)?.packageInfo;

    void Change(EPackName name, Action<PackageData> change)
    {
        var state = GetPackageData(name);
        change(state);
        ModifyPackData(state);
    }

    void LoadData()
    {
        offerPoolManager?.LoadData();
        data = ShopFiles.Load<InappPurchaseData>(FileName) ?? new();
        // TryAdd doubles as the filter: the first record of a package enters the cache and stays
        // in the list, and a repeated one is dropped. A record created before loading would
        // likewise push out the saved one.
        data.listPackage = data.listPackage.FindAll(state => packageDataCache.TryAdd(state.packType, state));
        invoiceData = ShopFiles.Load<IAPInvoiceData>(InvoiceFile) ?? new();
    }

    void OnGetConfig()
    {
        if (Json.ReadOrWarn<ConfigIAPPackInfo>(CF_IAP_PackInfo, "cf_iap_packinfo") is not { } catalogue)
            return;

        // Cleared only once the catalogue has been read, so unreadable text keeps the former
        // definitions. Bad rows are skipped, and of two rows for one package the later wins.
        packageInfoCache.Clear();
        foreach (var info in ConfiguredRows.Read<IAPPackageInfo>(catalogue.listPackConfig, "cf_iap_packinfo"))
        {
            var builtIn = packageContainer.GetPackObject(info.packType)?.packageInfo;
            // Paths come from the built-in package whatever the row says; a package that exists
            // only in configuration gets empty ones.
            packageInfoCache[info.packType] = info with { popupPath = builtIn?.popupPath ?? "", assetPath = builtIn?.assetPath ?? "" };
        }
    }

    /// <summary>Gives a package the status of the first rule for ending that is met. True when that has changed and saved it.</summary>
    bool CheckPackStatus(PackageData state)
    {
        if (ShopTime.HasMoved(ref state.activeTime))
            ModifyPackData(state);

        var info = FindPackage(state.packType);
        // The order of the rules matters: if the stock limit and the time limit are both met, the
        // one listed first sets the status.
        var ending = info?.deactiveConditions.Find(rule => OfferConditions.Holds(() => rule.GetCondition(state.packType)));
        // A status that is already set counts as no change, so a sold-out package is not saved
        // again at each check.
        if (ending?.GetCondition(state.packType)?.GetConditionStatus() is not { } status || status == state.status)
            return false;

        state.status = status;
        if (status == EPackStatus.Expired)
        {
            state.lastDeactiveTime = ShopTime.Stamp;
            if (info!.isPoolable)
                offerPoolManager?.AddToPool(state.packType, state.lastDeactiveTime);
            // Marks the bundles it gives as purchased in state, so the save has to follow. A
            // package that is sold out does not come through here.
            GiveUnclaimed(state, info!);
        }

        ModifyPackData(state);
        return true;
    }
}

namespace Nookery.Game;

/// <summary>What cards, buttons and show controllers ask about promo packs.</summary>
public abstract class AbsIAPManager : master.Singleton<AbsIAPManager>
{
    /// <summary>Runs once, when the queue of promo cards is next found empty.</summary>
    public static Action? OnCloseAllPopup { get; set; }

    public virtual string GetName() => nameof(AbsIAPManager);

    public abstract T? GetComponentIAP<T>() where T : class, IIAPComponent;

    public abstract List<DB_Pack> GetAllPackData();

    /// <summary>Null for a pack that is not listed or has no rules.</summary>
    public abstract DB_Pack? GetPromoData(PackType type);

    /// <summary>Starts a pack's time, unless that has been done or it is sold out.</summary>
    public abstract void ActivePack(PackType type);

    /// <summary>Activates every pack whose level has been reached, and starts the sales that are due.</summary>
    public abstract void ActivePack();

    public abstract bool IsActive(PackType type);

    public abstract bool IsActive(DB_Pack pack);

    public abstract bool IsMaxPurchase(PackType type);

    public abstract bool IsMaxPurchase(DB_Pack pack);

    public abstract bool IsSale(PackType type);

    public abstract void AddPurchase(PackType type, int index, string sku);

    public abstract void RemovePack(PackType type);

    public abstract void SetTimeActive(PackType type, long time);

    public abstract long GetTimeActive(PackType type);

    public abstract long GetTimeStartSale(PackType type);

    public abstract int GetNumOfPurchase(PackType type);

    /// <summary>Shows a pack's card now, or with <paramref name="isWait"/> queues it.</summary>
    public abstract void ShowPopupPromo(PackType type, IAP_ShowPosition where, bool isWait);

    /// <summary>Null when the pack has no card that loads.</summary>
    public abstract T? ShowPopup<T>(DB_Pack pack, IAP_ShowPosition where) where T : BasePack;

    public abstract void ShowPopup(DB_Pack pack, IAP_ShowPosition where);

    /// <summary>Shows the next queued card, or runs <see cref="OnCloseAllPopup"/> when there is none.</summary>
    public abstract void ShowPromo(IAP_ShowPosition where, bool condition);

    public abstract void RemovePromoShow();

    /// <summary>Queues the packs that are due at a level's end, keeps the newest <paramref name="limitShow"/>, and shows them.</summary>
    public abstract void ShowPack(int level, ELevelDiff diff, IAP_ShowPosition where, int position, int limitShow, out byte stateShow);

    public abstract void AddPromoWait(PackType type);

    public abstract void AddShowAmountPackInSection(PackType type, int position, int level, int value);

    public abstract int GetShowAmountPackInSection(PackType type, int position, int level);
}

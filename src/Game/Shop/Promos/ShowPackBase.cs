/*
 * Decides from a pack's config whether a start or a level's end activates or shows it. The
 * activity, purchase limits and show counts are the manager's; the controllers hold no state.
 * ShowPackNormal adds only the key under which FactoryShowPack files it.
 */
namespace Nookery.Game;

/// <summary>The usual rules for showing a promo pack, by level and place.</summary>
public abstract class ShowPackBase : IShowPack
{
    public abstract EShowPack GetTypeControl();

    public virtual void ActivePack(AbsIAPManager manager, DB_PackConfig config, int level, long now)
    {
        if (level >= config.lvActive)
            manager.ActivePack(config.type);
    }

    public virtual void ShowPackOnEndGame(AbsIAPManager manager, DB_Pack pack, DB_PackConfig config, int level, ELevelDiff diff,
        int position, IAP_ShowPosition where, long now, bool isWait)
    {
        if (level < config.lvActive)
            return;

        // An inactive pack is at most activated here; it can be shown from a later level's end on.
        if (!manager.IsActive(pack))
        {
            if (!manager.IsMaxPurchase(pack))
                manager.SetTimeActive(pack.type, now);
            return;
        }

        var isUsedUp = config.showInSection > 0 && manager.GetShowAmountPackInSection(pack.type, position, level) >= config.showInSection;
        // With a levelLoop of 5, levels 5 and 10 qualify and lvShow is ignored; with 0, lvShow
        // alone decides.
        var isItsLevel = config.levelLoop >= 1 ? level % config.levelLoop == 0 : config.lvShow.Contains(level);
        var isItsPlace = config.showAnyWhere != 0 || config.posShow.Contains((short)position);
        if (isUsedUp || !isItsLevel || !isItsPlace)
            return;

        // Counted when the popup is requested, whether or not it then opens.
        manager.AddShowAmountPackInSection(pack.type, position, level, 1);
        manager.ShowPopupPromo(pack.type, where, isWait);
    }

    public virtual void ShowPopupPromo(AbsIAPManager manager, DB_Pack pack, IAP_ShowPosition where) => manager.ShowPopup(pack, where);

    public virtual void ShowPackOnLogin(AbsIAPManager manager, DB_Pack pack, DB_PackConfig config, int level, ELevelDiff diff,
        IAP_ShowPosition where, long now, bool isWait)
    {
        // Activation comes before the check, so a pack that becomes active now can show in this
        // same call.
        ActivePack(manager, config, level, now);
        if (config.activeOnStart != 0 && manager.IsActive(pack))
            manager.ShowPopupPromo(pack.type, where, isWait);
    }
}

/// <summary>The controller that keeps to the usual rules.</summary>
public sealed class ShowPackNormal : ShowPackBase
{
    public override EShowPack GetTypeControl() => EShowPack.Normal;
}

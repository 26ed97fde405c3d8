namespace Nookery.Game;

/// <summary>The difficulty of the level that has just ended.</summary>
public enum ELevelDiff { Easy, Normal, Hard }

/// <summary>Decides when the promo packs of one <see cref="EShowPack"/> become active and are shown. Times are Unix milliseconds.</summary>
public interface IShowPack
{
    EShowPack GetTypeControl();

    void ActivePack(AbsIAPManager manager, DB_PackConfig config, int level, long now);

    void ShowPackOnLogin(AbsIAPManager manager, DB_Pack pack, DB_PackConfig config, int level, ELevelDiff diff, IAP_ShowPosition where,
        long now, bool isWait);

    void ShowPackOnEndGame(AbsIAPManager manager, DB_Pack pack, DB_PackConfig config, int level, ELevelDiff diff, int position,
        IAP_ShowPosition where, long now, bool isWait);

    void ShowPopupPromo(AbsIAPManager manager, DB_Pack pack, IAP_ShowPosition where);
}

/// <summary>One of each show controller.</summary>
public sealed class FactoryShowPack : master.FactoryBase<EShowPack, IShowPack>
{
    public FactoryShowPack()
    {
        var types = master.MasterHelper.GetAllTypesThatImplement<IShowPack>();
        foreach (var controller in types.Select(Activator.CreateInstance).Cast<IShowPack>())
            dic[controller.GetTypeControl()] = controller;
    }
}

namespace Nookery.Game;

/// <summary>A carousel's card of a membership, for those who may have one and do not.</summary>
public sealed class UISubPack : UIBundlePack
{
    public PackType pack;

    public override bool IsActive => DataManager.Level >= ConfigManager.CF_LevelUnlockSubscription &&
        IAPManager.Instance.IsActive(pack) && !GameManager.Instance.IsSubPackActivated(pack);

    public override bool CheckActive(IAP_ShowPosition where)
    {
        if (IsActive)
            Initialize(IAPManager.Instance, pack, where, IAP_ShowType.pack);

        Object.SetActive(IsActive && data is not null);
        return Object.IsActive;
    }

    public override void ReInitialize()
    {
        if (data is not null)
            Write(data);
    }
}

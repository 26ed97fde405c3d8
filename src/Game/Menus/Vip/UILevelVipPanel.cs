namespace Nookery.Game;

/// <summary>The tab that lists the VIP rooms. Its cards are made at the first visit and last until the home screen is left.</summary>
public class UILevelVipPanel : UIMenuTabPanel
{
    public Template vipLevelInfo;
    public SceneObject holder;
    public VipCoinFlight coinFlight;

    List<UIVipLevelInfo>? listInfo;

    public override void Active()
    {
        base.Active();
        listInfo ??= DataManager.Instance.vipLevelConfigs.VipMapsConfig.ConvertAll(MakeCard);
    }

    public override void Dispose()
    {
        listInfo?.ForEach(card => card.Object.Destroy());
        listInfo = null;
    }

    public void BuySucess(VipRoomCard card) => coinFlight.FlyCoin(card);

    UIVipLevelInfo MakeCard(VipConfig room)
    {
        var card = vipLevelInfo.Spawn<UIVipLevelInfo>(holder);
        card.Initialize(this, room);
        return card;
    }
}

namespace Nookery.Game;

/// <summary>The popup that lists the VIP rooms in the order in which they unlock.</summary>
public class UIVipRoomShop : PopupUI
{
    public Button btnClose;
    public Template uiPreviewMapVip;
    public SceneObject content;
    public VipCoinFlight coinFlight;

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        Bind(btnClose, Dismiss);

        var rooms = DataManager.Instance.vipLevelConfigs.VipMapsConfig;
        rooms.Sort((a, b) => a.order.CompareTo(b.order));
        foreach (var room in rooms)
            uiPreviewMapVip.Spawn<UIPreviewMapVip>(content).Initialize(this, room);
    }

    public void BuySucess(VipRoomCard card) => coinFlight.FlyCoin(card, beforePromo: Hide);
}

namespace Nookery.Game;

/// <summary>Where something was offered. Events carry the names as they stand.</summary>
public enum IAP_ShowPosition
{
    home_shop, shop_popup, buy_booster_popup, buy_heart_popup, time_out_popup, home_popup, win_popup, ingame_popup, revive_popup,
    vip_promo_popup, vip_room_shop, event_popup, restored, pending, time_out_popup_findobj,
}

/// <summary>Whether the whole shop was shown or a single pack.</summary>
public enum IAP_ShowType { shop, pack }

/// <summary>Whether the player asked to see an offer.</summary>
public enum IAP_ShowAction { click_button, auto_show }

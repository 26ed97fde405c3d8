namespace Nookery.Game;

/// <summary>The names of the game's events, as the event-collection service knows them. Not all are sent.</summary>
public enum ELogEventName
{
    first_open,
    level_play, level_end, level_success, level_fail, level_exit, level_retry, level_second_chance, level_action,
    iap_purchase, player_change, all_action_click_reward, all_action_click_banner,
    ad_show, ad_revenue, ad_load, ad_click, all_action_click_button,
    resource_sink, resource_earn, decorate, session_start, iap_click, iap_show, level_start,
    vip_show, vip_click, vip_purchase, vip_rating_show, vip_rating_click, vip_purchase_item,
    tutorial_action, screen_go, screen_exit, loading_start, loading_finish,
}

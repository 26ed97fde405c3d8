using R3;

namespace Nookery.Game;

/// <summary>The names under which values are announced.</summary>
public enum ObserverName
{
    purchase_success, purchase_success_shop_pack, purchase_success_gold_pack, purchase_success_ticket_pack,
    state_pack_remove_ads_24h, end_leaguesues, finish_event_race, select_rope,
    claim_gift_battlepass, unlock_premium_battlepass, visual_claim_battlepass_point, noti_claim_battlepass,
    active_battlepass, select_knot, state_pack_summer, new_pack_summer,
    state_pack_level, active_pack, active_pack_weekend, unlock_clamp,
    OnFinishBooster, hammer_change, end_leagues, state_pack_halloween,
    state_pack_noel, screen_resize, internet_reachability, resources_updated,
    gold_change, ticket_change, heart_change, resources_changed,
}

/// <summary>The hub of named values. A subscriber hears the current value at once, then every change.</summary>
public static class Observer
{
    static readonly Dictionary<ObserverName, ReactiveProperty<object?>> dicObservable = [];

    static Observer() => ObservableSystem.RegisterUnhandledExceptionHandler(static error => Log.Exception(error, nameof(Observer)));

    /// <summary>The default counts only when nobody has used the name before.</summary>
    public static ReadOnlyReactiveProperty<object?> GetObservable(ObserverName name, object? defaultValue = null) =>
        getReactiveProperty(name, defaultValue);

    public static ReactiveProperty<object?> getReactiveProperty(ObserverName name, object? defaultValue = null) =>
        dicObservable.GetValueOrDefault(name) ?? (dicObservable[name] = new(defaultValue));

    /// <summary>Without <paramref name="force"/>, a value equal to the current one is not told.</summary>
    public static void Notify(ObserverName name, object? value, bool force = true)
    {
        var holder = getReactiveProperty(name, value);
        if (force)
            holder.OnNext(value);
        else
            holder.Value = value;
    }
}

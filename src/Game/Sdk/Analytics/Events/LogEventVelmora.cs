/*
 * Turns what happens in the game into named events with keyed parameters and hands them to
 * LogEventManager. The static Log methods fix the keys of each event and end in Send, which checks
 * whether the event may go out. The two resource events first pass through LogResource, which
 * flattens a list of items into text. While an instance exists, LogEventManager can also ask it
 * for the game's common properties. Callers need no instance at hand, because Send looks at
 * Current itself and drops the event when there is none.
 */
namespace Nookery.Game;

/// <summary>The shape of each of the game's events. They are logged only while this component exists.</summary>
public sealed class LogEventVelmora : Singleton<LogEventVelmora>
{
    public const string AppName = "Nookery";

    /// <summary>0 silences all but the events about purchases.</summary>
    public static int EnableLog
    {
        // Send reads this at the moment of logging, so a change takes effect with the next event.
        // Without a stored value logging is on, and any number but 0 counts as on.
        get => Prefs.GetInt("cf_enable_logserver", 1);
        set => Prefs.SetInt("cf_enable_logserver", value);
    }

    public static string User_ID => Prefs.RandomId("user_id");

    protected override void OnCreated()
    {
        base.OnCreated();
        // The handler is static, so the subscription does not end with this instance. OnDestroyed
        // has to remove it, or the next instance would add it a second time.
        LogEventManager.OnProvideProperties += OnProvideProperties;
    }

    protected override void OnDestroyed() => LogEventManager.OnProvideProperties -= OnProvideProperties;

    /// <summary>
    /// Each kind sends its own share of the arguments and ignores the rest: level_play, for one,
    /// leaves out the progress, the boosters and the result. A kind without a case here sends
    /// nothing.
    /// </summary>
    public static void LogLevel(ELogEventName kind, int level, int playIndex, int loseIndex, int level_progress, int requireTime,
        string? levelType, string? playType, string? boosterName, string? boosterQuantity, string? result)
    {
        switch (kind)
        {
            case ELogEventName.level_play:
                Send(kind, ("level", level), ("play_type", playType), ("play_index", playIndex), ("level_type", levelType),
                    ("require_time", requireTime));
                break;

            case ELogEventName.level_end:
                Send(kind, ("level", level), ("play_index", playIndex), ("lose_index", loseIndex), ("level_progress", level_progress),
                    ("booster_name", boosterName), ("booster_quantity", boosterQuantity), ("level_type", levelType),
                    ("require_time", requireTime), ("result", result));
                break;

            case ELogEventName.level_second_chance:
                Send(kind, ("level", level), ("level_progress", level_progress), ("play_index", playIndex));
                break;
        }
    }

    public static void LogResourceEarn(string reason, string where, IReadOnlyList<DataResource>? items) =>
        LogResource(ELogEventName.resource_earn, reason, where, items);

    public static void LogResourceSink(string reason, string where, IReadOnlyList<DataResource>? items) =>
        LogResource(ELogEventName.resource_sink, reason, where, items);

    /// <summary>
    /// The currency is read before Send checks anything, so InappHelper.Instance is needed even
    /// when the event is then dropped.
    /// </summary>
    public static void LogBuyInapp(string packName, string position, string showType, decimal price) =>
        Send(ELogEventName.iap_purchase, ("pack_name", packName), ("price", price), ("currency", InappHelper.Instance.CurrencyCode),
            ("position", position), ("show_type", showType));

    public static void LogShowInapp(string position, string showType, string showAction, string packName) =>
        Send(ELogEventName.iap_show, ("pack_name", packName), ("position", position), ("show_type", showType), ("show_action", showAction));

    public static void LogInappClick(string packName, string showType, string position) =>
        Send(ELogEventName.iap_click, ("pack_name", packName), ("position", position), ("show_type", showType));

    public static void LogShowVip(string position, string mapName) =>
        Send(ELogEventName.vip_show, ("position", position), ("map_name", mapName));

    public static void LogClickVip(string position, string mapName) =>
        Send(ELogEventName.vip_click, ("position", position), ("map_name", mapName));

    /// <summary>
    /// Send does not count this among the events about money, so EnableLog at 0 silences it, unlike
    /// iap_purchase.
    /// </summary>
    public static void LogPurchaseVip(string position, string mapName, int price) =>
        Send(ELogEventName.vip_purchase, ("position", position), ("map_name", mapName), ("price_vip", price));

    public static void LogPurchaseItemVip(string mapName, string idItem, int price) =>
        Send(ELogEventName.vip_purchase_item, ("map_name", mapName), ("item_id", idItem), ("price_vip", price));

    public static void LogVipRatingShow(string position, string mapName) =>
        Send(ELogEventName.vip_rating_show, ("position", position), ("map_name", mapName));

    public static void LogVipRatingClick(string position, string mapName, int rating) =>
        Send(ELogEventName.vip_rating_click, ("position", position), ("map_name", mapName), ("rating", rating));

    public static void LogTutorialAction(string? actionName, int actionIndex) =>
        Send(ELogEventName.tutorial_action, ("action_name", actionName), ("actionIndex", actionIndex));

    static Dictionary<string, object?> OnProvideProperties() => CommonFields.OfGame().ToDictionary();

    /// <summary>
    /// Writes the items as three comma lists in the same order, so that one position speaks of one
    /// item in each. 100 GOLD and 2 HINT give "currency,booster", "GOLD,HINT" and "100,2".
    /// </summary>
    static void LogResource(ELogEventName name, string reason, string where, IReadOnlyList<DataResource>? items)
    {
        if (items is not { Count: > 0 })
            return;

        Send(name,
            ("resource_type", string.Join(',', items.Select(item => CategoryOf(item.dataTypeResource.type)))),
            ("resource_name", string.Join(',', items.Select(item => item.dataTypeResource.type))),
            ("resource_amount", string.Join(',', items.Select(item => item.amount))),
            ("reason", reason),
            ("where", where));
    }

    /// <summary>
    /// The booster arm compares the numeric values of the enum, so a member placed between HINT and
    /// MAGICWAND becomes a booster by its position alone. What no arm names is an "item".
    /// </summary>
    static string CategoryOf(RES_type kind) => kind switch
    {
        RES_type.GOLD or RES_type.STAR or RES_type.HEART or RES_type.HEART_UNLIMITED => "currency",
        >= RES_type.HINT and <= RES_type.MAGICWAND => "booster",
        _ => "item",
    };

    /// <summary>
    /// The enum member's name is the event's name, so renaming a member renames the event. Keys
    /// must differ within one call, since ToDictionary throws on a duplicate; null values are
    /// passed on.
    /// </summary>
    static void Send(ELogEventName name, params (string Key, object? Value)[] parameters)
    {
        var isAboutMoney = name is ELogEventName.iap_show or ELogEventName.iap_click or ELogEventName.iap_purchase;
        if (Current is not null && (EnableLog != 0 || isAboutMoney))
            LogEventManager.Current?.LogEvent(name.ToString(), parameters.ToDictionary());
    }
}

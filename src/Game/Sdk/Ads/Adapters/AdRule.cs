namespace Nookery.Game;

/// <summary>One row of a network's table: all in which its way with one format differs from the others.</summary>
public sealed record AdRule(AdFormat Format)
{
    /// <summary>The configured placements.</summary>
    public Func<ObjectAdsCf, string?>? Configured { get; init; }

    /// <summary>The placements that are always there, behind the configured ones.</summary>
    public string BuiltIn { get; init; } = "";

    /// <summary>The second track gets a default placement of its own, with the first one's ids.</summary>
    public bool HasSecondDefault { get; init; }

    /// <summary>What the log says before the configured text, and when that has brought something new.</summary>
    public (string Read, string News) Lines { get; init; } = ("", "");

    /// <summary>What the log says before each placement and its ids, once they are built.</summary>
    public string? Listing { get; init; }

    /// <summary>The bit of <see cref="AdsAdmobMy.flagLoadAll"/> that asks for all ids at once.</summary>
    public int AllIdsBit { get; init; }

    /// <summary>It always asks for all ids at once, is never too busy for a load, and answers with the first result.</summary>
    public bool AsksAllIds { get; init; }

    /// <summary>The seconds between a failed id and the next.</summary>
    public float NextIdWait { get; init; }

    /// <summary>Every id but the first waits for <see cref="AdsAdmobMy.timeDeltaLoad"/>.</summary>
    public bool Staggers { get; init; }

    /// <summary>An id without this counts as failed.</summary>
    public string IdMark { get; init; } = "";

    /// <summary>A failure after new ids have arrived starts again at the top.</summary>
    public bool RestartsForNewIds { get; init; }

    /// <summary>The remembered failures after which a walk passes an id over; 0 remembers none.</summary>
    public int FailureLimit { get; init; }

    /// <summary>It tells an ad of the high-priority head from the others.</summary>
    public bool KnowsHigh { get; init; }

    /// <summary>A banner loads again although it holds an ad.</summary>
    public bool LoadsAgain { get; init; }

    /// <summary>Showing a banner whose ad is old loads the next.</summary>
    public bool RefreshesStale { get; init; }

    /// <summary>A placement neither loads nor shows while its ad is on the screen.</summary>
    public bool WaitsForShow { get; init; } = true;

    /// <summary>The plugin's answer to a show means nothing: it reports a show that cannot happen.</summary>
    public bool IgnoresAnswer { get; init; }

    public bool IgnoresDelay { get; init; }

    /// <summary>The ad stops counting as loaded when its show is accepted, instead of at its end.</summary>
    public bool IsSpentAtShow { get; init; }

    /// <summary>What the events of its loads and impressions begin with. Without it, attribution hears of neither.</summary>
    public string? Events { get; init; }

    /// <summary>A load's events are repeated with the end of the id in their names.</summary>
    public bool NamesId { get; init; }

    /// <summary>The report that stands for an impression with its revenue.</summary>
    public AdEventKind EarnsAt { get; init; } = AdEventKind.Paid;

    /// <summary>The events that count an ad of the first track: with its revenue, or a paged one at its close.</summary>
    public string[] Counts { get; init; } = [];

    /// <summary>What the prefs that count its impressions begin with.</summary>
    public string? Counter { get; init; }

    /// <summary>The event of a click on the first track and on the second.</summary>
    public (string First, string Second)? ClickEvent { get; init; }

    /// <summary>What the events that tell the pages apart begin with.</summary>
    public string? PageEvents { get; init; }

    /// <summary>Attribution hears of the first click of each impression.</summary>
    public bool AttributesClick { get; init; } = AdFormatInfo.Of(Format).Shape == AdShape.FullScreen;

    /// <summary>A click keeps the app-open ad from greeting the player's return.</summary>
    public bool ClickLeadsAway { get; init; } = AdFormatInfo.Of(Format).Shape != AdShape.FullScreen;

    /// <summary>The counts of a full-screen ad in an interstitial's place.</summary>
    public static string[] FullCounts(string suffix) => ["show_ads_total_imp", "show_ads_full_imp", "show_ads_full_imp_" + suffix];

    public static string[] RewardCounts(string suffix) => ["show_ads_total_imp", "show_ads_reward_imp", "show_ads_reward_imp_" + suffix];
}

using Nookery.Game;

namespace Nookery.Services;

/// <summary>One order of the stand-in store.</summary>
public sealed class BookedOrder
{
    public string id = "";
    public string sku = "";
    public int kind;
    public OrderState state;

    /// <summary>Unix seconds.</summary>
    public long paidAt;

    /// <summary>The length of a subscription's period.</summary>
    public int days;

    public bool renews;

    /// <summary>A subscription that has run out, and may be bought again.</summary>
    public bool HasLapsed => state == OrderState.Owned && kind == PkgObject.Subscription && Now >= PeriodStart + Period;

    // The game's clock, so that a tester who moves it moves the store too.
    internal static long Now => GameHelper.CurrentTimeMilisReal() / 1000;

    long Period => Math.Max(1, days) * (long)SdkUtil.SecondsPerDay;

    long PeriodStart => renews ? paidAt + Math.Max(0, Now - paidAt) / Period * Period : paidAt;

    public StoreOrder Report()
    {
        var purchase = Json.Write(new Dictionary<string, object> { ["orderId"] = id, ["productId"] = sku, ["purchaseType"] = 1 });
        var receipt = Wrap("Payload", Wrap("json", purchase));
        return kind == PkgObject.Subscription
            ? new(id, sku, state, receipt, PeriodStart, PeriodStart + Period, HasLapsed)
            : new(id, sku, state, receipt, paidAt);

        static string Wrap(string member, string text) => Json.Write(new Dictionary<string, string> { [member] = text });
    }
}

using Nookery.Game;

namespace Nookery.Services;

/// <summary>How the stand-in store ends a purchase to which the player has agreed.</summary>
public enum Checkout { Sells, Fails, StaysPending, CompletesAfterRestart }

/// <summary>A store that charges nothing. It answers late, asks on a sheet of its own, and keeps its orders in the data folder.</summary>
public sealed class LocalStore : IStore
{
    readonly Dictionary<string, StoreListing> listings = [];
    IStoreListener? listener;

    /// <summary>An absent store cannot be reached, and a connected one that is told so is lost.</summary>
    public bool IsAbsent { get; set; }

    public Checkout Checkout { get; set; }

    /// <summary>How long an order stays pending.</summary>
    public float PendingSeconds { get; set; } = 20;

    /// <summary>Whether the subscriptions that are sold from now on renew themselves.</summary>
    public bool Renews { get; set; }

    /// <summary>What everything costs in a country whose prices are not those of the catalogue.</summary>
    public string? LocalPrice { get; set; }

    /// <summary>The question that is open, if any.</summary>
    public StoreSheet? Sheet { get; private set; }

    public OrderBook Book => field ??= OrderBook.Load();

    public bool IsConnected => listener is not null && !IsAbsent;

    public Task<bool> Connect(IStoreListener listener)
    {
        if (!IsAbsent)
        {
            this.listener = listener;
            Book.orders.FindAll(order => order.state == OrderState.Pending).ForEach(PayLater);
        }

        return Late.Answer(IsConnected);
    }

    public Task<IReadOnlyList<StoreProduct>?> Describe(IReadOnlyList<StoreListing> listings)
    {
        foreach (var listing in listings)
            this.listings[listing.Sku] = listing with { Price = LocalPrice ?? listing.Price };

        return Late.Answer<IReadOnlyList<StoreProduct>?>(
        [
            .. listings.Select(listing => this.listings[listing.Sku])
                .Select(sold => new StoreProduct(sold.Sku, sold.Price, InappUtil.ParsePrice(sold.Price), "USD")),
        ]);
    }

    public Task<IReadOnlyList<StoreOrder>?> FetchOrders() =>
        Late.Answer<IReadOnlyList<StoreOrder>?>([.. Book.orders.Select(order => order.Report())]);

    public void Buy(string sku) => After(Late.Seconds, () =>
    {
        if (!listings.TryGetValue(sku, out var listing))
            Refuse(sku, "ProductUnavailable");
        else if (Sheet is not null || Book.orders.Exists(order => order.sku == sku && !order.HasLapsed))
            Refuse(sku, "DuplicateTransaction");
        else
            Sheet = new(this, listing, agrees => Answer(listing, agrees));
    });

    public void Confirm(string transactionId) => Book.Confirm(transactionId);

    static void After(float seconds, Action step) => Background.Answer(seconds, () => MainThread.Post(step));

    void Answer(StoreListing listing, bool agrees)
    {
        Sheet = null;
        if (!agrees || IsAbsent || Checkout == Checkout.Fails)
        {
            Refuse(listing.Sku, agrees ? "PaymentDeclined" : "UserCancelled");
            return;
        }

        if (Book.Add(listing, Checkout == Checkout.StaysPending ? OrderState.Pending : OrderState.Paid, Renews) is not { } order)
        {
            Refuse(listing.Sku, "Unknown");
            return;
        }

        Tell(Checkout == Checkout.Sells ? order.Report() : order.Report() with { State = OrderState.Pending });
        if (order.state == OrderState.Pending)
            PayLater(order);
    }

    void PayLater(BookedOrder order) => After(PendingSeconds, () =>
    {
        Book.Pay(order);
        Tell(order.Report());
    });

    void Tell(StoreOrder order) => After(Late.Seconds, () => listener?.OnOrder(order));

    void Refuse(string sku, string reason) => After(Late.Seconds, () => listener?.OnPurchaseFailed(sku, reason));
}

namespace Nookery.Game;

/// <summary>A product as the game names it to the store. <paramref name="Days"/> is the length of a subscription.</summary>
public sealed record StoreListing(string Sku, int Kind, string Price, int Days);

/// <summary>A product as the store sells it to this player.</summary>
public sealed record StoreProduct(string Sku, string PriceText, decimal Price, string Currency);

/// <summary>An order waits for its payment, is paid until the game confirms it, and is owned from then on unless it is used up.</summary>
public enum OrderState { Pending, Paid, Owned }

/// <summary>An order as the store reports it. Its dates are Unix seconds; a subscription's are those of its latest period.</summary>
public sealed record StoreOrder(string TransactionId, string Sku, OrderState State, string Receipt, long PurchaseDate,
    long ExpireDate = 0, bool IsExpired = false);

/// <summary>Hears, on the main thread, what becomes of orders: also of those that this run did not ask for.</summary>
public interface IStoreListener
{
    void OnOrder(StoreOrder order);

    void OnPurchaseFailed(string sku, string reason);
}

/// <summary>What the game needs of an app store.</summary>
public interface IStore
{
    bool IsConnected { get; }

    /// <summary>Asked every few seconds while there is no connection, even before the last answer.</summary>
    Task<bool> Connect(IStoreListener listener);

    /// <summary>Null when the store could not say.</summary>
    Task<IReadOnlyList<StoreProduct>?> Describe(IReadOnlyList<StoreListing> listings);

    /// <summary>Every order that is pending, not yet confirmed, or owned. Null when the store could not say.</summary>
    Task<IReadOnlyList<StoreOrder>?> FetchOrders();

    /// <summary>Asks the player; the listener hears the outcome.</summary>
    void Buy(string sku);

    /// <summary>Says that the order's goods are safe with the player. Until then it is delivered at every start.</summary>
    void Confirm(string transactionId);
}

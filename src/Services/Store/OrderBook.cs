/*
 * Keeps the store's orders in one list that is written out whole after each change: Add books an
 * order as pending or paid, Pay marks it paid, and Confirm makes it owned or drops it.
 */
using Nookery.Game;

namespace Nookery.Services;

/// <summary>The stand-in store's orders, written to the disk at every change.</summary>
public sealed class OrderBook
{
    public const string FileName = "store_orders.json";

    public List<BookedOrder> orders = [];

    public static OrderBook Load() => ShopFiles.Load<OrderBook>(FileName) ?? new();

    /// <summary>Null when the order could not be written down; nothing is sold then.</summary>
    public BookedOrder? Add(StoreListing listing, OrderState state, bool renews)
    {
        var order = new BookedOrder
        {
            id = $"test.{Guid.NewGuid():N}",
            sku = listing.Sku,
            kind = listing.Kind,
            state = state,
            paidAt = BookedOrder.Now,
            days = listing.Days,
            renews = renews,
        };
        // LocalStore.Buy refuses a sku whose order has not lapsed, so this clears the lapsed
        // subscription that is being bought again.
        orders.RemoveAll(lapsed => lapsed.sku == order.sku);
        orders.Add(order);
        if (Save())
            return order;

        // Otherwise FetchOrders would report an order whose buyer was refused.
        orders.Remove(order);
        return null;
    }

    public void Pay(BookedOrder order)
    {
        (order.state, order.paidAt) = (OrderState.Paid, BookedOrder.Now);
        Save();
    }

    public void Confirm(string id)
    {
        // Confirming twice, or confirming an order still pending, does nothing.
        if (orders.Find(order => order.id == id && order.state == OrderState.Paid) is not { } order)
            return;

        order.state = OrderState.Owned;
        // A consumable leaves the book, so that Buy accepts its sku again.
        if (order.kind is not (PkgObject.NonConsumable or PkgObject.Subscription))
            orders.Remove(order);
        Save();
    }

    public bool Save() => SaveLoadUtil.SaveData(this, FileName);
}

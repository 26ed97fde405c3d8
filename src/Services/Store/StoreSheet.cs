/*
 * Shows one product with its price and hands the player's decision back to LocalStore through a
 * callback. The constructor spawns the popup, takes the room hold and wires the buttons; each
 * button ends in Close, which undoes both and then answers. The fault buttons first change the
 * store's settings, because the store reads them while it answers.
 */
using Nookery.Game;

namespace Nookery.Services;

/// <summary>The stand-in store's question: this product, at this price? In debug mode it also offers the ways to go wrong.</summary>
public sealed class StoreSheet
{
    readonly Action<bool> answer;

    internal StoreSheet(LocalStore store, StoreListing listing, Action<bool> answer)
    {
        this.answer = answer;
        Object = Content.Require<Template>("Popup/StoreSheet").Spawn();
        RoomHold.Take(this);

        var id = InappHelper.Instance.getSkuIdBySku(listing.Sku);
        Part<Text>("sheet/product").SetKey(IAPManager.Current?.TitleOf(id) ?? id);
        Part<Text>("sheet/sku").text = listing.Sku;
        Part<Text>("sheet/price").text = listing.Price;
        Buy.onClick.Add(() => Close(agrees: true));
        Cancel.onClick.Add(() => Close(agrees: false));

        Object.Find("sheet/faults")!.SetActive(DebugSystem.EnableCheat != 0);
        BuyOnce("fail", Checkout.Fails);
        BuyOnce("pending", Checkout.StaysPending);
        BuyOnce("restart", Checkout.CompletesAfterRestart);
        Part<Button>("sheet/faults/absent").onClick.Add(() =>
        {
            // Stays set after the sheet has closed, unlike the other faults; the store then
            // refuses the agreed purchase as PaymentDeclined.
            store.IsAbsent = true;
            Close(agrees: true);
        });

        var renew = Part<Button>("sheet/faults/renew");
        renew.Object.SetActive(listing.Kind == PkgObject.Subscription);
        renew.onClick.Add(() =>
        {
            (var usual, store.Renews) = (store.Renews, true);
            Close(agrees: true);
            store.Renews = usual;
        });

        // Close runs the store's answer before it returns, so the checkout holds for this one
        // purchase and the usual value can come back right after.
        void BuyOnce(string button, Checkout checkout) => Part<Button>("sheet/faults/" + button).onClick.Add(() =>
        {
            (var usual, store.Checkout) = (store.Checkout, checkout);
            Close(agrees: true);
            store.Checkout = usual;
        });
    }

    public SceneObject Object { get; }

    public Button Buy => Part<Button>("sheet/buy");

    public Button Cancel => Part<Button>("sheet/cancel");

    T Part<T>(string path) where T : Component => Object.Find(path)!.Get<T>()!;

    void Close(bool agrees)
    {
        Object.Destroy();
        RoomHold.Release(this);
        answer(agrees);
    }
}

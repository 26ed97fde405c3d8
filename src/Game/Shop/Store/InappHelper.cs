/*
 * Loads the product catalogue, connects to the store and answers what a product costs and gives.
 * OnStarted reads the catalogue into listCurr first, because Connect builds its request from it.
 * Connect then takes the store's descriptions into described, fetches the orders and hands them to
 * handleFetchedPurchsed, while Reconnect repeats this until everything has arrived. The price
 * getters prefer described and fall back to the catalogue. BuyPackage and Settle rely on the same
 * two lookups, so a change to how they are filled also affects buying.
 */
using System.Text.Json;

namespace Nookery.Game;

/// <summary>The game's one link to the store: it knows the products and their prices, asks for purchases and settles orders.</summary>
public sealed partial class InappHelper : Singleton<InappHelper>
{
    public const string CatalogueFile = "files/cf_ina_ga.txt";

    const float SecondsToReconnect = 10;

    public HandleSub _handleSub;

    /// <summary>
    /// Keyed by the store's sku, not by the game's id. BuyPackage refuses a product without an
    /// entry here, so nothing can be bought before the store has described it.
    /// </summary>
    readonly Dictionary<string, StoreProduct> described = [];
    bool hasFetchedOrders;

    /// <summary>1 when the store has described the products, 0 when it could not.</summary>
    public static event Action<int>? OnProductsFetchedCB;

    /// <summary>1 when the store has reported the player's orders, 0 when it could not.</summary>
    public static event Action<int>? OnPurchasesFetchedCB;

    public static IStore? Store { get; set; }

    public Dictionary<string, InappCountryOb> listAll { get; } = [];

    /// <summary>
    /// Starts as an empty country, so that a lookup before initData finds nothing instead of
    /// meeting null.
    /// </summary>
    public InappCountryOb listCurr { get; private set; } = new(InappUtil.DefaultCountry);

    public string CurrencyCode { get; private set; } = "";

    /// <summary>0 until the store has described the products, then 1; -1 while it has only failed to.</summary>
    public short isGetProductsInfo { get; private set; }

    public int isPurchase => Prefs.GetInt(PayerKey);

    protected override void OnCreated()
    {
        base.OnCreated();
        // The event would keep a destroyed helper alive and go on calling it, so OnDestroyed takes
        // the handler off again.
        GameEvent.OnStartGame += OnGameBegun;
    }

    // Memberships are known from the start, so that neither a slow store nor a missing one costs a member the day.
    protected override void OnStarted()
    {
        initData();
        _handleSub.checkStartSub();
        Connect(isAgain: false).Forget();
        CallEvery(SecondsToReconnect, Reconnect, SecondsToReconnect);
    }

    protected override void OnDestroyed() => GameEvent.OnStartGame -= OnGameBegun;

    public bool IsContain(string id) => Find(id) is not null;

    /// <summary>
    /// A sku that the catalogue does not know comes back unchanged.
    /// </summary>
    public string getSkuIdBySku(string sku) => listCurr.listWithSku.GetValueOrDefault(sku)?.id ?? sku;

    public string getPrice(string id) => Described(id)?.PriceText ?? Find(id)?.price ?? "";

    public string getCurrency(string id) => Described(id)?.Currency ?? Find(id)?.currency ?? "";

    /// <summary>The store's price alone; 0 without one.</summary>
    public decimal getDecimalPrice(string id) => Described(id)?.Price ?? 0;

    /// <summary>
    /// Unlike getDecimalPrice this falls back to the catalogue: with a listed price of "$4.99" and
    /// no description yet it gives 4.99, not 0.
    /// </summary>
    public decimal getPriceDecimal(string id) => Described(id)?.Price ?? InappUtil.ParsePrice(getPrice(id));

    public int getDayReward(string id) => Find(id)?.periodSub ?? 0;

    /// <summary>
    /// Needs an id of the current catalogue, since the indexer throws for an unknown one. The
    /// result is a day number, not a time.
    /// </summary>
    public int GetPurchaseDate(string id) => listCurr.listWithId[id].dayPurchased;

    public InappRcvObject? getReceiver(string id) => Find(id)?.rcv;

    public int getMoneyRcv(string id, string name) => getReceiver(id)?.getMoney(name) ?? 0;

    public int getItemRcv(string id, string name) => getReceiver(id)?.getItem(name) ?? 0;

    public InappRcvItemsObject? getEquipmentRcv(string id, string name) => getReceiver(id)?.getEquipment(name);

    /// <summary>
    /// Tests the bits 2 and 4, the latter being WhileSubscribed. A value of 1 gives 1 &amp; 6 = 0
    /// and so false here, but true from getRemoveAdsFull; an unknown id gives null, which is not
    /// above 0.
    /// </summary>
    public bool getRemoveAllAds(string id) => (getReceiver(id)?.removeads & 6) > 0;

    public bool getRemoveAdsFull(string id) => getReceiver(id)?.removeads > 0;

    public int getPointVip(string id) => Find(id)?.vip ?? 0;

    public void onclickPolicy()
    {
        if (AppConfig.urlPolicy is { } address)
            GameHelper.Instance.gotoLink(address);
    }

    public void onclickTermsofuse() => onclickPolicy();

    /// <summary>
    /// A dictionary throws on a null key, hence the empty text in its place.
    /// </summary>
    PkgObject? Find(string? id) => listCurr.listWithId.GetValueOrDefault(id ?? "");

    StoreProduct? Described(string id) => Find(id) is { } product ? described.GetValueOrDefault(product.sku) : null;

    void initData()
    {
        var path = DataFolder.PathOf(CatalogueFile);
        Log.Info("tesskit: IAP fetchInitialProducts path=" + path);
        if (!TryDownloadedCatalogue(path))
        {
            Log.Info("tesskit: IAP fetchInitialProducts read default");
            // The parser clears listAll before it reads, so nothing that a rejected download left
            // there survives.
            InappUtil.parserDataSkus(Content.Require<TextAsset>(InappUtil.BuiltInCatalogue).Text, listAll);
        }

        var country = CountryCodeUtil.convertToCountryCode(Prefs.GetString("mem_countryCode"));
        // A country without a list of its own gets the default one, which the built-in catalogue
        // must therefore contain.
        listCurr = listAll.GetValueOrDefault(country) ?? listAll[InappUtil.DefaultCountry];
    }

    bool TryDownloadedCatalogue(string path)
    {
        try
        {
            // Nine characters or fewer count as no catalogue, and the built-in one is used.
            if (!File.Exists(path) || File.ReadAllText(path) is not { Length: > 9 } text)
                return false;

            InappUtil.parserDataSkus(text, listAll);
            // Thrown inside the try on purpose: the catch below logs it and turns it into false,
            // like any other unreadable catalogue.
            return listAll.ContainsKey(InappUtil.DefaultCountry) ? true : throw new JsonException("It has no default country.");
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning("tesskit: IAP the downloaded catalogue is ignored: " + error.Message);
            return false;
        }
    }

    // A start without a connection, or a store that kept silent, must not end the selling until the next start.
    void Reconnect()
    {
        // All three must hold before the attempts stop. A connection that drops later makes them
        // start again.
        if (Store is { } store && !(store.IsConnected && isGetProductsInfo == 1 && hasFetchedOrders))
            Connect(isAgain: true).Forget();
    }

    async Task Connect(bool isAgain)
    {
        // Null means that the store gave no answer; an empty list is an answer without orders.
        IReadOnlyList<StoreOrder>? orders = null;
        if (Store is { } store && await store.Connect(this))
        {
            TakeProducts(await store.Describe(
                [.. listCurr.listWithId.Values.Select(each => new StoreListing(each.sku, each.typeInapp, each.price, each.periodSub))]));
            orders = await store.FetchOrders();
        }

        // Only ever switched on, so a failed attempt later does not undo an earlier success.
        hasFetchedOrders |= orders is not null;
        // The object may have been destroyed during the awaits. A failed first attempt still goes
        // on, with an empty list and a 0 for the listeners, whereas a failed repeat stays silent.
        if (!this.Exists() || (isAgain && orders is null))
            return;

        handleFetchedPurchsed(orders ?? []);
        (var listeners, OnPurchasesFetchedCB) = (OnPurchasesFetchedCB, null);
        // The event was emptied before this call, so a handler that subscribes again while it runs
        // is kept for the next answer.
        Log.Guard(listeners, orders is null ? 0 : 1);
    }

    void TakeProducts(IReadOnlyList<StoreProduct>? products)
    {
        if (products is null)
        {
            // A success stays 1; only 0 or -1 becomes -1.
            isGetProductsInfo = isGetProductsInfo == 1 ? isGetProductsInfo : (short)-1;
            (var listeners, OnProductsFetchedCB) = (OnProductsFetchedCB, null);
            Log.Guard(listeners, 0);
            return;
        }

        // An empty list also counts as an answer, so the products alone cause no further attempt.
        isGetProductsInfo = 1;
        if (products.Count == 0)
            Log.Info("tesskit: IAP No Products Fetched.");

        foreach (var product in products)
        {
            DebugSystem.Log($"tesskit: IAP Fetched sku={product.Sku} price={product.PriceText}");
            (described[product.Sku], CurrencyCode) = (product, product.Currency);
            // InappUtil.Add reads this text under the same sku at the next start and prefers it to
            // the catalogue's price.
            if (listCurr.listWithSku.GetValueOrDefault(product.Sku) is { memPrice: 1 })
                Prefs.SetString(product.Sku, product.PriceText);
        }

        // Compares with everything described so far, not just with this answer.
        if (listCurr.listWithSku.Keys.Except(described.Keys).ToList() is { Count: > 0 } unsold)
            Log.Warning("tesskit: IAP the store does not sell " + string.Join(", ", unsold));

        ShopFiles.NoteChange();
        Log.Guard(OnProductsFetchedCB, 1);
    }
}

namespace Nookery.Game;

/// <summary>Knows all that can be sold, packages and promo packs, and the state of each; every purchase is booked and paid here.</summary>
public sealed partial class IAPManager : AbsIAPManager
{
    public Db_PackDataSO dbPack;
    public IAPPackageContainerSO packageContainer;
    public OfferPoolManager? offerPoolManager;

    /// <summary>The dollars from which each spend tier begins, in ascending order.</summary>
    public int[] tiers = [];

    FactoryGetIAPComposition components = null!;

    public static new IAPManager Instance => (IAPManager)AbsIAPManager.Instance;

    public static new IAPManager? Current => AbsIAPManager.Current as IAPManager;

    protected override void OnCreated()
    {
        base.OnCreated();
        components = new(this);
        LoadPromos();

        Log.Info("OnBuyPending: Register Listener");
        InappHelper.SubCallback += OnReceiveSub;
        InappHelper.FakeSubDailyCallback += OnReceiveSub;
        InappHelper.OnRestoredPurchased += OnRestoredPurchased;
        InappHelper.OnHandlePurchasePending += OnHandlePurchasePending;
        InappHelper.OnHandlePurchasePending += ReceiveWhenOff;
        GameEvent.OnStartGame += OnStart;
        GameEvent.OnNewDay += OnNewDay;
        GameEvent.OnBackToMenu += OnBackMenu;
        FIRhelper.CBGetconfig += OnGetConfig;

        // The configuration has usually come during the splash.
        if (FIRhelper.isFetchConfig)
            OnGetConfig();
        LoadData();
    }

    protected override void OnDestroyed()
    {
        InappHelper.SubCallback -= OnReceiveSub;
        InappHelper.FakeSubDailyCallback -= OnReceiveSub;
        InappHelper.OnRestoredPurchased -= OnRestoredPurchased;
        InappHelper.OnHandlePurchasePending -= OnHandlePurchasePending;
        InappHelper.OnHandlePurchasePending -= ReceiveWhenOff;
        GameEvent.OnStartGame -= OnStart;
        GameEvent.OnNewDay -= OnNewDay;
        GameEvent.OnBackToMenu -= OnBackMenu;
        FIRhelper.CBGetconfig -= OnGetConfig;
    }

    public override T? GetComponentIAP<T>() where T : class => components.GetObj(typeof(T).Name) as T;

    /// <summary>The language key of the name under which a product is sold; null when no pack sells it.</summary>
    public string? TitleOf(string productId) => GetDBPack(productId)?.name ?? PackageOf(productId)?.packName;

    static void OnBackMenu() => Log.Info("DayOfWeek:" + ShopTime.Now.DayOfWeek);
}

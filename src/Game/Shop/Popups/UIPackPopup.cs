namespace Nookery.Game;

/// <summary>
/// The popup of a package. It counts down to the package's end and follows its purchases, whoever made them. A popup is made for one
/// showing and set up once.
/// </summary>
public abstract class UIPackPopup : PopupUI
{
    public Button? closeBtn;
    public Text? titleText;
    public Text? timeText;

    /// <summary>Hidden for a package that has no end.</summary>
    public SceneObject? holdTime;

    Countdown? countdown;

    public Showing Showing { get; set; }

    public IAPPackageInfo packageInfo { get; private set; } = new();

    /// <summary>How many bundles the template has room for; null where there is no limit.</summary>
    public virtual int? Slots => null;

    protected static IAPManager Packs => IAPManager.Instance;

    protected PackageData State => Packs.GetPackageData(packageInfo.packType);

    protected DateTime? Expiry { get; set; }

    protected abstract CountdownStyle TimeStyle { get; }

    protected override void OnFrame()
    {
        if (isShowing && ShowTimeLeft() <= TimeSpan.Zero)
            OnTimeUp();
    }

    protected override void OnDestroyed() => LetGo();

    /// <summary>Loads a package's popup and opens it.</summary>
    public static void Open(IAPPackageInfo info, Showing showing, Action? onClose = null, Action? onMissing = null) =>
        info.GetPackPopupAsync(template =>
        {
            if (template is null)
                onMissing?.Invoke();
            else
                Open(template, info, showing, onClose);
        });

    public static void Open(UIPackPopup template, IAPPackageInfo info, Showing showing, Action? onClose)
    {
        var popup = UIManager.Instance.ShowPopup(template, onClose);
        popup.Showing = showing;
        popup.Setup(info, Packs.GetTierSpend());
        popup.ShowTimeLeft();
    }

    public override void Initialize(UIManager manager)
    {
        base.Initialize(manager);
        if (closeBtn is not null)
            Bind(closeBtn, Dismiss);
    }

    public override void Show(Action? onClose)
    {
        RoomHold.Take(this);
        base.Show(onClose);
        resume = false;
        IAPManager.OnPackagePurchased += OnBuyPack;
    }

    public override void Hide()
    {
        base.Hide();
        LetGo();
    }

    /// <param name="packageInfo">The package to sell.</param>
    /// <param name="tier">The player's spend tier.</param>
    public virtual void Setup(IAPPackageInfo packageInfo, int tier)
    {
        this.packageInfo = packageInfo;
        titleText?.SetKey(packageInfo.packName);
        Expiry = packageInfo.FindExpiry(State.activeTime != 0 ? State.activeTime : ShopTime.Stamp);
        holdTime?.SetActive(Expiry is not null);
    }

    /// <summary>What buying a bundle in this kind of popup gives. A late order asks the template.</summary>
    public virtual IAPBundleInfo GoodsOf(IAPPackageInfo info, int index) => info.bundles[index];

    /// <summary>The purchases after which nothing of a package is left to take; 0 for one that must not sell out.</summary>
    public virtual int StockOf(IAPPackageInfo info) => 1;

    /// <summary>Whether a free bundle in this place of a package can be claimed; one that cannot would have a dead button.</summary>
    public virtual bool CanClaim(IAPPackageInfo info, int index) => false;

    /// <summary>Gives a free bundle at once, and asks the store for any other.</summary>
    public void Take(int index, Action? onClose = null)
    {
        if (!isShowing)
            return;

        TapSound.Play();
        Showing.LogClick(packageInfo);
        if (GoodsOf(packageInfo, index) is { IsFree: true } gift)
            Showing.Grant(packageInfo, gift, index, onClose);
        else
            Showing.Buy(packageInfo, GoodsOf(packageInfo, index), index, onClose: onClose);
    }

    /// <summary>Any package has been bought while this one shows.</summary>
    protected virtual void OnBuyPack(IAPPackageInfo info, IAPBundleInfo bundle) => Hide();

    /// <summary>Comes in every frame from the package's end on.</summary>
    protected virtual void OnTimeUp() => Hide();

    /// <summary>Gives each slot the bundle of its place, and hides those that are left over.</summary>
    protected void Fill(IEnumerable<BundleSlot> slots)
    {
        foreach (var (index, slot) in slots.Index())
        {
            slot.Object.SetActive(index < packageInfo.bundles.Length);
            if (slot.Object.IsActive)
                slot.Initialize(packageInfo.bundles[index], this, index);
        }
    }

    TimeSpan? ShowTimeLeft()
    {
        if (timeText is null || Expiry - ShopTime.Now is not { } left)
            return null;

        (countdown ??= new(timeText, TimeStyle)).Show(left);
        return left;
    }

    void LetGo()
    {
        IAPManager.OnPackagePurchased -= OnBuyPack;
        RoomHold.Release(this);
    }
}

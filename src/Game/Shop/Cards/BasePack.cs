/*
 * Fills, shows, sells and closes the card of one promo pack. Initialize has to come first, because
 * it sets the manager and the pack data that the rest reads; it wires the buttons once and writes
 * the card through ReInitialize. Show turns on the fixed-step checks, which hide the card when its
 * time runs out or, for a popup, when the pack is no longer on offer. A successful purchase goes
 * through OnBuySuccess to IAPManager. Hide destroys the object after its animation and asks the
 * manager for the next queued card.
 */
namespace Nookery.Game;

/// <summary>The card of one promo pack: its words, prices and countdown, and the way to buy it. With a panel it is a popup.</summary>
public class BasePack : Component
{
    const float MoveSeconds = 0.3f;
    const float OffScreenX = -2000;

    public bool isAniClose = true;
    public AnimShowPopUp animType;
    public Image? fadeBG;
    public CanvasRect? mainPopUp;
    public Button? btnClose;
    public Text? txtTitle;
    public Text? txtTime;
    public SceneObject? holdTime;
    public GroupDesPack[] des = [];

    /// <summary>One row for each of the pack's first groups.</summary>
    public GroupPack[] packs = [];

    bool isSetup;
    bool isDispose;
    /// <summary>
    /// The ShopFiles revision at the last offer check, so that IsOnOffer is asked again only after
    /// a change.
    /// </summary>
    int seenRevision;
    Countdown? countdown;

    public bool isShowing { get; private set; }

    public PackType type { get; private set; }

    public DB_Pack? data { get; private set; }

    public IAP_ShowPosition where { get; private set; }

    public IAP_ShowType packType { get; private set; }

    public bool hasSale { get; private set; }

    protected AbsIAPManager iapManager { get; private set; }

    protected DataResource[] Gifts => data is null ? [] : IAPManager.GiftsOf(data);

    protected override void OnFixedStep()
    {
        if (!isShowing || data is null)
            return;

        if (txtTime is not null && data.timeActive > 0)
        {
            var left = TimeLeft(iapManager, data);
            (countdown ??= new(txtTime, CountdownStyle.Card)).Show(left);
            if (left <= TimeSpan.Zero)
                Hide();
        }

        // A late order may buy the pack, or remove the ads, from under an open popup.
        if (mainPopUp is not null && seenRevision != ShopFiles.Revision)
        {
            seenRevision = ShopFiles.Revision;
            if (!IAPManager.Instance.IsOnOffer(type))
                Hide();
        }
    }

    /// <summary>
    /// Covers a card that is destroyed without Hide, which releases the hold itself.
    /// </summary>
    protected override void OnDestroyed() => RoomHold.Release(this);

    /// <summary>
    /// The start and the clock are in milliseconds, timeActive in seconds. A pack of 60 that
    /// started 10,000 ms ago gives 60,000 - 10,000, so 50 seconds; past the end the result is
    /// negative.
    /// </summary>
    public static TimeSpan TimeLeft(AbsIAPManager manager, DB_Pack pack) =>
        TimeSpan.FromMilliseconds(manager.GetTimeActive(pack.type) + pack.timeActive * 1000 - TimeHelper.GetUtcTime());

    public virtual void Initialize(AbsIAPManager absIAP, PackType tp, IAP_ShowPosition where, IAP_ShowType packType)
    {
        (iapManager, type, this.where, this.packType) = (absIAP, tp, where, packType);
        data = absIAP.GetPromoData(tp);
        // Setup adds click handlers, so running it again would make one tap buy twice.
        if (!isSetup)
            Setup();

        isSetup = true;
        ReInitialize();
    }

    public virtual void ReInitialize()
    {
        // Hide acts only on a card that is showing; before Show, an inactive pack is merely left
        // unwritten.
        if (data is null || !iapManager.IsActive(data))
            Hide();
        else
            Write(data);
    }

    public virtual void Show()
    {
        (isDispose, isShowing) = (false, true);
        Object.SetActive(true);
        if (mainPopUp is not null && animType == AnimShowPopUp.ScalePunch)
        {
            mainPopUp.Object.LocalScale = Vector3.Zero;
            Tween.Sequence().Append(mainPopUp.ScaleTo(1.1f, MoveSeconds)).Append(mainPopUp.ScaleTo(1, 0.1f)).WithId(this).EndsWith(Object);
        }
        else if (mainPopUp is not null && animType == AnimShowPopUp.MoveMent)
        {
            mainPopUp.position = mainPopUp.position with { X = OffScreenX };
            mainPopUp.SlideXTo(0, MoveSeconds).WithId(this);
        }

        fadeBG?.Opacity = 0;
        fadeBG?.FadeTo(0.8f, MoveSeconds).WithId(this);
    }

    /// <summary>Closes the card, which then destroys itself and lets the next of the queue come.</summary>
    public virtual void Hide()
    {
        // Makes a second Hide harmless: the queue advances once for each showing, even if the
        // timer and a tap both close the card.
        if (!isShowing || isDispose)
            return;

        (isShowing, isDispose) = (false, true);
        // Stops the opening tweens, which carry this id, before the closing ones start on the same
        // panel and backdrop.
        Tween.Kill(this);
        fadeBG?.FadeTo(0, MoveSeconds);
        RoomHold.Release(this);
        Tween.Delay(AnimateHide(), () =>
        {
            Object.Destroy();
            iapManager.RemovePromoShow();
            iapManager.ShowPromo(where, true);
        }).EndsWith(Object);
    }

    public virtual void LogShow(IAP_ShowAction action) => LogTracker.IAPShow(packType, where, action, GetSku());

    /// <summary>The product of a group, or that of its sale while one runs.</summary>
    public virtual string GetSku(int index = 0) =>
        data?.groupData.ElementAtOrDefault(index) is not { } group ? "" : HasSale(group) ? group.saleSku : group.sku;

    public virtual void OnClickBuy(int index)
    {
        // Fixed before the store is asked, so the success is booked under the product that was
        // bought even if the sale state changes meanwhile.
        var sku = GetSku(index);
        var product = IAPManager.skuConfig(sku);
        LogTracker.IAPClick(packType, where, product);
        InappHelper.Instance.BuySubscription(product, $"{where}", outcome =>
        {
            if (outcome.Succeeded)
                OnBuySuccess(index, sku);
        });
    }

    /// <summary>Comes even when the card has gone in the meantime.</summary>
    public virtual void OnBuySuccess(int index, string sku)
    {
        // Booked before the card is looked at, since the purchase counts even if the card is
        // destroyed. An open card stays until the purchase limit is reached.
        IAPManager.Instance.PurchasePromo(data!, index, sku, packType, where);
        if (this.Exists() && iapManager.IsMaxPurchase(type))
            Hide();
    }

    /// <summary>Wires the buttons, once.</summary>
    protected virtual void Setup()
    {
        // Each pass has its own index, so every handler keeps the number of its row.
        foreach (var (index, row) in packs.Index())
            Bind(row.buyButton, () => OnClickBuy(index));
        if (btnClose is not null)
            Bind(btnClose, Hide);
    }

    protected void Bind(Button button, Action action) => button.onClick.Add(() =>
    {
        // Taps during the closing animation are ignored; Show clears the flag again.
        if (isDispose)
            return;

        TapSound.Play();
        action();
    });

    protected void Write(DB_Pack pack)
    {
        // Must be set before the rows are written, because HasSale reads it. GetSku reads the same
        // field, which keeps the price shown and the product bought in step.
        hasSale = iapManager.IsSale(type);
        // Zip stops at the shorter list, so rows beyond the pack's groups are not touched.
        foreach (var (row, group) in packs.Zip(pack.groupData))
            InitGroupPack(row, group);

        // Slots beyond the pack's descriptions get an empty text, which hides them.
        foreach (var (index, slot) in des.Index())
            ShowLabel(slot.txtDes, slot.holdDes ?? slot.txtDes.Object, pack.des.ElementAtOrDefault(index) ?? "");

        txtTitle?.SetKey(pack.name);
        holdTime?.SetActive(pack.timeActive > 0);
    }

    protected virtual void InitGroupPack(GroupPack row, GroupPackData group)
    {
        var store = InappHelper.Instance;
        StorePrice.Show(row.txtPrice, IAPManager.skuConfig(HasSale(group) ? group.saleSku : group.sku));
        // The regular price, shown beside the sale price only while the sale applies to this
        // group.
        if (row.txtOldPrice is { } oldPrice)
        {
            StorePrice.Show(oldPrice, IAPManager.skuConfig(group.sku));
            oldPrice.Object.SetActive(HasSale(group));
        }

        ShowLabel(row.txtXValue, row.objXValue, group.xValue);
        ShowLabel(row.txtSaleValue, row.objSaleValue, group.saleValue);
        row.objRemoveAds?.SetActive(store.getRemoveAllAds(group.sku));
        row.objRemoveAdsFull?.SetActive(store.getRemoveAdsFull(group.sku));
        row.objVip?.SetActive(store.getPointVip(group.sku) > 0);
    }

    /// <summary>
    /// A running sale is not enough: the store must also know the sale product, or the group keeps
    /// its regular one.
    /// </summary>
    bool HasSale(GroupPackData group) => hasSale && InappHelper.Instance.IsContain(IAPManager.skuConfig(group.saleSku));

    static void ShowLabel(Text? label, SceneObject? holder, string words)
    {
        label?.SetKey(words);
        holder?.SetActive(words != "");
    }

    /// <summary>Gives the seconds after which nothing of the panel is left to see.</summary>
    float AnimateHide()
    {
        if (mainPopUp is null || !isAniClose || animType == AnimShowPopUp.None)
            return 0;

        if (animType == AnimShowPopUp.MoveMent)
        {
            mainPopUp.SlideXTo(OffScreenX, MoveSeconds).Eased(Ease.Linear);
            // Slightly longer than the 0.3 second slide, so the object is not destroyed in sight.
            return 0.32f;
        }

        Tween.Sequence().Append(mainPopUp.ScaleTo(1.1f, 0.1f)).Append(mainPopUp.ScaleTo(0, MoveSeconds).Eased(Ease.OutQuart))
            .EndsWith(Object);
        // The sequence takes 0.1 + 0.3 = 0.4 seconds, which leaves 0.02 to spare.
        return 0.42f;
    }
}

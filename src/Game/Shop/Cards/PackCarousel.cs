namespace Nookery.Game;

/// <summary>A card that can be a page of a <see cref="PackCarousel"/>.</summary>
public interface ICarouselCard
{
    SceneObject Object { get; }

    /// <summary>Its pack can still be bought.</summary>
    bool IsActive { get; }

    /// <summary>Readies a card that stands in the template, and tells whether it is to be shown.</summary>
    bool CheckActive(IAP_ShowPosition where);

    void LogShow(IAP_ShowAction action);
}

/// <summary>A strip of cards below a popup. It pages by itself, drops what is bought out, and leads to the shop.</summary>
public abstract class PackCarousel : Component
{
    const float SecondsPerPage = 7;

    /// <summary>All that is seen of the carousel.</summary>
    public SceneObject holder;

    public Carousel scrollSnap;

    /// <summary>The card of each of <see cref="bundlePacks"/>; these follow the cards that stand in the template.</summary>
    public Template packTemplate;

    public UIShopPopup.BundlePackInfo[] bundlePacks = [];
    public SceneObject paginationHolder;
    public Template paginationTemplate;
    public Button moreOfferButton;
    public int levelUnlock;

    readonly List<ICarouselCard> pages = [];
    readonly List<ICarouselCard> made = [];
    IAP_ShowAction actionPack;
    float timer;
    int seenRevision;

    /// <summary>It is shown, and not waiting beneath the shop.</summary>
    public bool isActive { get; private set; }

    public IReadOnlyList<ICarouselCard> Pages => pages;

    protected IAP_ShowPosition where { get; private set; }

    protected SceneObject packHolder => scrollSnap.content.Object;

    protected override void OnCreated()
    {
        moreOfferButton.onClick.Add(GotoShop);
        scrollSnap.onPageChanged.Add(OnPanelSelected);
    }

    protected override void OnFrame()
    {
        if (seenRevision != ShopFiles.Revision)
            OnPurchasePack();

        if (!isActive)
            return;

        // Whoever comes back from the store finds the card that was tapped.
        timer = scrollSnap.IsDragging || RoomHold.IsHeld ? 0 : timer + Time.Delta;
        if (timer > SecondsPerPage)
        {
            timer = 0;
            scrollSnap.Next();
        }
    }

    /// <summary>Judges anew what there is to show; its popup calls this at every showing.</summary>
    public void Initialize(IAP_ShowPosition where, IAP_ShowAction actionPack)
    {
        (this.where, this.actionPack, seenRevision) = (where, actionPack, ShopFiles.Revision);
        made.ForEach(card => card.Object.Destroy());
        made.Clear();
        pages.Clear();

        if (DataManager.Level >= levelUnlock)
        {
            foreach (var card in packHolder.GetAllInChildren<ICarouselCard>())
            {
                card.Object.SetActive(card.CheckActive(where));
                if (card.Object.IsActive)
                    pages.Add(card);
            }

            made.AddRange(bundlePacks.Select(MakeCard).OfType<ICarouselCard>());
            pages.AddRange(made);
        }

        isActive = pages.Count > 0;
        ShowPages(0);
    }

    public void GotoShop()
    {
        if (!isActive || Object.GetInParents<PopupUI>() is { isShowing: false })
            return;

        TapSound.Play();
        isActive = false;
        MenuRoutes.OpenShop(where, onClose: () => isActive = pages.Count > 0);
    }

    /// <summary>Null for a pack that is not on sale.</summary>
    protected abstract ICarouselCard? MakeCard(UIShopPopup.BundlePackInfo entry);

    void ShowPages(int page)
    {
        holder.SetActive(pages.Count > 0);
        paginationHolder.DestroyChildren();
        pages.ForEach(_ => paginationTemplate.Spawn(paginationHolder));
        scrollSnap.JumpTo(page);
    }

    /// <summary>Drops the cards that can no longer be bought, whoever has bought them.</summary>
    void OnPurchasePack()
    {
        seenRevision = ShopFiles.Revision;
        var (inView, gone) = (pages.ElementAtOrDefault(scrollSnap.Page), pages.FindAll(card => !card.IsActive));
        if (gone.Count == 0)
            return;

        gone.ForEach(card => card.Object.SetActive(false));
        pages.RemoveAll(gone.Contains);
        isActive &= pages.Count > 0;
        ShowPages(inView is not null && pages.Contains(inView) ? pages.IndexOf(inView) : scrollSnap.Page);
    }

    void OnPanelSelected(int page)
    {
        if (!isActive || page >= pages.Count)
            return;

        timer = 0;
        pages[page].LogShow(actionPack);
    }
}

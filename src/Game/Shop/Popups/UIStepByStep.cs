/*
 * Shows a package as a row of tabs, one per bundle, each with its own missions and rewards. Setup
 * activates the offer, asks how many steps are open, builds the tabs and selects the deepest open
 * one. SelectTab then redraws the rewards, price and mission rows, and a later press on a tab can
 * show another step without changing the price. A mission's button closes the popup and, for
 * missions about winning levels, starts play.
 */
namespace Nookery.Game;

/// <summary>Sells one set of goods whose price falls with each tier of missions that is cleared.</summary>
public sealed class UIStepByStep : UIPackPopup
{
    public UIListItemDisplay? rewardDisplay;
    public Template tabButtonTemplate;
    public SceneObject tabContent;
    public Template missionItemTemplate;
    public SceneObject missionContent;

    /// <summary>Shows in place of the rows on a step without missions.</summary>
    public SceneObject? noMissions;

    public Button buyButton;
    public Text priceText;

    readonly List<UIStepTabButton> tabButtons = [];
    /// <summary>
    /// The step whose missions and rewards are on view, changed by SelectTab.
    /// </summary>
    int _currentTier;
    /// <summary>
    /// The deepest open step, fixed in Setup; it decides the price shown and the bundle ordered.
    /// </summary>
    int _lastUnlockedTier;

    public IReadOnlyList<UIStepTabButton> Tabs => tabButtons;

    protected override CountdownStyle TimeStyle => CountdownStyle.Hours;

    static OfferMissionManager Missions => OfferMissionManager.Instance;

    public override void Setup(IAPPackageInfo packageInfo, int tier)
    {
        base.Setup(packageInfo, tier);
        Missions.ActiveOffer(packageInfo.packType);
        var unlockedCount = Missions.GetUnlockedTabCount(packageInfo.packType);
        // With five bundles, 3 open steps give index 2 and 9 give index 4. With none open or no
        // bundles it is 0.
        _lastUnlockedTier = Math.Max(0, Math.Min(unlockedCount, packageInfo.bundles.Length) - 1);
        SetupTabs(unlockedCount);
        // Needs the tabs and the deepest step from the lines above, since it marks the one and
        // reads the price of the other.
        SelectTab(_lastUnlockedTier);
        buyButton.onClick.Set(BuyPack);
    }

    public void SetupTabs(int unlockedCount)
    {
        // The list and the spawned tabs are emptied together, so that an index in one matches the
        // other.
        tabContent.DestroyChildren();
        tabButtons.Clear();
        foreach (var (index, bundle) in packageInfo.bundles.Index())
        {
            tabButtons.Add(tabButtonTemplate.Spawn<UIStepTabButton>(tabContent));
            tabButtons[^1].Setup(this, index, bundle.logName, index < unlockedCount);
        }
    }

    /// <summary>Shows a step's missions. The price stays that of the deepest step that is open.</summary>
    public void SelectTab(int tabIndex)
    {
        // Also turns away the call from Setup for a package without bundles, where reading index 0
        // would fail.
        if (tabIndex < 0 || tabIndex >= packageInfo.bundles.Length)
            return;

        _currentTier = tabIndex;
        foreach (var (index, tab) in tabButtons.Index())
            tab.SetSelected(index == tabIndex);

        rewardDisplay?.Setup(packageInfo.bundles[tabIndex].rewards);
        StorePrice.Show(priceText, packageInfo.bundles[_lastUnlockedTier].id);
        RefreshMissions();
    }

    public void RefreshMissions()
    {
        missionContent.DestroyChildren();
        var progress = Missions.GetPackData(packageInfo.packType)?.GetTierData(_currentTier);
        // A step beyond the configured tiers yields no rows instead of failing.
        foreach (var config in Missions.GetPackConfig(packageInfo.packType).tiers.ElementAtOrDefault(_currentTier)?.missions ?? [])
        {
            // A mission without stored progress is left out.
            if (progress?.GetMissionData(config.id) is { } mission)
                missionItemTemplate.Spawn<UIStepMissionItem>(missionContent).Setup(mission, config, OnGoToPressed);
        }

        // Counts spawned rows, not configured missions, so a step whose missions were all left out
        // shows this too.
        noMissions?.SetActive(missionContent.Children.Count == 0);
    }

    public void OnGoToPressed(OfferMissionConfig missionConfig)
    {
        if (!isShowing)
            return;

        Hide();
        if (missionConfig.type == EOfferMissionType.WinLevel)
            MenuRoutes.Play();
    }

    public void BuyPack()
    {
        // An empty package passes Setup, so the index below has to be guarded here.
        if (!isShowing || packageInfo.bundles.Length == 0)
            return;

        TapSound.Play();
        Showing.Buy(packageInfo, packageInfo.bundles[_lastUnlockedTier], _currentTier, "StepByStep");
    }
}

/// <summary>One mission of a <see cref="UIStepByStep"/>, with the button that leads to it.</summary>
public sealed class UIStepMissionItem : MissionRow
{
    public Button? goToButton;
    public SceneObject? clearedObject;

    public void Setup(OfferMissionData missionData, OfferMissionConfig missionConfig, Action<OfferMissionConfig> onGoTo)
    {
        ShowProgress(missionData, missionConfig, clearedObject);
        // A cleared mission has nowhere left to lead, so its button goes.
        goToButton?.Object.SetActive(!IsCleared);
        goToButton?.onClick.Set(() => onGoTo(missionConfig));
    }
}

namespace Nookery.Game;

// The strip at the edge of the screen, plain or native.
public partial class AdsHelper
{
    /// <summary>In the banner order, the low-floor adapter's id stands for AdMob's native banner.</summary>
    const int NativeBannerEntry = 10;

    const int NativeBannerType = 20;

    /// <summary>The place of the strip that the game keeps up.</summary>
    const string StripPlace = "bn_menu";

    readonly StepShow bannerOrder = new();
    readonly NetworkTurns bannerTurns = new();
    IEnumerator<int>? bannerWalk;

    int bnWidth, bnNmFlagCl;
    float bnDxCenter;
    bool isWaitShowBanner, isCallReloadBanner, isLoadBannerok;

    /// <summary>The last round of the networks has brought no banner, so the next gets its room only with one.</summary>
    bool isBannerMissing;

    /// <summary>1 after a load, -1 after a failure, 0 with nothing outstanding.</summary>
    int statusLoadBanner;

    long tbnLoadFail;

    /// <summary>The seconds since a waiting banner last looked at its thresholds; negative while none waits.</summary>
    float bnIsWaitSessionAndStart = -1;

    /// <summary>Raised with a network's id and the place of its banner on the screen.</summary>
    public static event Action<int, Rect>? CBGetHighBanner;

    /// <summary>Raised when <see cref="IsStripOn"/> may have changed.</summary>
    public static event Action? StripSwitched;

    public static event Action? BannerRoomChanged;

    /// <summary>The strip is switched on for this player.</summary>
    public bool IsStripOn => !isRemoveAds() && !isDisableAds(0) && getCfAdsPlacement(StripPlace, -1) is not { flagShow: < 1 };

    /// <summary>A strip is up or on its way, so the interface keeps clear of it.</summary>
    public bool NeedsBannerRoom
    {
        get;
        private set
        {
            if (field == value)
                return;

            field = value;
            BannerRoomChanged?.Invoke();
        }
    }

    /// <summary>A banner is wanted on the screen.</summary>
    public bool isShowBanner { get; private set; }

    public string memPlacementBn { get; private set; } = "";
    public AD_BANNER_POS bnPos { get; private set; }
    public App_Open_ad_Orien bnOrien { get; private set; }
    public int bnMaxH { get; private set; } = -2;

    /// <summary>The network that was last asked to show one; 20 for the native banner.</summary>
    public int bnCurrShow { get; private set; } = -1;

    public IReadOnlyList<int> listStepShowBNCircle => bannerOrder.stepShowCircle;
    public IReadOnlyList<int> listStepShowBNRe => bannerOrder.stepShowRe;

    static bool IsLowEnd => AutoPerformanceOptimizer.Current?.devicesIsLowEnd == true;

    bool IsEarlyForBanners => Session < currConfig.bnSessionShow || SecondsInGame < currConfig.bnTimeStartShow;

    /// <param name="flagCollapse">Above 0, a collapsible ad may come first; at 2 it has a close button.</param>
    /// <param name="dfFlagShow">The flag of a place that has no rule.</param>
    /// <param name="lvShow">The level to judge by; negative for the player's.</param>
    public void showBanner(string placement, AD_BANNER_POS location, App_Open_ad_Orien orien, int flagCollapse = 0, int width = 0,
        int maxH = 0, float dxCenter = 0, int dfFlagShow = 1, int lvShow = -1)
    {
        if (flagCollapse > 0 && useNativeCollapse == 0)
        {
            showBannerCollapse(placement, location, orien, width, maxH, dxCenter, dfFlagShow, lvShow);
            return;
        }

        if (IsOff(0) || !AdPlugins.IsConnected)
            return;

        placement = Renamed(placement, "cl_", "bn_");
        (memPlacementBn, isShowBanner, bnPos, bnOrien) = (placement, true, location, orien);
        (bnWidth, bnMaxH, bnNmFlagCl, bnDxCenter) = (width, maxH, flagCollapse, dxCenter);
        bnIsWaitSessionAndStart = IsEarlyForBanners ? 0 : -1;

        var level = LevelOr(lvShow);
        if (IsEarlyForBanners || !Allows(getCfAdsPlacement(placement, dfFlagShow), level)
            || SdkUtil.getAndroidBuildVersion() < Prefs.GetInt("android_build_ver_show_bn"))
            return;

        bnIsCl = false;
        if (bannerOrder.IsEmpty)
            initListBN();
        NeedsBannerRoom |= !isBannerMissing && !IsLowEnd;
        if (isWaitShowBanner = !isInitSuc)
            return;

        statusShowBannerAfterCloseNtCl = 0;
        var isCovered = flagCollapse > 0 && ShowCollapsibleNative(Renamed(placement, "bn_", "cl_"), dfFlagShow, level);
        if (IsLowEnd)
        {
            hideBanner();
        }
        else if (isCovered)
        {
            (isPreBannerWhenCloseNtCl, statusShowBannerAfterCloseNtCl) = (false, 1);
            loadBanner(placement, orien, true, width, dxCenter, dfFlagShow, lvShow);
        }
        else
        {
            isPreBannerWhenCloseNtCl = true;
            bannerWalk = bannerTurns.Take(bannerOrder).GetEnumerator();
            showBNCircle(placement, maxH);
        }
    }

    public void loadBanner(string placement, App_Open_ad_Orien orien, bool isCollapse, int width, float dxCenter = 0, int dfFlagShow = 1,
        int lvShow = -1)
    {
        if (IsEarlyForBanners || IsOff(0))
            return;

        if (isCollapse && useNativeCollapse == 0)
        {
            loadBannerCollapse(placement, orien, width, dxCenter, dfFlagShow, lvShow);
            return;
        }

        if (bannerOrder.IsEmpty)
            initListBN();
        bannerTurns.PlanLoad(bannerOrder, state =>
        {
            if (state == AD_State.AD_LOAD_FAIL)
                Report("ErrShowBanner");
        });
        bannerTurns.Load(Loader(Renamed(placement, "cl_", "bn_"), _ => AdFormat.Banner));
    }

    /// <param name="isOnlyBn">A collapsible native ad stays.</param>
    public void hideBanner(int type = 0, bool isOnlyBn = false)
    {
        isShowBanner = isWaitShowBanner = false;
        hideOtherBanner(-1);
        if (!isOnlyBn)
            hideNtCl();

        // A collapsible ad may have taken the strip's place.
        NeedsBannerRoom = bnIsCl || (isOnlyBn && statusShowBannerAfterCloseNtCl == 1);
    }

    public void destroyBanner()
    {
        hideBanner(isOnlyBn: true);
        foreach (var adapter in listAds.Values)
            adapter.destroyBanner();
        adsAdmobMy?.destroyBnNt();
    }

    /// <summary>One network's banner has gone up, so the others go down.</summary>
    public void hideOtherBanner(int typeAdsShow)
    {
        foreach (var adapter in listAds.Values.Where(adapter => adapter.adsType != typeAdsShow))
            adapter.hideBanner();
        if (typeAdsShow != NativeBannerType)
            adsAdmobMy?.hideBnNt();
    }

    public void onBannerLoadOk(int adsType)
    {
        (tbnLoadFail, statusLoadBanner, isLoadBannerok, isBannerMissing) = (Now, 1, true, false);
        NeedsBannerRoom |= isShowBanner;
    }

    public void onBannerLoadFail(int adsType)
    {
        if (statusLoadBanner != -1)
            (tbnLoadFail, statusLoadBanner) = (Now, -1);
    }

    public void onGetBanner(int adType, Rect r) => CBGetHighBanner?.Invoke(adType, r);

    /// <summary>From points of 1/160 inch to pixels.</summary>
    public static float getBannerSize(int bannersize) => bannersize * SdkUtil.ScreenDpi() / 160;

    static string Renamed(string placement, string from, string to) =>
        Prefixed(to, placement.StartsWith(from, StringComparison.Ordinal) ? placement[from.Length..] : placement);

    static int LevelOr(int lvShow) => lvShow < 0 ? GameRes.GetLevel() : lvShow;

    static bool Allows(AdCfPlacement? rule, int level) => rule is null || (rule.flagShow > 0 && level >= rule.lvStart);

    void ShowRememberedBanner(int flagCollapse) => showBanner(memPlacementBn, bnPos, bnOrien, flagCollapse, bnWidth, bnMaxH, bnDxCenter);

    void ShowWaitingBanners()
    {
        (var waitsPlain, var waitsCollapsible, isWaitShowBanner, isWaitShowCollapseBanner) =
            (isWaitShowBanner, isWaitShowCollapseBanner, false, false);
        if (waitsPlain)
            ShowRememberedBanner(bnNmFlagCl);
        if (waitsCollapsible)
            showBannerCollapse(memPlacementCl, bnCollapsePos, bnOrien, bnClWidth, bnMaxH, bnDxCenter);
    }

    // After each change of what is allowed. The game asks for the strip again when that is on.
    void SettleBanners()
    {
        if (!IsStripOn)
            hideBanner();
        if (isRemoveAds() || isDisableAds(0))
        {
            hideBannerCollapse();
            hideBannerRect();
        }

        if (isRemoveAds() || isDisableAds(3))
            hideRectNt();
        StripSwitched?.Invoke();
    }

    void showBNCircle(string placement, int maxH)
    {
        while (bannerWalk!.MoveNext())
        {
            var isNative = bannerWalk.Current == NativeBannerEntry;
            if ((isNative ? adsAdmobMy : listAds.GetValueOrDefault(bannerWalk.Current)) is not { } adapter)
                continue;

            if (!isCallReloadBanner)
                Run(reloadBanner());
            bnCurrShow = isNative ? NativeBannerType : bannerWalk.Current;
            adapter.Show(isNative ? AdFormat.BnNt : AdFormat.Banner, placement, AdShow.At((int)bnPos, bnWidth, maxH, bnDxCenter), Heard);
            return;
        }

        (isBannerMissing, NeedsBannerRoom) = (true, bnIsCl);
        Report("ErrShowBanner");

        void Heard(AD_State state)
        {
            if (state == AD_State.AD_LOAD_OK && bnIsCl)
                hideBanner();
            else if (state == AD_State.AD_LOAD_FAIL && isShowBanner)
                showBNCircle(placement, maxH);
        }
    }

    // Once any banner has loaded, the adapters keep theirs fresh by themselves.
    IEnumerator<Wait> reloadBanner()
    {
        const int seconds = 20;

        (isCallReloadBanner, tbnLoadFail) = (true, Now);
        while (!isRemoveAds() && !isLoadBannerok)
        {
            yield return Wait.Seconds(seconds);
            if (!AdPlugins.IsConnected || isLoadBannerok || statusLoadBanner != -1
                || !GameHelper.HasPassed(seconds * 1000, since: tbnLoadFail))
                continue;

            (statusLoadBanner, tbnLoadFail) = (0, Now);
            if (isShowBanner)
            {
                destroyBanner();
                ShowRememberedBanner(flagCollapse: 0);
            }
        }
    }

    void WatchBannerThresholds()
    {
        if (bnIsWaitSessionAndStart < 0 || (bnIsWaitSessionAndStart += Time.Delta) < 5)
            return;

        bnIsWaitSessionAndStart = IsEarlyForBanners ? 0 : -1;
        if (!IsEarlyForBanners)
            ShowRememberedBanner(bnNmFlagCl);
    }
}

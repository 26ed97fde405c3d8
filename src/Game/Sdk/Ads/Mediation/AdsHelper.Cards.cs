/*
 * Decides when collapsible banners and rectangles may show, passes the allowed ones to adsAdmobMy,
 * and switches off native slots that are not allowed. The collapsible banner and the plain one
 * compete for one place: showBannerCollapse falls back to showBanner, and bnIsCl decides which of
 * them gives way when an ad loads. Counts and times of showings are kept in the placement's rule,
 * where IsCollapseDue reads them at the next request.
 */
namespace Nookery.Game;

// The larger ads beside the game, all of them AdMob's: collapsible ones and rectangles. And the gate of the game's own native slots.
public partial class AdsHelper
{
    AD_BANNER_POS bnCollapsePos;
    int bnClWidth;
    int deltaloverCountCl = 100;
    bool isWaitShowCollapseBanner, isPreBannerWhenCloseNtCl;

    /// <summary>The collapsible banner holds the banner's place.</summary>
    bool bnIsCl;

    /// <summary>Raised with what becomes of a collapsible native ad.</summary>
    public static event Action<string, AD_State>? CB4BnCl;

    public string memPlacementCl { get; private set; } = "";
    public string memPlacementRect { get; private set; } = "";

    public bool isBannerClExpand { get; set; }

    /// <summary>The collapsible native ads on the screen.</summary>
    public int ntclCountShowing { get; set; }

    /// <summary>At 1, the banner comes back when the last of those has closed.</summary>
    public int statusShowBannerAfterCloseNtCl { get; set; }

    /// <summary>At 0, a collapsible ad is the collapsible banner and not the native one.</summary>
    public int useNativeCollapse => Prefs.GetInt("cf_use_native_cl", 1);

    public int isNtclCloseWhenClick => Prefs.GetInt("cf_ntcl_clos_w_click");

    /// <summary>
    /// Tests one bit: a flag value of 6 allows collapsibles, 3 does not.
    /// </summary>
    bool AllowsCollapsibles => (currConfig.fullFlagFor2vscl & 4) != 0;

    /// <summary>False when no collapsible banner is due; a plain one is then asked for, unless banners are off.</summary>
    public bool showBannerCollapse(string placement, AD_BANNER_POS location, App_Open_ad_Orien orien, int width, int maxH,
        float dxCenter = 0, int dfFlagShow = 1, int lvShow = -1)
    {
        if (IsOff(0))
            return false;

        // Stored before any check can refuse, because ShowWaitingBanners and ShowRememberedBanner
        // repeat the request from these fields. "bn_menu" becomes "cl_menu" here, and showBanner
        // turns it back.
        memPlacementCl = memPlacementBn = placement = Renamed(placement, "bn_", "cl_");
        (bnCollapsePos, bnOrien, bnClWidth, bnMaxH) = (location, orien, width, maxH);

        // A missing rule, a flag of 0 or barred collapsibles all end as null, which also takes
        // down a collapsible banner already up. A rule that is merely not due yet leaves it alone.
        var rule = getCfAdsPlacement(placement, dfFlagShow) is { flagShow: not 0 } given && AllowsCollapsibles ? given : null;
        if (rule is null)
            hideBannerCollapse();
        if (rule is null || !IsCollapseDue(rule, LevelOr(lvShow)) || adsAdmobMy is null)
        {
            // The 0 for flagCollapse keeps showBanner from sending the request straight back here.
            showBanner(placement, location, orien, 0, width, maxH, dxCenter);
            return false;
        }

        // Before initialization the request is only noted, and no showing is counted. True here
        // means accepted, not visible.
        if (isWaitShowCollapseBanner = !isInitSuc)
            return true;

        var mayFallBack = bnIsCl = true;
        var isUp = adsAdmobMy.showCollapseBanner(placement, (int)location, width, maxH, dxCenter, Heard);
        (deltaloverCountCl, rule.timeShow, rule.countshow) = (0, Now / 1000, rule.countshow + 1);
        if (isUp)
            hideBanner();
        else
            FillIn();
        return true;

        void FillIn()
        {
            showBanner(placement, location, orien, 0, width, maxH, dxCenter);
            // showBanner clears bnIsCl on its way. Without setting it again, Heard would take a
            // late collapsible load for an unwanted one and hide it.
            bnIsCl = true;
        }

        void Heard(AD_State state)
        {
            if (state == AD_State.AD_LOAD_OK && bnIsCl)
            {
                hideBanner();
            }
            else if (state == AD_State.AD_LOAD_OK)
            {
                hideBannerCollapse();
            }
            else if (state == AD_State.AD_LOAD_FAIL && mayFallBack)
            {
                // Cleared first, so repeated failures of one request ask for the plain banner only
                // once.
                mayFallBack = false;
                FillIn();
            }
        }
    }

    public void loadBannerCollapse(string placement, App_Open_ad_Orien orien, int width, float dxCenter = 0, int dfFlagShow = 1,
        int lvShow = -1)
    {
        placement = Prefixed("cl_", placement);
        // The showing count blocks a load only if it belongs to the level being judged; a count
        // left from another level is ignored.
        if (!IsOff(0) && AdPlugins.IsConnected && getCfAdsPlacement(placement, dfFlagShow) is { typeAd: 0 } rule && isInitSuc
            && Allows(rule, GameRes.GetLevel()) && (LevelOr(lvShow) != rule.lv4countShow || rule.countshow <= rule.maxShow))
            adsAdmobMy?.loadCollapseBanner(placement, null);
    }

    public void hideBannerCollapse(bool isDestroy = false)
    {
        if (isDestroy)
            adsAdmobMy?.destroyCollapseBanner();
        else
            adsAdmobMy?.hideCollapseBanner();

        // Room stays reserved only while a plain banner is still wanted.
        if (bnIsCl)
            (bnIsCl, NeedsBannerRoom) = (false, isShowBanner);
    }

    public void hideNtCl() => adsAdmobMy?.hideNtCl();

    public void onBnClCb(string placement, AD_State sate) => CB4BnCl?.Invoke(placement, sate);

    /// <summary>Gives the turn back to the network whose banner the collapsible native ad has covered.</summary>
    public void prebannerwhenCloseNtCl()
    {
        // Steps back one turn, wrapping round: with three entries, position 0 becomes 2. Adding
        // count avoids a negative remainder, and the pattern rules out dividing by zero.
        if (isPreBannerWhenCloseNtCl && listStepShowBNCircle.Count is > 0 and var count)
            bannerTurns.Position = (bannerTurns.Position + count - 1) % count;
        isPreBannerWhenCloseNtCl = false;
    }

    public void loadNativeCl4NextShow(string placement)
    {
        if (AdPlugins.IsConnected)
            adsAdmobMy?.loadNtCl(Renamed(placement, "bn_", "cl_"), null);
    }

    public void showBannerRect(string placement, AD_BANNER_POS location, float width, int maxH, float dxCenter, float dyVertical,
        int dfFlagShow = 1)
    {
        if (OpenPlace("rect_", placement, kind: 0, dfFlagShow) is { } name)
            adsAdmobMy?.showRectBanner(memPlacementRect = name, (int)location, width, maxH, dxCenter, dyVertical, _ => { });
    }

    public void hideBannerRect() => adsAdmobMy?.hideRectBanner();

    public void loadRectNt(string placement)
    {
        if (OpenPlace("rectnt_", placement, kind: 3, 1) is { } name)
            adsAdmobMy?.loadRectNt(name, null);
    }

    public void showRectNt(string placement, int pos, int orien, float width, float height, float dx, float dy)
    {
        if (OpenPlace("rectnt_", placement, kind: 3, 1) is { } name)
            adsAdmobMy?.showRectNt(name, pos, orien, width, height, dx, dy, null);
    }

    public void hideRectNt() => adsAdmobMy?.hideRectNt();

    /// <summary>Hides a slot that may not show. No network is asked: the slots fill themselves with the makers' other games.</summary>
    public void showNative(string placement, Component obAds, bool isRefresh, bool stillShowWhenRmAd, AdCallBack? cb, int dfShow = 1)
    {
        if ((isRemoveAds() && !stillShowWhenRmAd) || !AllowsNative(placement, dfShow))
            obAds.Object.SetActive(false);
    }

    /// <summary>
    /// A place without any rule is allowed, since null differs from 0. OpenPlace refuses in that
    /// case.
    /// </summary>
    public bool AllowsNative(string placement, int dfShow) =>
        !IsDisabled && getCfAdsPlacement(Prefixed("nt_", placement), dfShow)?.flagShow != 0;

    /// <summary>Since no network serves those slots, there is nothing to load or to free.</summary>
    public void loadNative(string placement, bool stillShowWhenRmAd = false) { }

    /// <inheritdoc cref="loadNative"/>
    public void loadNative4NextShow(string placement, bool stillShowWhenRmAd) { }

    /// <inheritdoc cref="loadNative"/>
    public void freeNative(Component ad) { }

    string? OpenPlace(string prefix, string placement, int kind, int dfFlagShow) =>
        Prefixed(prefix, placement) is var name && !IsOff(kind) && getCfAdsPlacement(name, dfFlagShow) is { flagShow: not 0 } ? name : null;

    bool IsCollapseDue(AdCfPlacement rule, int level)
    {
        if (level < rule.lvStart)
            return false;

        // A new level starts a new count. With maxShow 2, counts 0, 1 and 2 pass, so a level gets
        // three showings.
        if (level != rule.lv4countShow)
            (rule.lv4countShow, rule.countshow) = (level, 0);
        else if (rule.countshow > rule.maxShow)
            return false;

        // The counter, shared by all placements, moves only once delTime has passed. A showing
        // resets it to 0, so with deltal4Show 3 the third such request is due. Its start at 100
        // lets the first one through for any ordinary interval. endLevel is exclusive, and a level
        // outside every range needs 1.
        return GameHelper.HasPassed(rule.delTime * 1000L, since: rule.timeShow * 1000) && (rule.apply_interval != 1 || ++deltaloverCountCl
            >= (currConfig.clListIntervalShow.Find(each => each.startlevel <= level && level < each.endLevel)?.deltal4Show ?? 1));
    }

    bool ShowCollapsibleNative(string placement, int dfFlagShow, int level)
    {
        var rule = getCfAdsPlacement(placement, dfFlagShow);
        // The extra second makes up for timeShow losing its milliseconds: an ad shown at 10,900 ms
        // is stored as 10 s, and a 30 s pause would otherwise end 900 ms early. Unlike the
        // collapsible banner, only a successful show is timed.
        var isUp = AllowsCollapsibles && Allows(rule, level)
            && (rule is null || GameHelper.HasPassed(rule.delTime * 1000L + 1000, since: rule.timeShow * 1000))
            && adsAdmobMy?.showNtCl(placement, (int)bnPos, bnWidth, bnDxCenter, bnNmFlagCl != 2, null) == true;
        if (isUp)
            rule?.timeShow = Now / 1000;
        return isUp;
    }
}

using static Nookery.Game.AdFormat;

namespace Nookery.Game;

// Loading interstitials ahead, and whether one is ready.
public partial class AdsHelper
{
    /// <summary>Loading begins so long, and one level, before an ad may show.</summary>
    const int LoadAheadSeconds = 30;

    /// <summary>The callback hears how the load ends, unless the networks have not started or there is no connection.</summary>
    /// <param name="typeImg">Above 0, only cheaper formats load: 1 the native ad, 2 the low-floor interstitial, 3 both.</param>
    public void loadFull4ThisTurn(string placement, bool isSplash, int level, int typeImg, bool ischecknumover = true,
        AdCallBack? cb = null)
    {
        placement = Prefixed("full_", placement);
        if (!isinitCall)
            return;

        fullTurns.Waiting = null;
        if (!IsOff(1) && !AdPlugins.IsConnected)
            return;

        var rules = currConfig;
        var isEarly = (ischecknumover && deltaloverCountFull + 1 < CallsBetweenFulls(level)) || Session < rules.fullSessionStart
            || level + 1 < rules.fullLevelStart || (int)SecondsInGame + LoadAheadSeconds < rules.fullTimeStart;
        if (IsOff(1) || (isEarly && !isSplash) || countFullShowOfDay <= 0)
        {
            cb?.Invoke(AD_State.AD_LOAD_FAIL);
            return;
        }

        if (rules.FullOrder.IsEmpty)
            initListFull();
        fullTurns.PlanLoad(FullOrderAt(level), cb);

        var loadsLowFloor = adsAdmobMyLower is not null && (isSplash || (typeImg > 0 && (typeImg & 2) != 0));
        if (typeImg > 0 && (typeImg & 1) != 0)
            LoadNativeFull();
        if (loadsLowFloor)
            adsAdmobMyLower!.loadFull(placement, null);
        if (typeImg > 0)
            return;

        // The ad that opens the game loads only the formats that its rule would show.
        var isOpening = placement == AdsBase.PLFullSplash;
        var walks = !isOpening || isNewlogFirtOpen % 20 is 1 or 2 or >= 8;
        if (walks && fullTurns.LoadIfDue(Loader(placement, code => FullFormat(code) is not Gift and var format ? format : Full)))
            checkLoadLogicFullRw(placement);

        var loadsSecond = !isSplash && level >= rules.full2LevelStart && rules.full2TypeShow is 1 or 3
            && (!isOpening || (walks && isNewlogFirtOpen < 20));
        if (loadsSecond)
            loadFull2(placement, level, null);
        if (!(loadsLowFloor || loadsSecond) || (isOpening && isNewlogFirtOpen is 24 or 4))
            LoadNativeFull();

        void LoadNativeFull() => adsAdmobMy?.Load(FullFormat(20), placement, null);
    }

    public void checkLoadLogicFullRw(string placement)
    {
        if (IsRewardedFullDue(LoadAheadSeconds))
            loadFullRwCircle(placement, currConfig.fullRwType);
    }

    /// <summary>The types from 2 on name both rewarded formats, and load the other when the first fails.</summary>
    public void loadFullRwCircle(string placement, int typeAds) =>
        adsAdmobMy?.Load(typeAds is 0 or 2 ? FullRwInter : FullRwRw, placement, state =>
        {
            if (state == AD_State.AD_LOAD_FAIL && typeAds is 2 or 3 or 4)
                loadFullRwCircle(placement, typeAds == 2 ? 1 : 0);
        });

    /// <summary>The callback hears only of a refusal.</summary>
    public void loadFullRw4ThisTurn(string placement, int level, AdCallBack? cb = null)
    {
        if (!isinitCall)
            return;

        if (IsOff(1) || Session < currConfig.fullSessionStart || level < currConfig.fullLevelStart || countFullShowOfDay <= 0)
            cb?.Invoke(AD_State.AD_LOAD_FAIL);
        else
            loadFullRwCircle(Prefixed("full_", placement), currConfig.fullRwType);
    }

    /// <param name="isAll">The retries count too.</param>
    public bool isFull4Show(string placement, bool isOpenAds, bool isAll) =>
        Candidates(currConfig.FullOrder, isAll).Any(code => HasFull(code, placement));

    /// <param name="incluseImg">The low-floor interstitial counts too.</param>
    public bool hasFullLoaded(string placement, bool incluseImg) =>
        currConfig.FullOrder.All.Any(code => (incluseImg || code != 10) && HasFull(code, placement));

    /// <summary>Whether a request would show an ad, without making it.</summary>
    public bool checkFullWillShow(string placement, bool isSplash, int level, bool isShowOnPlaying, bool ischecknumover,
        bool isIncreaseDeltaCall = false)
    {
        if (IsOff(1) || (isShowOnPlaying && currConfig.fullShowPlaying != 1) || IsScreenTaken())
            return false;

        if (ischecknumover && !isSplash && deltaloverCountFull + 1 < CallsBetweenFulls(level))
        {
            deltaloverCountFull += Bit(isIncreaseDeltaCall);
            return false;
        }

        return checkShowFull(Prefixed("full_", placement), isSplash, level, true) is MayShow or MayShowImage
            && isFull4Show(placement, false, true);
    }

    /// <summary>1 while the level is too low for interstitials, 2 while the time in the game is, else 0.</summary>
    public int checkTimeStartVsLvStart(int level, int dtAdditon) =>
        level < currConfig.fullLevelStart ? 1 : SecondsInGame < currConfig.fullTimeStart ? 2 : 0;

    static IEnumerable<int> Candidates(StepShow order, bool isAll) =>
        isAll || order.stepShowCircle.Count == 0 ? order.All : order.stepShowCircle;

    bool HasFull(int code, string placement) =>
        IsLoaded(code, FullFormat(code) is var format && AdFormatInfo.Of(format).IsRewarded ? Full : format, Prefixed("full_", placement));
}

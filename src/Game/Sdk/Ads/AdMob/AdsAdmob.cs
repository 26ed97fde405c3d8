/*
 * Fills the placement tables for AdMob from the remote configuration and the built-in ids. InitAds
 * does the banners first, then interstitials and gifts, and last sets the network name for those
 * two formats; Build does the same two steps for each table.
 */
using static Nookery.Game.AdIdsConfig;

namespace Nookery.Game;

/// <summary>An AdMob adapter without a plugin: it knows its placements and fails every load. It is the banner of last resort.</summary>
public sealed class AdsAdmob() : AdsBase(AdNetwork.AdMob)
{
    public override string getname() => "adsmob";

    public override void InitAds()
    {
        var rules = advhelper.currConfig;
        initBanner(rules);
        Build(dicPLFull, "ads admob init stepFloorECPMFull", rules.adCfPlacementFull, AdmobPlFullAll);
        Build(dicPLGift, "ads admob init adCfPlacementGift", rules.adCfPlacementGift, AdmobPlGift);
        SetNetName("admob", AdFormat.Full, AdFormat.Gift);
    }

    static void Build(AdPlacements placements, string line, string configured, string builtIn)
    {
        Log.Info($"{line}={configured}");
        // The configured ids go in first, as a replacement, and the built-in ones after them
        // without replacing. Of the built-in list only the first '#' entry that contains
        // "_default" is used; if none does, Add receives null.
        placements.Add(configured, isReplaceIds: true);
        placements.Add(builtIn.Split('#').FirstOrDefault(entry => entry.Contains("_default")), isReplaceIds: false);
    }

    void initBanner(ObjectAdsCf rules)
    {
        // When another network's type is set, plain and collapsible banners get their single
        // default id and the rectangle table is left alone.
        if (adsType != (int)AdNetwork.AdMob)
        {
            dicPLBanner.SetDefault(bannerId);
            dicPLCl.SetDefault(bannerCollapseId);
            return;
        }

        BuildBanner(dicPLBanner, "bn adCfPlacementBanner", rules.adCfPlacementBanner, AdmobPlBanner);
        BuildBanner(dicPLCl, "cl adCfPlacementCollapse", rules.adCfPlacementCollapse, AdmobPlCl);
        BuildBanner(dicPLRect, "rect adCfPlacementRect", rules.adCfPlacementRect, AdmobPlRect);

        // A banner format with nothing configured does not get the built-in default either, unlike
        // the interstitials and gifts above.
        void BuildBanner(AdPlacements placements, string line, string configured, string builtIn) =>
            Build(placements, $"tesskit: ads admob{adsType} {line}", configured, configured == "" ? "" : builtIn);
    }
}

namespace Nookery.Game;

/// <summary>An AdMob adapter without a plugin: it knows its placements and fails every load. It is the banner of last resort.</summary>
public sealed class AdsAdmob() : AdsBase(AdNetwork.AdMob)
{
    public override string getname() => "adsmob";

    public override void InitAds()
    {
        foreach (var rule in AdMobRules.All)
        {
            var configured = rule.Configured?.Invoke(advhelper.currConfig);
            var isBanner = rule.Format is AdFormat.Banner or AdFormat.CollapseBanner or AdFormat.RectBanner;
            if (rule.Format is not (AdFormat.Full or AdFormat.Gift) && (!isBanner || string.IsNullOrEmpty(configured)))
                continue;

            Placements(rule.Format).Add(configured, isReplaceIds: true);
            Placements(rule.Format).Add(rule.BuiltIn.Split('#').First(entry => entry.Contains("_default")), isReplaceIds: false);
        }

        SetNetName("admob", AdFormat.Full, AdFormat.Gift);
    }
}

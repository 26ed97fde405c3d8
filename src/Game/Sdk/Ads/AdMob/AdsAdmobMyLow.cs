namespace Nookery.Game;

/// <summary>AdMob's interstitials of the lowest price floor, from a plugin and a waterfall of their own.</summary>
public sealed class AdsAdmobMyLow() : AdMobAdapter(AdNetwork.AdMobLow, AdMobRules.LowFloor)
{
    public override string getname() => "adsmobMyLow";

    public void initIdLow(string? ids) => Lanes[AdFormat.Full].Build(ids);

    protected override void initData()
    {
        initIdLow(Prefs.GetString("mem_ad_placement_low"));
        SetNetName(Mediation, AdFormat.Full, AdFormat.Gift);
    }
}

using System.Text.Json;

namespace Nookery.Game;

/// <summary>The rule of one place in the game at which an ad may show, and what has been counted there.</summary>
public sealed record AdCfPlacement
{
    /// <summary>Below 1 the place shows no ad. Above 1, less one, it names the cheaper formats that stand in for an interstitial.</summary>
    public int flagShow = 2;

    public int lvStart = -1;

    /// <summary>The collapsible banners of one level, not counting the first.</summary>
    public int maxShow = 100;

    /// <summary>The seconds between two collapsible banners; above 10, also between two interstitials.</summary>
    public int delTime = 5;

    public int numOver = 1;

    /// <summary>At 1, collapsible banners obey the intervals by level.</summary>
    public int apply_interval;

    /// <summary>At 0, the collapsible banner may be loaded ahead.</summary>
    public int typeAd;

    /// <summary>In Unix seconds.</summary>
    public long timeShow;

    public int lv4countShow = -1;
    public int countshow;

    /// <summary>Takes all the members that are given, or none if one of them is no number.</summary>
    public void Read(JsonElement rule)
    {
        (flagShow, lvStart, maxShow, delTime, numOver, apply_interval, typeAd) = (Or("flag", flagShow), Or("lv", lvStart),
            Or("num", maxShow), Or("del_time", delTime), Or("over", numOver), Or("apply_interval", apply_interval), Or("type_ad", typeAd));

        int Or(string name, int current) => rule.Member(name)?.AsInt() ?? current;
    }

    /// <summary>Takes over what has been counted under the place's former rule.</summary>
    public void GoOnCounting(AdCfPlacement former) =>
        (timeShow, lv4countShow, countshow) = (former.timeShow, former.lv4countShow, former.countshow);
}

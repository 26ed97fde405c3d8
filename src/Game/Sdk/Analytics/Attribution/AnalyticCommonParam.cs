/*
 * Keeps each stored counter in a pref of its own, read and written through Read and Write, with no
 * copy in memory.
 */
using System.Runtime.CompilerServices;

namespace Nookery.Game;

/// <summary>Counters for analytics, each of which lives in its pref.</summary>
public sealed class AnalyticCommonParam
{
    public static AnalyticCommonParam Instance { get; } = new();

    public int countShowAdsFull { get => Read(); set => Write(value); }
    public int countShowAdsGift { get => Read(); set => Write(value); }
    public int spendMoneyBuySkin { get => Read(); set => Write(value); }
    public int selectCurrentGun { get => Read(); set => Write(value); }
    public int spendMoneyBuyGun { get => Read(); set => Write(value); }
    public int totalEarnMoney { get => Read(); set => Write(value); }

    public int totalSpendMoney => spendMoneyBuyGun;

    /// <summary>
    /// The compiler passes the calling property's name, so countShowAdsFull lives in
    /// "analy_pr_countShowAdsFull". Renaming a property would leave its stored count behind.
    /// </summary>
    static int Read([CallerMemberName] string name = "") => Prefs.GetInt("analy_pr_" + name);

    static void Write(int value, [CallerMemberName] string name = "") => Prefs.SetInt("analy_pr_" + name, value);
}

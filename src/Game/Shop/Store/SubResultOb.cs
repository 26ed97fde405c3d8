/*
 * Holds the state and dates of one subscription and stores them in prefs under keys that begin
 * with skuId. A new record is inactive until loadData finds a complete set of dates or a caller
 * fills the fields. Whoever changes fields must call saveData; checkExpire does so itself when it
 * ends a subscription.
 */
using System.Globalization;

namespace Nookery.Game;

/// <summary>What is known of one subscription, kept in prefs. Its instants are Unix seconds.</summary>
public sealed class SubResultOb
{
    public const int Inactive = 0;
    public const int Fresh = 1;
    public const int Running = 2;

    public string skuId;
    public PkgObject objInapp;

    /// <summary><see cref="Fresh"/> until its first day has been announced.</summary>
    public int statusSub;

    /// <summary>The days announced so far.</summary>
    public int countRcv;

    public long dayDailyRcv;
    public long purchaseDate;
    public long purchaseExpire;

    public SubResultOb(string skuId, PkgObject objInapp)
    {
        (this.skuId, this.objInapp) = (skuId, objInapp);
        dayDailyRcv = purchaseDate = purchaseExpire = InappHelper.NowSeconds;
    }

    /// <summary>
    /// The end itself no longer belongs to the subscription: with purchaseExpire 1000 it is over at
    /// 1000 and still runs at 999.
    /// </summary>
    public bool IsOver => statusSub == Inactive || InappHelper.NowSeconds >= purchaseExpire;

    static PlayerPrefsBase Store => PlayerPrefsBase.Instance();

    /// <summary>A record without three readable dates stays inactive.</summary>
    public void loadData()
    {
        var dates = Store.getString(skuId + "_date", "");
        // The pattern wants exactly three parts, each a valid instant. Otherwise nothing is
        // assigned, so no half-read record arises.
        if (Array.ConvertAll(dates.Split(','), Instant) is not [{ } bought, { } ends, { } announced])
            return;

        (purchaseDate, purchaseExpire, dayDailyRcv) = (bought, ends, announced);
        (statusSub, countRcv) = (Store.getInt(skuId + "_status", 0), Store.getInt(skuId + "_countRcv", 0));
        Log.Info($"tesskit: IAP HandleSub loadData {skuId} s={statusSub}, c={countRcv}, d={dates}");
        // The subscription may have ended while the game was closed.
        checkExpire();
    }

    public void saveData()
    {
        // loadData reads the dates by position, so this order must match its pattern.
        var dates = FormattableString.Invariant($"{purchaseDate},{purchaseExpire},{dayDailyRcv}");
        Store.setInt(skuId + "_status", statusSub);
        Store.setInt(skuId + "_countRcv", countRcv);
        Store.setString(skuId + "_date", dates);
        ShopFiles.NoteChange();
        Log.Info($"tesskit: IAP HandleSub saveData {skuId} s={statusSub}, c={countRcv}, d={dates}");
    }

    public void checkExpire()
    {
        // An inactive record returns here, so the end is saved once and not at every check.
        if (statusSub == Inactive || !IsOver)
            return;

        statusSub = Inactive;
        saveData();
    }

    /// <summary>
    /// Negative, too large or non-numeric text gives null, which makes loadData reject the whole
    /// record.
    /// </summary>
    static long? Instant(string text) =>
        long.TryParse(text, CultureInfo.InvariantCulture, out var seconds) && seconds is >= 0 and < 200_000_000_000 ? seconds : null;
}

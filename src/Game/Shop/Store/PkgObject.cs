namespace Nookery.Game;

/// <summary>One product of the catalogue.</summary>
public sealed class PkgObject
{
    public const int Consumable = 0;
    public const int NonConsumable = 1;
    public const int Subscription = 2;

    /// <summary>The name that the game uses.</summary>
    public string id = "";

    /// <summary>The name that the store uses.</summary>
    public string sku = "";

    public int typeInapp;

    /// <summary>The days of a subscription, or of a consumable's daily rewards.</summary>
    public int periodSub;

    /// <summary>Shown while the store has not described the product.</summary>
    public string price = "";

    public string currency = "";
    public int vip;

    /// <summary>1 keeps the store's price text for the next run.</summary>
    public int memPrice;

    public InappRcvObject rcv = new();

    // The daily rewards of a consumable with a period; days are day numbers.
    public int countRcvDaily { get => Prefs.GetInt(Key("dayrcv")); set => Prefs.SetInt(Key("dayrcv"), value); }
    public int dayPurchased { get => Prefs.GetInt(Key("daypur")); set => Prefs.SetInt(Key("daypur"), value); }
    public int dayRcvFakeSub { get => Prefs.GetInt(Key("dayrcvpur")); set => Prefs.SetInt(Key("dayrcvpur"), value); }

    /// <summary>A non-consumable has been granted on this installation.</summary>
    public bool IsGranted { get => Prefs.GetInt(Key("memp")) != 0; set => Prefs.SetFlag(Key("memp"), value); }

    public static int DayNumber(long unixSeconds)
    {
        var date = SdkUtil.timeStamp2DateTime(unixSeconds);
        return SdkUtil.DayNumber(date);
    }

    string Key(string suffix) => $"iap_{id}_{suffix}";
}

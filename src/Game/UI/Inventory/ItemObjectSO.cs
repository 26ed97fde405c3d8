namespace Nookery.Game;

/// <summary>What an entry of the catalogue is paid with.</summary>
public enum PaymentType { GOLD, ADS, IAP, Limited }

/// <summary>The price of an entry of the catalogue.</summary>
public sealed class Payment
{
    public PaymentType type;
    public int price;
}

/// <summary>One thing that a player can own, known by its id within its type.</summary>
public class ItemObjectSO
{
    public int ID;
    public string itemName = "";
    public string decs = "";
    public string assetPath = "";
    public ItemType itemType;
    public Payment payment = new();
    public Sprite? icon;
}

/// <summary>A portrait for the player's profile.</summary>
public sealed class ItemAvatarObjectSO : ItemObjectSO;

/// <summary>A frame around the player's portrait.</summary>
public sealed class ItemAvatarFrameObjectSO : ItemObjectSO
{
    public bool isVIPFrame;
}

/// <summary>A resource in the catalogue.</summary>
public sealed class ItemResourceObjectSO : ItemObjectSO;

namespace Nookery.Game;

/// <summary>The price row of one product on a card.</summary>
public sealed class GroupPack
{
    public Text txtPrice;
    public Button buyButton;

    /// <summary>The usual price, shown during a sale.</summary>
    public Text? txtOldPrice;

    public Text? txtXValue, txtSaleValue;
    public SceneObject? objXValue, objSaleValue, objVip, objRemoveAds, objRemoveAdsFull;
}

/// <summary>One line of description on a card, and what is hidden without it.</summary>
public sealed class GroupDesPack
{
    public Text txtDes;
    public SceneObject? holdDes;
}

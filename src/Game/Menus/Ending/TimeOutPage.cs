namespace Nookery.Game;

/// <summary>One page of the time-out popup: a reason to go on, and the ways to buy time.</summary>
public class TimeOutPage : Component
{
    public Button buyCoinBtn;
    public Button buyFreeBtn;
    public Button closeBtn;
    public Text txtPrice;
    public Text txtBonus;
    public Text? starRemoveTxt;

    public void Offer(int price, int seconds, bool isFreeToo)
    {
        PriceTag.Write(txtPrice, price);
        txtBonus.SetKey("plus_seconds", seconds);
        OfferButtons.Arrange(buyCoinBtn, buyFreeBtn, isFreeToo);
    }
}

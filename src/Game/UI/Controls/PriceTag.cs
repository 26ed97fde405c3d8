namespace Nookery.Game;

/// <summary>Pales a button for as long as the player cannot pay the coins that it asks for.</summary>
public sealed class PriceTag : Component
{
    const float Pale = 0.85f;

    public Graphic[] paleWhenShort = [];

    PopupUI? popup;

    public int Price { get; private set; }

    protected override void OnStarted() => popup = Object.GetInParents<PopupUI>();

    protected override void OnLateFrame()
    {
        // A popup that is closing has just been paid.
        if (popup is { isShowing: false })
            return;

        foreach (var part in paleWhenShort)
            part.material.grey = DataManager.Gold < Price ? Pale : 0;
    }

    /// <summary>Writes a price on the label of a "ui/price-button".</summary>
    public static void Write(Text label, int price)
    {
        label.SetNumber(price);
        label.Object.GetInParents<PriceTag>()!.Price = price;
    }

    /// <summary>Keeps the button in colour although the coins have gone.</summary>
    public void MarkPaid() => Price = 0;
}

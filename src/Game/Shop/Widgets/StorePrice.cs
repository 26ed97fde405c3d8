namespace Nookery.Game;

/// <summary>Keeps the price on a label as the store names it, which may be long after the label was written.</summary>
public sealed class StorePrice : Component
{
    Text label;
    string product = "";
    string written = "";
    int seenRevision;

    // Where the price has made way for other words, such as "owned", they stay.
    protected override void OnFrame()
    {
        if (seenRevision != ShopFiles.Revision && label.text == written)
            Write();
        seenRevision = ShopFiles.Revision;
    }

    public static void Show(Text label, string product)
    {
        var price = label.Object.GetOrAdd<StorePrice>();
        (price.label, price.product, price.seenRevision) = (label, product, ShopFiles.Revision);
        price.Write();
    }

    void Write() => label.text = written = InappHelper.Instance.getPrice(product);
}

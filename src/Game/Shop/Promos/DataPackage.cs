namespace Nookery.Game;

/// <summary>How often one product has been bought.</summary>
public sealed class DataSku
{
    public string sku = "";
    public int total_purchase;
}

/// <summary>The saved counters of one promo pack. Its times are Unix milliseconds.</summary>
public sealed class DataPackage
{
    /// <summary>0 while it has not been activated.</summary>
    public long time_active;

    public long start_time_sale;
    public List<DataSku> data_sku = [];

    public static string FileOf(PackType type) => $"data_package_{(int)type}.pa";

    public int GetTotalPurchase() => data_sku.Sum(product => product.total_purchase);

    public int GetTotalPurchase(string sku) => data_sku.Find(product => product.sku == sku)?.total_purchase ?? 0;

    public void SetPurchase(string sku, int v, bool isAdd)
    {
        if (data_sku.Find(product => product.sku == sku) is { } known)
            known.total_purchase = isAdd ? known.total_purchase + v : v;
        else
            data_sku.Add(new() { sku = sku, total_purchase = v });
    }
}

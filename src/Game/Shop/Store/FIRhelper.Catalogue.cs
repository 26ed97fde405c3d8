namespace Nookery.Game;

// The download of a product catalogue that takes the built-in one's place from the next start on.
public sealed partial class FIRhelper
{
    const string CatalogueLinkKey = "mem_link_inapp";
    const string CatalogueDownloaded = "105";

    /// <summary>The stored link begins with three digits that tell its state.</summary>
    public static void getListSkuApp()
    {
        if (Prefs.GetString(CatalogueLinkKey) is { Length: > 9 } link && !link.StartsWith(CatalogueDownloaded, StringComparison.Ordinal))
            DownloadCatalogue(link[CatalogueDownloaded.Length..]).Forget();
    }

    static async Task DownloadCatalogue(string address)
    {
        if (await Web.Send(new(address)) is not { Error: null } answer)
            return;

        DataFolder.Replace(DataFolder.PathOf(InappHelper.CatalogueFile), System.Text.Encoding.UTF8.GetBytes(answer.Text));
        Prefs.SetString(CatalogueLinkKey, CatalogueDownloaded + address);
    }
}

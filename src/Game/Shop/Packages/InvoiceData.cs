namespace Nookery.Game;

/// <summary>One purchase and its price in dollars.</summary>
public sealed record InvoiceData(EPackName packType, long purchaseTime, float price);

/// <summary>The file of all invoices, oldest first.</summary>
public sealed class IAPInvoiceData
{
    public List<InvoiceData> listInvoice = [];
}

namespace Nookery.Game;

/// <summary>The outcome of a request to buy.</summary>
public sealed record PurchaseCallback(int status, string skuid)
{
    public const int Failure = 0;
    public const int Success = 1;

    public string transactionID { get; init; } = "";
    public bool isSandbox { get; init; }

    public bool Succeeded => status == Success;
}

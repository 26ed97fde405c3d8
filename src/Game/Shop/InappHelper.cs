namespace Nookery.Game;

/// <summary>The link to the store. It answers as it does while no store is connected.</summary>
public sealed class InappHelper : master.SingletonDDOLAutoCreate<InappHelper>
{
    public string CurrencyCode => "";

    public decimal getDecimalPrice(string packName) => 0;
}

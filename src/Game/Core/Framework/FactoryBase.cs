namespace Nookery.Game.master;

/// <summary>A table of ready-made objects, filled by the derived factory's constructor.</summary>
public abstract class FactoryBase<TKey, TValue> where TKey : notnull
{
    protected readonly Dictionary<TKey, TValue> dic = [];

    public TValue? GetObj(TKey key) => dic.GetValueOrDefault(key);
}

namespace Nookery.Game;

/// <summary>An addition to the pack manager, which finds and makes it by itself.</summary>
public interface IIAPComponent
{
    void Initialized(AbsIAPManager manager);
}

/// <summary>One of each <see cref="IIAPComponent"/>, by the name of its class.</summary>
public sealed class FactoryGetIAPComposition : master.FactoryBase<string, IIAPComponent>
{
    public FactoryGetIAPComposition(AbsIAPManager manager)
    {
        foreach (var type in master.MasterHelper.GetAllTypesThatImplement<IIAPComponent>().DistinctBy(type => type.Name))
            (dic[type.Name] = (IIAPComponent)Activator.CreateInstance(type)!).Initialized(manager);
    }
}

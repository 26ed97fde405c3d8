namespace Nookery.Game;

/// <summary>The rules of one promoted pack; so far only which pack it is.</summary>
public sealed class DB_PackConfig
{
    public PackType type;
}

/// <summary>The rules of all promoted packs.</summary>
public sealed class DB_PackConfigSO : Record
{
    public List<DB_PackConfig> data = [];
}

/// <summary>Where the shop looks up a pack's rules.</summary>
public interface IConfigIAPController
{
    DB_PackConfig? GetPackConfig(PackType packType);
}

/*
 * Keeps the built-in package definitions as records, to be listed or looked up by package type.
 */
namespace Nookery.Game;

/// <summary>The record of one built-in package.</summary>
public sealed class IAPPackageObjectSO : Record
{
    public IAPPackageInfo packageInfo = new();
}

/// <summary>The built-in packages.</summary>
public sealed class IAPPackageContainerSO : Record
{
    public IAPPackageObjectSO[] container = [];

    public IEnumerable<IAPPackageInfo> Packages => container.Select(record => record.packageInfo);

    /// <summary>
    /// The first match wins if two records share a type; null when none has it.
    /// </summary>
    public IAPPackageObjectSO? GetPackObject(EPackName name) => Array.Find(container, record => record.packageInfo.packType == name);
}

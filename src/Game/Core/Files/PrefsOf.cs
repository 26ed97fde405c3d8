using System.Reflection;
using System.Runtime.CompilerServices;

namespace Nookery.Game;

/// <summary>Names the pref behind a property, and what the property reads while that pref is absent.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class PrefAttribute(string key, object? otherwise = null) : Attribute
{
    public string Key => key;
    public object? Otherwise => otherwise;
}

/// <summary>
/// The accessors of a class's <see cref="PrefAttribute"/> properties, so that each says its key once. With <c>using static</c>:
/// <c>[Pref("curLevel", 1)] public static int curLevel { get => Int(); set => Store(value); }</c>
/// </summary>
public static class PrefsOf<TOwner>
{
    [Shared]
    static readonly Dictionary<string, PrefAttribute> prefs = typeof(TOwner)
        .GetProperties(BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
        .Where(property => property.IsDefined(typeof(PrefAttribute)))
        .ToDictionary(property => property.Name, property => property.GetCustomAttribute<PrefAttribute>()!);

    public static int Int([CallerMemberName] string name = "") => Prefs.GetInt(prefs[name].Key, prefs[name].Otherwise as int? ?? 0);

    public static long Long([CallerMemberName] string name = "") => Prefs.GetLong(prefs[name].Key);

    public static bool Flag([CallerMemberName] string name = "") => Prefs.GetFlag(prefs[name].Key, prefs[name].Otherwise is true);

    public static string Words([CallerMemberName] string name = "") =>
        Prefs.GetString(prefs[name].Key, prefs[name].Otherwise as string ?? "");

    public static void Store(int value, [CallerMemberName] string name = "") => Prefs.SetInt(prefs[name].Key, value);

    public static void Store(long value, [CallerMemberName] string name = "") => Prefs.SetLong(prefs[name].Key, value);

    public static void Store(bool value, [CallerMemberName] string name = "") => Prefs.SetFlag(prefs[name].Key, value);

    public static void Store(string value, [CallerMemberName] string name = "") => Prefs.SetString(prefs[name].Key, value);
}

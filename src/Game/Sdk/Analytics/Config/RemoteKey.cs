using System.Globalization;
using System.Text.Json;

namespace Nookery.Game;

/// <summary>Where the configuration comes from. Every value is a text; null asks for the game's built-in value.</summary>
public interface IRemoteConfig
{
    /// <summary>What is known without a connection, the last download included.</summary>
    IReadOnlyDictionary<string, string?> ReadLocal();

    /// <summary>What a server lays over that: nothing when there is no server or no answer.</summary>
    Task<IReadOnlyDictionary<string, string?>> Fetch();
}

/// <summary>One key of the configuration: how its text is stored, and how that is undone.</summary>
public sealed record RemoteKey(string Name, Action<string> Store, Action Forget, string? Echo = null)
{
    public static RemoteKey Text(string name, string? pref = null, string? echo = null) =>
        new(name, text => Prefs.SetString(pref ?? name, text), () => Prefs.Delete(pref ?? name), echo);

    /// <summary>A whole number of up to 64 bits, of which the low 32 are kept.</summary>
    public static RemoteKey Number(string name, string? pref = null, string? echo = null, Func<int, int>? through = null) =>
        new(name, text =>
        {
            var value = (int)long.Parse(text, CultureInfo.InvariantCulture);
            Prefs.SetInt(pref ?? name, through?.Invoke(value) ?? value);
        }, () => Prefs.Delete(pref ?? name), echo);

    /// <summary>A percentage that is kept as a factor from 0 to <paramref name="highest"/>.</summary>
    public static RemoteKey Percent(string name, float highest) => new(name, text =>
    {
        var percent = double.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);
        Prefs.SetFloat(name, double.IsNaN(percent) ? throw new FormatException() : Math.Clamp((float)(percent / 100), 0, highest));
    }, () => Prefs.Delete(name));

    public static RemoteKey SaveFile(string name, string file) =>
        new(name, text => SaveSystem.SaveFile(file, text), () => File.Delete(SaveSystem.GetSavePath(file)));

    /// <summary>A JSON record that <paramref name="read"/> takes apart. Forgetting it removes the prefs that it writes.</summary>
    public static RemoteKey Map(string name, Action<string, JsonElement> read, string[] prefs, Action? forget = null) => new(name,
        text => ConfigJson.Try(name, () => read(name, ConfigJson.Parse(text).AsRecord())),
        (() => Array.ForEach(prefs, Prefs.Delete)) + forget);

    /// <summary>The same key with something to do after each change.</summary>
    public RemoteKey Then(Action follow) => this with { Store = Store + (_ => follow()), Forget = Forget + follow };

    /// <summary>An absent or empty value changes nothing; one that cannot be stored is reported and holds up no other.</summary>
    public void Apply(IReadOnlyDictionary<string, string?> values)
    {
        if (!values.TryGetValue(Name, out var text) || text == "")
            return;

        try
        {
            if (text is null)
            {
                Forget();
                return;
            }

            Store(text);
            if (Echo is not null)
                DebugSystem.Log(Echo + text);
        }
        catch (Exception error) when (error is FormatException or OverflowException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"tesskit: fir the value of \"{Name}\" is ignored ({error.GetType().Name}).");
        }
    }
}

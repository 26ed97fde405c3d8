/*
 * Passes typed reads and writes through to Prefs, sending each key through getKey first, so that
 * setters, getters and HasKey agree on the name under which a value is stored.
 */
namespace Nookery.Game;

/// <summary>The SDK's door to the settings store. It adds no format of its own.</summary>
public sealed class PlayerPrefsBase
{
    static readonly PlayerPrefsBase _instance = new();

    public static PlayerPrefsBase Instance() => _instance;

    /// <summary>
    /// Returns the key as it is; any change here would cut the callers off from values already
    /// stored.
    /// </summary>
    public string getKey(string key) => key;

    public bool HasKey(string key) => Prefs.Has(getKey(key));

    public int getInt(string key, int valdef) => Prefs.GetInt(getKey(key), valdef);

    public void setInt(string key, int val) => Prefs.SetInt(getKey(key), val);

    public float getFloat(string key, float valdef) => Prefs.GetFloat(getKey(key), valdef);

    public void setFloat(string key, float val) => Prefs.SetFloat(getKey(key), val);

    public string getString(string key, string valdef) => Prefs.GetString(getKey(key), valdef);

    public void setString(string key, string val) => Prefs.SetString(getKey(key), val);
}

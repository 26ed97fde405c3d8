using System.Globalization;

namespace Nookery.Game;

/// <summary>The forms that the game lays over the settings store: a flag is the number 1, a 64-bit number is its text.</summary>
public static class PrefsExtensions
{
    extension(Prefs)
    {
        public static bool GetFlag(string key, bool otherwise = false) => Prefs.GetInt(key, otherwise ? 1 : 0) == 1;

        public static void SetFlag(string key, bool value) => Prefs.SetInt(key, value ? 1 : 0);

        public static long GetLong(string key, long otherwise = 0) =>
            long.TryParse(Prefs.GetString(key), CultureInfo.InvariantCulture, out var value) ? value : otherwise;

        public static void SetLong(string key, long value) => Prefs.SetString(key, value.ToString(CultureInfo.InvariantCulture));

        /// <summary>An id that is made once for each installation. It does not come from the dice, which a seed would repeat.</summary>
        public static string RandomId(string key)
        {
            if (Prefs.GetString(key) == "")
                Prefs.SetString(key, Guid.NewGuid().ToString());

            return Prefs.GetString(key);
        }
    }
}

using System.Text.Json;
using static Nookery.Game.PrefsOf<Nookery.Game.ServerCopy>;

namespace Nookery.Game;

/// <summary>What this device remembers of the server's copy, so that it can tell its own from one that another device wrote.</summary>
public sealed class ServerCopy
{
    // What time alone changes: hearts come back, days begin, and the star streak closes.
    static readonly RES_type[] timedItems = [RES_type.HEART, RES_type.HEART_UNLIMITED, RES_type.PAINT_ROLLER];
    static readonly string[] timedPrefs = [HeartManager.RefillKey, HeartManager.UnlimitedKey, DayChecker.FileName];

    /// <summary>The level of the copy that this device last pushed, took or found its own; -1 while there was none.</summary>
    [Pref("sync_server_level", -1)] public static int Level { get => Int(); private set => Store(value); }

    [Pref("sync_known_hash")] static string KnownHash { get => Words(); set => Store(value); }
    [Pref("sync_sent_hash")] static string SentHash { get => Words(); set => Store(value); }

    /// <summary>Whether the local record has grown out of this copy, so that overwriting it loses nothing.</summary>
    public static bool IsOwn(string text) => IsNoted(HashOf(text)) || IsNoted(Helper.HashUrl(text));

    /// <summary>Before a push, which may arrive although its answer never does.</summary>
    public static void NoteSending(string text)
    {
        SentHash = HashOf(text);
        Prefs.Flush();
    }

    /// <summary>The server holds this copy, and the local record is the same or has grown out of it.</summary>
    public static void NoteOwn(string text, int level) => (KnownHash, Level) = (HashOf(text), level);

    /// <summary>The local record no longer stems from anything that this device has sent or taken.</summary>
    public static void Forget() => KnownHash = SentHash = "";

    // An earlier version noted the text itself.
    static bool IsNoted(string hash) => hash == KnownHash || hash == SentHash;

    /// <summary>
    /// Of what the player has done, not of the text: a server may write its JSON anew, and a linked device that is merely open still
    /// pushes what time has changed.
    /// </summary>
    static string HashOf(string text)
    {
        try
        {
            if (Json.Read<PlayerData>(text) is { } record && Json.Read<Dictionary<string, string?>>(record.prefData) is { } prefs)
            {
                (record.timeSaveAt, record.timeWeeklyEnd, record.pointsWeekly) = (default, 0, 0);
                (record.dateStarStreak, record.datePauseStarStreak, record.countRollerOld) = (0, 0, 0);
                (record.idxRewardStarStreak, record.countStreak) = (0, 0);
                record.listItem.RemoveAll(item => item.itemType == ItemType.Resource && timedItems.Contains((RES_type)item.id));
                record.prefData = Json.Write(prefs.ExceptBy(timedPrefs, pref => pref.Key).ToDictionary());
                text = Json.Write(record);
            }
        }
        catch (JsonException)
        {
            // What cannot be read equals only itself.
        }

        return Helper.HashUrl(text);
    }
}

using static Nookery.Game.PrefsOf<Nookery.Game.ServerCopy>;

namespace Nookery.Game;

/// <summary>What this device remembers of the server's copy, so that it can tell its own from one that another device wrote.</summary>
public sealed class ServerCopy
{
    /// <summary>The level of the copy that this device last pushed, took or found its own; -1 while there was none.</summary>
    [Pref("sync_server_level", -1)] public static int Level { get => Int(); private set => Store(value); }

    [Pref("sync_known_hash")] static string KnownHash { get => Words(); set => Store(value); }
    [Pref("sync_sent_hash")] static string SentHash { get => Words(); set => Store(value); }

    /// <summary>Whether the local record has grown out of this text, so that overwriting it loses nothing.</summary>
    public static bool IsOwn(string text) => Helper.HashUrl(text) is var hash && (hash == KnownHash || hash == SentHash);

    /// <summary>Before a push, which may arrive although its answer never does.</summary>
    public static void NoteSending(string text)
    {
        SentHash = Helper.HashUrl(text);
        Prefs.Flush();
    }

    /// <summary>The server holds this text, and the local record is the same or has grown out of it.</summary>
    public static void NoteOwn(string text, int level) => (KnownHash, Level) = (Helper.HashUrl(text), level);

    /// <summary>The local record no longer stems from anything that this device has sent or taken.</summary>
    public static void Forget() => KnownHash = SentHash = "";
}

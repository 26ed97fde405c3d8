/*
 * Starts and ends whole hosts and checks what has to hold around a run: statics, saved Prefs,
 * background work, input, window fitting, links and downloaded bundles. The store tests share one
 * pattern. Start opens a host on the temporary folder, its end or Kill leaves prefs.db behind, the
 * test may then change that file, and the next Start shows what was kept. Hosts have to be closed
 * before a test touches the file and before Dispose deletes the folder.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Nookery.Engine.Tests;

public sealed class HostTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("nookery-test-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Statics_have_their_first_values_again_in_the_next_run()
    {
        // Statics are restored for the assemblies named here, and by the end of the host, since no
        // second host is started before the checks.
        using (new GameHost(new() { Assemblies = [typeof(HostTests).Assembly] }))
        {
            (Leaky.Count, Lone<Leaky>.Instance, Time.Scale) = (9, new(), 4);
            // Table is readonly, so a new value for the field would not be enough: the added 2 and
            // the key b have to vanish from its contents.
            Leaky.Table["a"].Add(2);
            Leaky.Table["b"] = [];
            Leaky.Rang += () => Assert.Fail("a handler outlived its host");
        }

        // The handler added above would fail the test here if it were still attached.
        Leaky.Ring();
        Assert.Equal((3, null, 1f), (Leaky.Count, Lone<Leaky>.Instance, Time.Scale));
        Assert.Equal([1], Assert.Single(Leaky.Table).Value);
    }

    [Fact]
    public void Prefs_of_finished_frames_survive_a_crash_each_with_its_kind()
    {
        var host = Start();
        Prefs.SetInt("coins", 40);
        Prefs.SetFloat("volume", 1);
        Prefs.SetInt("stamp", 1);
        Prefs.SetString("stamp", "638000000000000001");
        Prefs.SetInt("gone", 1);
        // The first step writes the values and the second the deletion. Kill then ends the host
        // without the writing that an orderly end does, so what is read later comes from those
        // frames.
        host.Step();
        Prefs.Delete("gone");
        host.Step();
        host.Kill();

        using (Start())
        {
            // The digits exceed what an int or a double can hold exactly, so they come back whole
            // only if they were stored as text.
            Assert.Equal((40, 1f, "638000000000000001"), (Prefs.GetInt("coins"), Prefs.GetFloat("volume"), Prefs.GetString("stamp")));
            // A key has one kind, that of its last write. Reading it as another kind gives the
            // fallback, as a missing key does.
            Assert.Equal((-1, -1, false), (Prefs.GetInt("stamp", -1), Prefs.GetInt("volume", -1), Prefs.Has("gone")));
        }
    }

    [Fact]
    public void A_store_that_cannot_be_opened_is_kept_aside()
    {
        var rubbish = new string('x', 5000);
        File.WriteAllText(Path.Combine(folder, "prefs.db"), rubbish);
        using (Start())
            Prefs.SetInt("coins", 5);

        using (Start())
            Assert.Equal(5, Prefs.GetInt("coins"));
        // The old file is moved, not emptied, so its content can still be looked at, while a fresh
        // store takes its place and lasts into the next run.
        Assert.Equal(rubbish, File.ReadAllText(Path.Combine(folder, "prefs.db.unreadable")));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_store_that_nobody_could_write_is_damaged_whatever_the_rights(bool isFolder)
    {
        var path = Path.Combine(folder, "prefs.db");
        if (isFolder)
        {
            Directory.CreateDirectory(path);
        }
        else
        {
            Start().Dispose();
            var bytes = File.ReadAllBytes(path);
            // Byte 18 of a SQLite file holds the write version of its format. SQLite opens a file
            // with a version too high for it as read-only, whatever the rights of the file are.
            bytes[18] ^= 0x40;
            File.WriteAllBytes(path, bytes);
        }

        Start().Dispose();
        // Path.Exists finds folders as well as files, and the first case moves a folder aside.
        Assert.True(Path.Exists(path + ".unreadable"));
    }

    [Fact]
    public void The_store_needs_no_memory_that_programs_share()
    {
        using var host = Start();
        Prefs.SetInt("coins", 5);
        host.Step();
        // SQLite normally keeps a third file, prefs.db-shm, beside a write-ahead log for memory
        // that processes share. It has to be missing while the store is open and written to.
        Assert.Equal(["prefs.db", "prefs.db-wal"], Directory.GetFiles(folder).Select(Path.GetFileName).Order());
    }

    [Theory]
    [InlineData("in use")]
    [InlineData("not to be written")]
    public void A_sound_store_that_cannot_be_used_now_ends_the_start_and_is_whole_at_the_next(string trouble)
    {
        using (Start())
            Prefs.SetInt("coins", 40);

        // Without pooling, the end of this block truly closes the file, so the later start meets
        // no lock.
        using (SqliteConnection other = new($"Data Source={Path.Combine(folder, "prefs.db")};Pooling=false"))
        {
            other.Open();
            using var command = other.CreateCommand();
            // The first case locks the store against others. The second returns it to a rollback
            // journal, and the folder made below takes the name which that journal needs, so
            // nothing can be written.
            command.CommandText = trouble == "in use" ? "PRAGMA locking_mode = EXCLUSIVE; BEGIN EXCLUSIVE" : "PRAGMA journal_mode = DELETE";
            command.ExecuteNonQuery();
            if (trouble != "in use")
                Directory.CreateDirectory(Path.Combine(folder, "prefs.db-journal"));

            Assert.Contains("Your progress is safe", Assert.Throws<IOException>(Start).Message);
        }

        if (trouble != "in use")
            Directory.Delete(Path.Combine(folder, "prefs.db-journal"));
        using (Start())
            Assert.Equal(40, Prefs.GetInt("coins"));
        // A store that is merely out of reach must not be treated as damaged and put aside.
        Assert.Empty(Directory.GetFiles(folder, "*.unreadable"));
    }

    [Fact]
    public void A_disk_with_hardly_any_room_ends_the_start()
    {
        // A first run creates the prefs table that the trigger is attached to.
        Start().Dispose();

        // A table that has used up its numbers fails as a full disk does.
        ChangeStore("""
            CREATE TABLE disk (number INTEGER PRIMARY KEY AUTOINCREMENT);
            INSERT INTO disk VALUES (9223372036854775807);
            CREATE TRIGGER full BEFORE INSERT ON prefs WHEN length(NEW.value) > 40000 BEGIN INSERT INTO disk VALUES (NULL); END;
            """);
        // The trigger lets values of up to 40000 characters pass and no entry is set here, so the
        // failure shows that the start itself tries to write a large value.
        Assert.Contains("the disk may be full", Assert.Throws<IOException>(Start).Message);
    }

    [Fact]
    public void A_store_on_a_drive_that_is_not_connected_is_there_again_with_the_drive()
    {
        var (drive, unplugged) = (Path.Combine(folder, "drive"), Path.Combine(folder, "unplugged"));
        Directory.CreateDirectory(drive);
        // The store is reached through a link. When the folder behind it is moved away, the link
        // leads nowhere, and the start has to fail instead of beginning an empty store.
        File.CreateSymbolicLink(Path.Combine(folder, "prefs.db"), Path.Combine(drive, "prefs.db"));
        using (Start())
            Prefs.SetInt("coins", 40);

        Directory.Move(drive, unplugged);
        Assert.Contains("Your progress is safe", Assert.Throws<IOException>(Start).Message);

        Directory.Move(unplugged, drive);
        using (Start())
            Assert.Equal(40, Prefs.GetInt("coins"));
    }

    [Fact]
    public void What_could_not_be_written_a_moment_ago_is_written_at_the_end()
    {
        Start().Dispose();
        // The trigger refuses the key big and nothing else, so one entry can make the writing of a
        // frame fail.
        ChangeStore("CREATE TRIGGER full BEFORE INSERT ON prefs WHEN NEW.key = 'big' BEGIN SELECT RAISE(ABORT, 'full'); END");

        using (var host = Start())
        {
            Prefs.SetInt("coins", 40);
            Prefs.SetInt("big", 1);
            host.Step();
            // With the refused entry gone, the end of the host can write, and the coins of the
            // failed frame must be among what it writes.
            Prefs.Delete("big");
        }

        using (Start())
            Assert.Equal(40, Prefs.GetInt("coins"));
    }

    [Fact]
    public void Only_a_changed_entry_is_dropped_and_its_loss_is_told_until_somebody_has_seen_to_it()
    {
        using (Start())
        {
            Prefs.SetString("name", "Rosalind");
            // Texts with a zero character, half a surrogate pair or Thai letters, and a negative
            // zero, are easily altered on the way to a store. The next start must not take them
            // for damaged.
            Prefs.SetString("odd", "a\0b \ud800 ไทย");
            Prefs.SetFloat("third", 1 / 3f);
            Prefs.SetFloat("nothing", -0f);
        }

        using (Start())
            Assert.False(Prefs.HasLostEntries);

        var path = Path.Combine(folder, "prefs.db");
        var bytes = File.ReadAllBytes(path);
        // Flipping the lowest bit turns R into S. The file is still a sound database, so the
        // change shows only when the entry is compared with its sum.
        bytes[bytes.AsSpan().IndexOf("Rosalind"u8)] ^= 1;
        File.WriteAllBytes(path, bytes);
        // The loss is found in a run that is killed, and the run after it must still tell of it.
        Start().Kill();

        using (Start())
        {
            Assert.Equal((true, false, 1 / 3f), (Prefs.HasLostEntries, Prefs.Has("name"), Prefs.GetFloat("third")));
            // Setting this to false is what ends the telling, as the next start confirms.
            Prefs.HasLostEntries = false;
        }

        using (Start())
            Assert.False(Prefs.HasLostEntries);
    }

    [Fact]
    public void A_store_from_before_the_sums_is_read_and_written()
    {
        // This table lacks a column for sums. Its entry must be accepted without one, not counted
        // as lost.
        ChangeStore("""
            CREATE TABLE prefs (key TEXT PRIMARY KEY NOT NULL, value NOT NULL) WITHOUT ROWID;
            INSERT INTO prefs VALUES ('coins', 40);
            """);

        using (Start())
            Prefs.SetInt("hints", 2);

        using (Start())
            Assert.Equal((40, 2, false), (Prefs.GetInt("coins"), Prefs.GetInt("hints"), Prefs.HasLostEntries));
    }

    [Fact]
    public void Awaited_work_resumes_on_the_main_thread_and_a_forgotten_error_is_logged()
    {
        using var host = Start();
        // The error logged below is part of the test, so the host is told to expect it.
        host.ExpectsErrors = true;
        async Task Work()
        {
            var wasMain = await Background.Run(() => MainThread.IsCurrent);
            throw new InvalidOperationException($"worked on main: {wasMain}, resumed on main: {MainThread.IsCurrent}");
        }

        Work().Forget();
        // The work is done on another thread, and its continuation needs a frame of the main
        // thread to run in.
        host.Run(2 * GameHost.FrameSeconds);
        Assert.Contains("worked on main: False, resumed on main: True", Assert.Single(Log.TakeErrors()));
    }

    [Fact]
    public void A_press_and_release_between_two_frames_are_still_a_tap_and_lost_focus_cancels()
    {
        using var host = Start();
        List<TouchPhase?> phases = [];
        void Step()
        {
            host.Step();
            phases.Add(Input.First?.Phase);
        }

        // Three changes arrive before the first frame. They are handed out one per frame, so that
        // a quick tap is not swallowed.
        Input.Feed(TouchPhase.Began, new(5));
        Input.Feed(TouchPhase.Ended, new(5));
        Input.Feed(TouchPhase.Began, new(9));
        Step();
        Step();
        Step();
        host.SetFocus(false);
        Step();
        Step();
        Assert.Equal([TouchPhase.Began, TouchPhase.Ended, TouchPhase.Began, TouchPhase.Cancelled, null], phases);
    }

    /// <summary>
    /// The screen keeps a width of 1080 and takes its height from the window: 1080 * 2000 / 900 =
    /// 2400. It stays within 1920 and 2400, so 400 by 2000 gives 2400 and not 5400. A wide window
    /// gets a centred column, 1080 * 1080 / 1920 = 607.5, rounded to 608, with (1920 - 608) / 2 =
    /// 656 to its left.
    /// </summary>
    [Theory]
    [InlineData(540, 960, 1920, 0, 540)]
    [InlineData(900, 2000, 2400, 0, 900)]
    [InlineData(1920, 1080, 1920, 656, 608)]
    [InlineData(400, 2000, 2400, 0, 400)]
    public void The_screen_stands_upright_in_any_window(int width, int height, int screenHeight, float left, float columnWidth)
    {
        using var host = Start();
        Screen.Fit(width, height);
        Assert.Equal((screenHeight, left, columnWidth), (Screen.Height, Screen.Viewport.X, Screen.Viewport.Width));
        // The centre of the window has to meet the centre of the screen, with two units of room
        // for rounding to whole pixels.
        Assert.True(Vector2.Distance(Screen.Size / 2, Screen.FromWindow(new Vector2(width, height) / 2)) < 2);
    }

    /// <summary>
    /// The scheme decides: a space in a web address is accepted, while files, bare paths and an
    /// empty text are refused.
    /// </summary>
    [Theory]
    [InlineData("https://example.org/a b", true)]
    [InlineData("mailto:help@example.org?subject=Hi", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("", false)]
    public void Only_web_and_mail_links_are_opened(string link, bool opens)
    {
        using var host = Start();
        Assert.Equal(opens, Device.Current.OpenLink(link));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_bundle_that_is_not_shipped_is_downloaded_and_used_only_when_its_hash_matches(bool isGenuine)
    {
        using var zipped = new MemoryStream();
        // The entry has to be closed before the archive, and the archive before its bytes are
        // taken, because closing it writes the directory of the zip.
        using (var zip = new ZipArchive(zipped, ZipArchiveMode.Create))
        using (var entry = zip.CreateEntry("attic/story.text").Open())
            entry.Write("a rainy day"u8);
        var bytes = zipped.ToArray();
        // The false case lists the hash of other bytes, so the download arrives complete but does
        // not match.
        var listed = new BundleInfo("attic", bytes.Length, BundleInfo.HashOf(isGenuine ? bytes : [1]), ["rooms"], ["attic/story.text"]);
        // The folder gets the catalogue without the bundle, which is why the full size counts as
        // still to be downloaded.
        File.WriteAllBytes(Path.Combine(folder, Catalogue.FileName), new Catalogue([listed]).Write());

        // Port 0 lets the system choose a free port, which is known only once the server has
        // started.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        _ = Task.Run(() => ServeOnce(server, bytes));
        using var host = new GameHost(new() { Content = new Bundles(folder) { RemoteAddress = new($"http://{server.LocalEndpoint}/") } });
        host.ExpectsErrors = !isGenuine;
        Assert.Equal(bytes.Length, Content.DownloadSize("rooms"));

        var handle = Content.LoadAsync<TextAsset>("attic/story");
        host.Step();
        Assert.True(handle.IsDone);
        Assert.Equal(isGenuine ? "a rainy day" : null, handle.Result?.Text);
        // A bundle that was refused is not kept, so its whole size is still to be fetched.
        Assert.Equal(isGenuine ? 0 : bytes.Length, Content.DownloadSize("rooms"));

        Content.ClearCache();
        Assert.Equal(bytes.Length, Content.DownloadSize("attic/story"));
    }

    [Fact]
    public void The_end_breaks_off_a_load_in_the_background_without_an_error()
    {
        var shelf = new SlowShelf();
        var host = new GameHost(new() { Content = shelf, DataFolder = folder, IsRealTime = true });
        Content.LoadAsync<Template>("attic");
        // The signal comes with the first box, so the host ends while the load is under way.
        shelf.IsBeingRead.Wait();
        host.Dispose();

        // This waits for a load that would still run.
        Assert.Throws<ContentException>(() => Content.Require<TextAsset>("nothing"));
        Assert.Empty(Log.TakeErrors());
    }

    /// <summary>
    /// Answers a single request. The request must be read up to the empty line that ends its
    /// headers, and Content-Length tells the client where the body stops.
    /// </summary>
    static void ServeOnce(TcpListener server, byte[] body)
    {
        using var client = server.AcceptTcpClient();
        using var request = new StreamReader(client.GetStream());
        while (request.ReadLine() is { Length: > 0 })
            continue;
        client.GetStream().Write([.. Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {body.Length}\r\n\r\n"),
            .. body]);
    }

    /// <summary>
    /// Successive hosts of a test get the same folder and so meet the same store.
    /// </summary>
    GameHost Start() => new(new() { DataFolder = folder });

    /// <summary>
    /// Runs SQL on the store from outside, creating the file if it is missing. Callers close their
    /// host first, and without pooling the file is released on return.
    /// </summary>
    void ChangeStore(string sql)
    {
        using SqliteConnection store = new($"Data Source={Path.Combine(folder, "prefs.db")};Pooling=false");
        store.Open();
        using var command = store.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    /// <summary>A template that uses ten others, each of which takes its time.</summary>
    sealed class SlowShelf : IContentSource
    {
        public ManualResetEventSlim IsBeingRead { get; } = new();

        public IEnumerable<string> Entries => [];

        public bool Has(string entry) => true;

        public byte[] Read(string entry)
        {
            // The outer template is answered at once and without the signal, so a waiting test
            // wakes only when the parts are being read.
            if (entry == "attic.template")
            {
                var boxes = Enumerable.Range(0, 10).Select(box => $"<use template='box{box}' />");
                return Encoding.UTF8.GetBytes($"<object>{string.Concat(boxes)}</object>");
            }

            IsBeingRead.Set();
            Thread.Sleep(20);
            return "<object />"u8.ToArray();
        }
    }

    /// <summary>
    /// A generic type has separate statics for each type argument, so Instance can be found only by
    /// way of Lone&lt;Leaky&gt;, the base of Leaky.
    /// </summary>
    abstract class Lone<T> where T : class
    {
        public static T? Instance { get; set; }
    }

    /// <summary>
    /// Holds statics of different sorts to be restored: a readonly collection that is changed in
    /// place, an event, a property with a first value and, through its base, one of a generic type.
    /// </summary>
    sealed class Leaky : Lone<Leaky>
    {
        public static readonly Dictionary<string, List<int>> Table = new() { ["a"] = [1] };

        public static event Action? Rang;

        public static int Count { get; set; } = 3;

        public static void Ring() => Rang?.Invoke();
    }
}

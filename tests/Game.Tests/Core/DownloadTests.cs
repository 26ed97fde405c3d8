/*
 * Tests how content that is not in the local folder is fetched, refused or given up. The
 * constructor copies the shipped files, adds an "attic" bundle to the catalogue alone, and starts
 * a loopback server that holds the bundle itself. Start then builds a host on that folder and
 * points the content and probe addresses at the server. Load asks for the attic and keeps the
 * handle in answer, Tap presses a button in one of the manager's panels, and bundlesServed tells
 * how often the bundle was really requested.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Nookery.Services;

namespace Nookery.Game.Tests;

/// <summary>The shipped content with one more bundle in its catalogue, which only a small web server has.</summary>
public sealed class DownloadTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("nookery-content-");
    readonly TcpListener server = new(IPAddress.Loopback, 0);
    readonly byte[] bundle = MakeBundle();
    GameHost host;
    ContentDownloadManager manager;
    /// <summary>
    /// Serve runs on a thread of the pool while the test sets this flag and reads the counter
    /// below, hence volatile on both.
    /// </summary>
    volatile bool isServerBroken;
    volatile int bundlesServed;
    /// <summary>
    /// Null means that the callback has not come yet, which differs from a handle that is not
    /// valid.
    /// </summary>
    ContentHandle<TextAsset>? answer;

    public DownloadTests()
    {
        foreach (var file in Directory.GetFiles(Bundles.ShippedFolder).Where(file => !Path.GetFileName(file).StartsWith('.')))
            File.Copy(file, Path.Combine(folder.FullName, Path.GetFileName(file)));

        var catalogue = Path.Combine(folder.FullName, Catalogue.FileName);
        // Size and hash are those of the real zip, so a fetched copy matches its entry. The zip is
        // not written to the folder, which forces a download.
        BundleInfo attic = new("attic", bundle.Length, BundleInfo.HashOf(bundle), ["far"], ["attic.text"]);
        File.WriteAllBytes(catalogue, new Catalogue([.. Catalogue.Read(File.ReadAllBytes(catalogue)).Bundles, attic]).Write());

        // Must come before Start: port 0 lets the system choose, and LocalEndpoint names the
        // chosen port only once the listener runs.
        server.Start();
        _ = Task.Run(Serve);
        Start(server, isRealTime: false);
    }

    /// <summary>
    /// The host goes first, as its content lies in the folder and its requests go to the server.
    /// Disposing the listener makes the pending accept throw, which ends Serve.
    /// </summary>
    public void Dispose()
    {
        host.Dispose();
        server.Dispose();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Mobile_data_is_used_only_with_consent_and_a_fetched_room_needs_no_connection()
    {
        Device.Current.Reachability = Reachability.Mobile;
        Load();
        Tap(manager.confirmDownloadUI, "cancel");
        // Cancelling still answers the caller, with an invalid handle, and no request for the
        // bundle has gone out.
        Assert.Equal((false, 0), (answer!.IsValid, bundlesServed));

        Load();
        Tap(manager.confirmDownloadUI, "download");
        Assert.Equal("dusty", answer.Result?.Text);
        Assert.False(manager.downloadingUI.Object.IsActive || manager.downloadHolder.IsActive);

        Device.Current.Reachability = Reachability.None;
        Load();
        // The count stays at 1 although this is the second successful load, so the room came from
        // the copy already fetched.
        Assert.Equal((true, 1), (answer.Succeeded, bundlesServed));
    }

    [Fact]
    public void Without_a_connection_the_caller_hears_when_the_player_has_read_why()
    {
        Device.Current.Reachability = Reachability.None;
        Load();
        // The load waits for the notice to be closed before it calls back, so two seconds later
        // there is still no answer.
        Assert.Null(answer);

        Tap(manager.noInternetUI, "ok");
        Assert.False(answer!.IsValid);
    }

    [Theory]
    [InlineData("disk", "Not enough storage space available for download. Required: 0.00 MB")]
    [InlineData("probe", "Failed to download content")]
    [InlineData("bundle", "Failed to download content")]
    public void A_failure_is_told_to_the_caller_and_the_player(string fault, string message)
    {
        // Ten bytes are fewer than even this tiny zip needs, though the message rounds the need to
        // 0.00 MB. The server is broken in this case too, so the lack of space is what gets
        // reported.
        Device.Current.FreeStorageBytes = fault == "disk" ? 10 : long.MaxValue;
        isServerBroken = true;
        if (fault == "bundle")
            BuildSettings.Set(Setting.ProbeAddress, "");
        Load();

        Assert.False(answer!.IsValid);
        Assert.StartsWith(message, manager.notificationUI.contentText.text);
        Tap(manager.notificationUI, "ok");
        Assert.False(manager.notificationUI.Object.IsActive);
    }

    [Theory]
    [InlineData(true, 5, "Your internet connection is weak")]
    [InlineData(false, 60, "Failed to download content")]
    public void A_silent_server_is_given_up_even_while_game_time_stands(bool probes, int seconds, string message)
    {
        // It takes connections and never answers; only a real-time host steps on without waiting for that.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        host.Dispose();
        Start(silent, isRealTime: true);
        if (!probes)
            BuildSettings.Set(Setting.ProbeAddress, "");
        // The limits have to run on real time, since scaled time now stands still.
        Time.Scale = 0;

        Load();
        // Load has already run 2 s, so this stops half a second short of the limit: 2 + 2.5 = 4.5
        // of 5, or 2 + 57.5 = 59.5 of 60. The next second leads half a second past it.
        host.Run(seconds - 2.5f);
        Assert.Null(answer);

        host.Run(1);
        Assert.False(answer!.IsValid);
        Assert.StartsWith(message, manager.notificationUI.contentText.text);
    }

    [Theory]
    [InlineData("", "far")]
    [InlineData("attic", "unknown")]
    [InlineData("cellar", "far")]
    public void A_reference_to_nothing_is_answered_too(string key, string label)
    {
        Load(key, label);

        // If the callback had not come, answer would be null and this line would throw.
        Assert.False(answer!.Succeeded);
    }

    /// <summary>
    /// The label asks for level 12, so 11 is the last level without a fetch. At 12 the kind of
    /// network decides.
    /// </summary>
    [Theory]
    [InlineData(11, Reachability.Other, 0)]
    [InlineData(12, Reachability.Mobile, 0)]
    [InlineData(12, Reachability.Other, 1)]
    public void Rooms_are_fetched_ahead_from_their_level_on_but_never_over_mobile_data(int level, Reachability network, int fetched)
    {
        manager.autoDownloadLabels = [new() { label = "far", levelRequire = 12 }];
        Device.Current.Reachability = network;
        DataManager.SetLevel(level);
        // Nothing calls LoadAsset here; the manager has to notice the level by itself while the
        // host runs.
        host.Run(2);

        Assert.Equal((fetched, false), (bundlesServed, manager.isDownloading));
    }

    static byte[] MakeBundle()
    {
        var bytes = new MemoryStream();
        using (var zip = new ZipArchive(bytes, ZipArchiveMode.Create))
        using (var entry = zip.CreateEntry("attic.text").Open())
            entry.Write("dusty"u8);
        // Must follow the using block, because the zip's directory is written when the archive is
        // disposed. ToArray still works on the stream that this closes.
        return bytes.ToArray();
    }

    void Start(TcpListener web, bool isRealTime)
    {
        host = new(new()
        {
            Assemblies = [typeof(DataManager).Assembly],
            Content = new Bundles(folder.FullName),
            Device = new(),
            IsRealTime = isRealTime,
        });
        host.ExpectsErrors = true;
        Web.Client = new HttpWeb();
        BuildSettings.Set(Setting.ContentAddress, $"http://{web.LocalEndpoint}/");
        BuildSettings.Set(Setting.ProbeAddress, $"http://{web.LocalEndpoint}/probe");
        manager = Content.Require<Template>("ui/downloads/panels").Spawn<ContentDownloadManager>();
        host.Step();
    }

    void Load(string key = "attic", string label = "far")
    {
        // Clears the previous handle, so that an old answer cannot pass for the new one.
        answer = null;
        manager.LoadAsset<TextAsset>(new() { key = key, label = label, isCloudContent = true }, handle => answer = handle);
        host.Run(2);
    }

    void Tap(Component panel, string button)
    {
        // Single fails when the panel has no button of that name or more than one.
        host.Tap(Canvas.ScreenPointOf(panel.Object.GetAllInChildren<Button>().Single(each => each.Name == button).Object));
        host.Run(2);
    }

    async Task Serve()
    {
        while (true)
        {
            // One connection is served at a time and closed after one answer, which the
            // Connection: close header announces.
            using var client = await server.AcceptTcpClientAsync();
            var reader = new StreamReader(client.GetStream());
            var wantsBundle = reader.ReadLine()!.Contains("attic.bundle");
            // Reads the headers up to the blank line that ends them before anything is answered.
            while (reader.ReadLine() is not (null or ""))
                continue;

            // Counted before the answer goes out, so failed requests count as well. This loop is
            // the counter's one writer, so the separate read and write lose nothing.
            bundlesServed += wantsBundle ? 1 : 0;
            var head = $"HTTP/1.1 {(isServerBroken ? 500 : 200)} X\r\nContent-Length: {bundle.Length}\r\nConnection: close\r\n\r\n";
            // The bundle's bytes go out as the body of probes and error answers too, which keeps
            // Content-Length true for each.
            client.GetStream().Write([.. Encoding.ASCII.GetBytes(head), .. bundle]);
        }
    }
}

/*
 * Spoils one rule of a shipped room and expects the build to complain about it. For each case the
 * sources are copied to a temporary folder, one text in the room's rules is replaced, the room is
 * imported, and the result is loaded into a host. Problems from the import and from the template's
 * own check are then searched together. xUnit creates a new instance for each case, so no two
 * cases share a folder.
 */
using Nookery.ContentBuilder;

namespace Nookery.Game.Tests;

/// <summary>Shipped rooms with one thing taken out of their rules must not pass the build.</summary>
public sealed class NeedsTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("nookery-room-");

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>
    /// A row holds the room, the text to replace, its replacement and a part of the expected
    /// message. In room 7, for example, the name "3_idle" becomes "other", and some problem must
    /// then say that there is no clip "3_idle".
    /// </summary>
    [Theory]
    [InlineData(1, "<run call=\"PlaceTree\" />", "", "nothing calls PlaceTree")]
    [InlineData(7, "name=\"3_idle\"", "name=\"other\"", "has no clip \"3_idle\"")]
    [InlineData(17, "spawnPos=\"nests\"", "spawnPos=\"pests\"", "a hunt needs spawn points")]
    [InlineData(5032, " violet-field\" waterBucket", "\" waterBucket", "farmFields")]
    [InlineData(100, "<clip name=\"Win\" with=\"cheer\" />", "<clip name=\"Win\" length=\"1\" />", "moves nothing")]
    [InlineData(218, " opens=\"rump\"", "", "the item 61 must open the item 60")]
    [InlineData(1012, "<event call=\"opening:Level1012.OnFinishOpen\" />", "", "needs an event that calls OnFinishOpen")]
    [InlineData(5502, "<event at=\"2.35\" call=\"ending:StartAnim\" />", "", "needs an event that calls StartAnim")]
    [InlineData(5002, "<run call=\"ending:OpenFx(@dasher)\" />", "", "OpenFx")]
    [InlineData(5036, "PlayPegasusAnim(@wings)", "PlayPegasusAnim(@statue)", "with itself")]
    [InlineData(5036, "order=\"92\"", "order=\"93\"", "needs an item 92 with order")]
    [InlineData(5036, " 38_fall 38_idle\"", " 38_fall\"", "at least 3 entries")]
    [InlineData(5010, "<clip name=\"cheer\" length=\"0.9\">", "<clip name=\"shout\" length=\"0.9\">", "has no clip \"cheer\"")]
    [InlineData(5011, "<skin name=\"lily\" />", "", "needs 3 skins")]
    [InlineData(5013, "<run call=\"flight:Skeleton.WearSkin(2)\" />", "", "must call WearSkin")]
    [InlineData(5017, "timeEnding=\"1.2 1.5 9.6\"", "timeEnding=\"1.2 1.5 2\"", "needs a hold")]
    [InlineData(5018, "bone=\"seat3\" turns", "bone=\"seat9\" turns", "has no bone \"seat9\"")]
    [InlineData(5025, "<event name=\"bite\" at=\"1.55\" />", "", "needs the event \"bite\"")]
    [InlineData(5009, "<event name=\"push\" at=\"0.4\" />", "", "needs the event \"push\"")]
    [InlineData(5018, "<link bone=\"hanger1\" placementBase=\"@cabin1.slot\" />", "", "needs a link")]
    [InlineData(5018, "<BoneLink skeleton=\"ferris\" bone=\"seat2\" turns=\"false\" />", "", "BoneLink")]
    public void A_room_without_what_its_script_needs_fails_the_build(int id, string rule, string instead, string expected)
    {
        var path = $"rooms/Level{id}/room.xml";
        CopySources("library", "figures", $"rooms/Level{id}");
        var rules = File.ReadAllText(Path.Combine(folder.FullName, path));
        // Stops a row whose text no longer occurs in the room: the replacement would change
        // nothing, and the test would go on with intact rules.
        Assert.Contains(rule, rules);
        File.WriteAllText(Path.Combine(folder.FullName, path), rules.Replace(rule, instead));

        var job = new ImportJob(folder.FullName, path).Run(new RoomImporter());
        var built = job.Entries.Aggregate(new MemoryContent(new Bundles()), (all, entry) => all.Add(entry.Key, entry.Value));
        // No later line reads the host, but it has to be alive with the built entries while the
        // static Content lookup below runs.
        using var host = new GameHost(new() { Assemblies = [typeof(Level).Assembly], Content = built });

        var problems = job.Problems.Concat(Content.Require<Template>($"rooms/Level{id}/room").Check());
        // The problem must also name the room file and a line above zero, so a message without a
        // place in the rules does not count.
        Assert.Contains(problems, problem => problem.File == path && problem.Line > 0 && problem.Message.Contains(expected));
    }

    void CopySources(params string[] folders)
    {
        var sources = new SourceFolder(Workspace.Find().Sources);
        foreach (var file in folders.SelectMany(each => sources.List(each)))
        {
            var copy = new FileInfo(Path.Combine(folder.FullName, file));
            copy.Directory!.Create();
            File.Copy(sources.PathOf(file), copy.FullName);
        }
    }
}

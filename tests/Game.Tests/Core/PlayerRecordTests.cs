/*
 * Checks what the player's record survives: damage, older shapes, kills, and a file that cannot be
 * written. Most tests hand CoreRun an action that prepares files and settings before the game
 * starts, then play through Player and DataManager and restart. Changes reach the file on
 * SaveData, on a pause or within about a minute, while the settings carry them across a kill until
 * then. That is why tests compare the state after a killed restart with the file itself.
 */
using System.Text;
using System.Text.Json;
using static Nookery.Game.Tests.CoreRun;

namespace Nookery.Game.Tests;

public class PlayerRecordTests
{
    /// <summary>
    /// The closing brace is left off so that tests can append more members; used alone it serves as
    /// a text cut in half.
    /// </summary>
    const string Veteran = """{"userID":"old","levelData":[{"id":7,"isFinished":true}]""";

    /// <summary>
    /// Functions rather than bytes, so that the texts of 40 MB are built only for their own case.
    /// Both oversized cases are valid JSON and must be refused for their size alone. The wrong
    /// checksum keeps a correct length behind it: the last 8 bytes of gzip are a 4-byte checksum
    /// and the 4-byte length, lowest byte first.
    /// </summary>
    static readonly Dictionary<string, Func<byte[]>> damage = new()
    {
        ["empty"] = () => [],
        ["blank"] = () => SaveSystem.Compress("  \n"),
        ["null"] = () => SaveSystem.Compress("null"),
        ["a list"] = () => SaveSystem.Compress("[1,2]"),
        ["half a text"] = () => SaveSystem.Compress(Veteran),
        ["a field of another type"] = () => SaveSystem.Compress("""{"levelVips":7}"""),
        ["cut in the middle"] = () => SaveSystem.Compress(Veteran + "}")[..30],
        ["cut in the trailer"] = () => SaveSystem.Compress(Veteran + "}")[..^3],
        ["a wrong checksum"] = () => [.. SaveSystem.Compress(Veteran + "}")[..^8], 1, 2, 3, 4, (byte)(Veteran.Length + 1), 0, 0, 0],
        ["random"] = () => [.. Enumerable.Range(0, 999).Select(_ => (byte)Dice.Range(0, 256))],
        ["random behind a header"] = () => [0x1F, 0x8B, .. Enumerable.Range(0, 999).Select(_ => (byte)Dice.Range(0, 256))],
        ["nested without end"] = () => SaveSystem.Compress("{\"x\":" + new string('[', 100_000)),
        ["oversized"] = () => Encoding.UTF8.GetBytes(Veteran + new string(' ', 40 << 20) + "}"),
        ["oversized once unpacked"] = () => SaveSystem.Compress(Veteran + new string(' ', 40 << 20) + "}"),
    };

    /// <summary>
    /// Hands over only the names; the bytes are made inside the test.
    /// </summary>
    public static TheoryData<string> Damages => [.. damage.Keys];

    [Theory, MemberData(nameof(Damages))]
    public void A_damaged_save_gives_a_fresh_record_beside_the_kept_file(string kind)
    {
        byte[] bytes = [];
        using var run = new CoreRun(() =>
        {
            File.WriteAllBytes(SavePath, bytes = damage[kind]());
            // Set before the start, this counter lives outside the damaged file, and the fresh
            // record must take it over.
            GameRes.AddRes(RES_type.HINT, 4, "");
        });
        var id = Player.GetUserID();
        // The second start must load the fresh record, not make another one or set a second file
        // aside.
        run.Restart();

        Assert.NotEqual("old", id);
        Assert.Equal(id, Player.GetUserID());
        Assert.Contains(new((int)RES_type.HINT, ItemType.Resource, 4), Player.data.listItem);
        Assert.True(bytes.AsSpan().SequenceEqual(File.ReadAllBytes(Assert.Single(Directory.GetFiles(run.Folder, "*.unreadable*")))));
    }

    /// <summary>
    /// Nulls, unknown members, a broken prefData and a value of the wrong type each cost only
    /// themselves, not the record. Thus "many" is no number and GetInt falls back to 3, while level
    /// 7 stays finished.
    /// </summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("", false)]
    [InlineData(""","levelVips":null,"listItem":null,"miniGameData":null,"prefData":null""", true)]
    [InlineData(""","levelVips":[null,{"id":5036,"itemDones":null,"itemsVip":null}],"miniGameData":[null,{}]""", true)]
    [InlineData(""","prefData":"{broken","timeSaveAt":{"when":"soon"},"hats":[1,{"a":2}]""", true)]
    [InlineData(""","prefData":"{\"tries\":\"many\",\"none\":null}","timeSaveAt":"2025-01-02T03:04:05+07:00" """, true)]
    public void Saves_of_earlier_shapes_load_and_can_be_played_on(string rest, bool isPacked)
    {
        var text = Veteran + rest + "}";
        using var run = new CoreRun(() =>
        {
            File.WriteAllBytes(SavePath, isPacked ? SaveSystem.Compress(text) : Encoding.UTF8.GetBytes(text));
            Prefs.SetInt("FirstSave", 0);
        });
        Assert.Equal((default, 3, "x"), (Player.data.timeSaveAt, Player.GetInt("tries", 3), Player.GetString("none", "x")));

        // Writing into the lists that some rows give as null, or with null entries, shows that
        // loading has made them usable.
        Player.AddItemDoneMapVip(5036, "12");
        Player.SetMiniGameStatusLevel("findobject", 1, 2);
        run.Restart();

        Assert.Equal(("old", true), (Player.GetUserID(), Player.IsLevelFinished(7)));
        Assert.Equal((1, 2), (Player.GetCurProcessMapVip(5036), Player.GetMiniGameStatusLevel("findobject", 1)));
        Assert.Empty(Directory.GetFiles(run.Folder, "*unreadable*"));
    }

    /// <summary>
    /// Room 5001 has no isOwned member and counts as owned after the first start. Room 5002 is
    /// first asked about after that, so a conversion repeated at the second start must not give it
    /// away.
    /// </summary>
    [Fact]
    public void Rooms_of_a_save_from_before_ownership_become_owned_once()
    {
        using var run = new CoreRun(() =>
        {
            SaveSystem.SaveFile(DataManager.DATAPATH, """{"levelVips":[{"id":5001}]}""");
            Prefs.SetInt("FirstSave", 0);
        });
        Player.CheckDoneMapVip(5002);
        run.Restart();

        Assert.Equal((true, false), (Player.CheckIsBuy(5001), Player.CheckIsBuy(5002)));
    }

    [Fact]
    public void The_file_has_the_form_that_the_cloud_knows()
    {
        using var run = new CoreRun();
        Player.SaveLevel(5036, ["3"], 0);
        Player.SetInt("tries", 3);
        LocalSaveManager.Instance.SaveData();

        // Reads the stored text instead of the loaded object, since names, their order and number
        // forms such as 0.0 are what matters. Note that prefData is JSON inside a string and holds
        // its numbers as strings, so 3 is stored as "3".
        var text = SaveSystem.LoadFile(DataManager.DATAPATH);
        Assert.Equal(
            "prefData userID userName avatarId frameId level timeSaveAt streakWin countStreak pointsWeekly pointsTotal " +
            "idxRewardStarStreak countRollerOld dateStarStreak datePauseStarStreak timeWeeklyEnd levelVips levelData listItem miniGameData",
            string.Join(' ', JsonElement.Parse(text).EnumerateObject().Select(member => member.Name)));
        Assert.Contains("""{"id":5036,"finish":false,"isOwned":false,"homePhaseDone":0,"itemDones":["3"],"timePlay":0.0,""", text);
        Assert.Contains("""{"id":0,"itemType":3,"quantity":50}""", text);
        Assert.Contains("\"tries\":\"3\"", JsonElement.Parse(text).GetProperty("prefData").GetString());
        Assert.Matches("\"userName\":\"Player\\d{5}\".*\"timeSaveAt\":\"2026-03-04T12:00:00[.\\d]*Z\"", text);
    }

    [Fact]
    public void Changes_are_written_once_a_minute_and_on_pause_and_a_clean_record_never()
    {
        using var run = new CoreRun();
        // Lets the changes made by the start itself be written first. With the file then deleted,
        // its return betrays any later write.
        run.Host.Run(61);
        File.Delete(SavePath);

        run.Host.Run(60);
        run.Host.SetPaused(true);
        run.Host.SetPaused(false);
        Player.FinishLevel(1);
        run.Host.Run(50);
        Assert.False(File.Exists(SavePath));

        run.Host.Run(11);
        Assert.True(File.Exists(SavePath));

        Player.FinishLevel(2);
        // No frame runs between the pause and the kill, so the pause itself must have secured
        // level 2.
        run.Host.SetPaused(true);
        run.Restart(killed: true);
        Assert.Equal((true, true, 50), (Player.IsLevelFinished(1), Player.IsLevelFinished(2), DataManager.Gold));
    }

    [Fact]
    public void What_was_won_and_spent_just_before_a_kill_is_in_the_next_record()
    {
        using var run = new CoreRun();
        GameRes.AddRes(RES_type.HINT, 10, "");
        DataManager.AddCoin(-50);
        // One frame is all the changes get before the kill; SaveData is called only after the
        // restart, to bring the recovered state into the file.
        run.Host.Step();
        run.Restart(killed: true);
        LocalSaveManager.Instance.SaveData();

        var saved = SaveSystem.LoadRecord<PlayerData>(DataManager.DATAPATH)!.listItem.ToDictionary(item => (RES_type)item.id, item => item.quantity);
        // Coins spent down to 0 must keep their entry, or the lookup would throw.
        Assert.Equal((10, 0), (saved[RES_type.HINT], saved[RES_type.GOLD]));
    }

    [Fact]
    public void A_record_that_cannot_be_written_lasts_in_the_settings_until_it_can()
    {
        using var run = new CoreRun();
        var before = File.ReadAllBytes(SavePath);
        // Saving writes to ".new" first, so a directory of that name makes each attempt fail and
        // leaves the old file as it was.
        var obstacle = Directory.CreateDirectory(SavePath + ".new");
        Player.FinishLevel(3);
        run.Host.Run(61);

        run.Restart(killed: true);
        Assert.True(Player.IsLevelFinished(3));
        Assert.Equal(before, File.ReadAllBytes(SavePath));

        obstacle.Delete();
        // No further change is made here: the pending record is tried again within 6 seconds,
        // without waiting for a full minute.
        run.Host.Run(6);
        Assert.NotEqual(before, File.ReadAllBytes(SavePath));
    }

    [Fact]
    public void A_bought_room_outlives_a_crash_and_a_restart_of_the_room()
    {
        using var run = new CoreRun();
        DataManager.AddCoin(-30);
        Player.AddBuyLevel(5036);
        run.Host.Step();
        run.Restart(killed: true);
        // 50 - 30 leaves 20: the payment and the room must survive together.
        Assert.Equal((true, 20), (Player.CheckIsBuy(5036), DataManager.Gold));

        Player.SetRateStarMapVip(5036, 4);
        Player.SaveLevel(5036, ["1", "2"], 12.5f);
        Player.SetMapVIpDone(5036);
        run.Restart();
        Assert.Equal((true, 12.5f), (Player.CheckDoneMapVip(5036), Player.GetTimePlayMapVip(5036)));

        // Clearing resets progress, play time and the finished mark, but keeps what was bought and
        // the rating of 4.
        Player.ClearDataMapVip(5036);
        Assert.Equal(
            """{"id":5036,"finish":false,"isOwned":true,"homePhaseDone":0,"itemDones":[],"timePlay":0.0,"rateStar":4,"itemsVip":[]}""",
            Json.Write(Player.GetDataMapVipById(5036)));
    }

    /// <summary>
    /// Covers a cut list, a null entry, a key that is no number and times at the largest long. In
    /// the last row "start_up" is already listed, yet the gate must open because its time makes no
    /// sense.
    /// </summary>
    [Theory]
    [InlineData("listplacementdata.x", "[null,")]
    [InlineData("listplacementdata.x", """[null,{"placement":null,"nextTimeActive":9223372036854775807}]""")]
    [InlineData("personalize.info", """{"listLevelScore":{"two":1}}""")]
    [InlineData("day_check_qmrv", """{"timeLoged":9223372036854775807,"keys":["start_up"]}""")]
    public void No_other_damaged_file_stops_the_start(string name, string text)
    {
        using var run = new CoreRun(() => SaveSystem.SaveFile(name, text));

        Assert.True(GameManager.CheckLoginObject("start_up"));
        Assert.True(ConfigManager.Instance.IsEnableAdReward("win_popup"));
    }
}

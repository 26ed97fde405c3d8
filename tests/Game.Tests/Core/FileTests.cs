/*
 * Checks what is written to the data folder and read back from it: compressed texts through
 * SaveSystem, and typed records, plain or encrypted, through SaveLoadUtil. Most tests need just a
 * bare host, which gives them a data folder but no managers; the one about secrets uses CoreRun,
 * because its folder has to outlive a restart. The last part reads remote JSON, where bad text
 * must end in null and not in an exception.
 */
using System.Text.Json;

namespace Nookery.Game.Tests;

public class FileTests
{
    [Theory]
    [InlineData("")]
    [InlineData("Phòng ngủ · ห้อง · 🛋")]
    public void A_text_comes_back_as_it_was_saved(string text)
    {
        using var host = CoreRun.BareHost();
        // The longer text goes first, so that bytes left over from it would show behind the
        // shorter one.
        SaveSystem.SaveFile("note.x", "something longer that was there before");
        SaveSystem.SaveFile("note.x", text);

        Assert.Equal((text, ""), (SaveSystem.LoadFile("note.x"), SaveSystem.LoadFile("other")));
        // The pattern also catches names that go on after .gz, so a leftover temporary or backup
        // copy would fail here.
        Assert.Equal(["note.x.gz"], Directory.GetFiles(DataFolder.Path, "*.gz*").Select(Path.GetFileName));
    }

    [Fact]
    public void No_name_leads_out_of_the_data_folder()
    {
        using var host = CoreRun.BareHost();

        Assert.Throws<ArgumentException>(() => SaveSystem.SaveFile("../escaped", "x"));
        Assert.Throws<ArgumentException>(() => SaveLoadUtil.SaveFile([1], "../escaped", isAbsolutePath: false));
    }

    [Theory, InlineData(false, TypeSave.None), InlineData(true, TypeSave.None), InlineData(true, TypeSave.Encryption)]
    public void A_shorter_record_replaces_a_longer_one_also_behind_a_kept_stream(bool keepsStream, TypeSave form)
    {
        using var host = CoreRun.BareHost();
        // A missing file reads as null.
        Assert.Null(SaveLoadUtil.LoadData<int[]>("list", keepsStream, form));

        SaveLoadUtil.SaveData(Enumerable.Range(0, 99).ToArray(), "list", keepsStream, form);
        // This save goes past the kept stream, if there is one, and is far shorter than the 99
        // numbers. The later loads through that stream must still see just [7].
        SaveLoadUtil.SaveData<int[]>([7], "list", isCacheStream: false, form);
        var late = SaveLoadUtil.LoadDataAsync<int[]>("list", keepsStream, form);
        // The load is finished by running the host, after which Outcome can take the result
        // without blocking.
        host.RunUntil(() => late.IsCompleted);

        Assert.Equal([[7], [7]], new[] { SaveLoadUtil.LoadData<int[]>("list", keepsStream, form), Outcome(late) });
    }

    [Fact]
    public void A_file_in_the_wrong_form_is_kept_aside()
    {
        using var host = CoreRun.BareHost();
        SaveLoadUtil.SaveData("open", "plain");
        SaveLoadUtil.SaveData("hidden", "secret", typeSave: TypeSave.Encryption);

        Assert.Null(SaveLoadUtil.LoadData<string>("plain", typeSave: TypeSave.Encryption));
        // The two directions differ: a plain file read as encrypted gives null, while an encrypted
        // one read as plain throws. Both leave an .unreadable copy behind, hence the two files.
        Assert.ThrowsAny<JsonException>(() => SaveLoadUtil.LoadData<string>("secret"));
        Assert.Equal(2, Directory.GetFiles(DataFolder.Path, "*.unreadable").Length);
    }

    [Fact]
    public void An_installation_keeps_its_own_secrets_when_a_setting_appears()
    {
        using var run = new CoreRun();
        SaveLoadUtil.SaveData("bought", "pack", typeSave: TypeSave.Encryption);
        run.Restart(before: () =>
        {
            // Set before the managers of the second start exist. The old file opens only if the
            // password and salt of the first start were kept with the installation and win over
            // these.
            BuildSettings.Set(Setting.SavePassword, "new");
            BuildSettings.Set(Setting.SaveSalt, "new salt");
        });

        Assert.Equal("bought", SaveLoadUtil.LoadData<string>("pack", typeSave: TypeSave.Encryption));
    }

    /// <summary>
    /// The expected bytes are fixed, so a change to the cipher or to how its key is derived fails
    /// here before it makes players' files unreadable.
    /// </summary>
    [Fact]
    public void The_cipher_is_the_one_that_stored_files_were_written_with() =>
        Assert.Equal("8697d7e8beedc9dd3e8fc61752fbab32",
            Convert.ToHexStringLower(EncryptionHelper.Encrypt("{\"a\":1}", "password", "some salt")!));

    /// <summary>
    /// The first case combines three liberties: a name in other capitals, a number in quotes and a
    /// trailing comma. In the second, null leaves the default GOLD and the unknown "icon" is
    /// skipped. The rest hold values that do not fit their type, 1e99 being too large for the
    /// amount, and give null.
    /// </summary>
    [Theory]
    [InlineData("""{"dataTypeResource":{"type":"hint"},"AMOUNT":"3",}""", "HINT 3")]
    [InlineData("""{"dataTypeResource":null,"amount":3,"icon":{"id":4}}""", "GOLD 3")]
    [InlineData("""{"dataTypeResource":{"type":1.5}}""", null)]
    [InlineData("""{"dataTypeResource":{"type":true}}""", null)]
    [InlineData("""{"amount":1e99}""", null)]
    [InlineData("{\"description\":\"\\ud800\"}", null)]
    public void Remote_text_is_read_forgivingly_and_never_throws(string text, string? expected)
    {
        using var host = CoreRun.BareHost();
        var read = Json.ReadOrWarn<DataResource>(text, "test");

        Assert.Equal(expected, read is null ? null : $"{read.dataTypeResource.type} {read.amount}");
    }

    static T Outcome<T>(Task<T> finished) => finished.Result;
}

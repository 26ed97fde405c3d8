/*
 * Damages one of the two places that hold a player's progress, the store prefs.db or the saved
 * record, and checks that the other gives it back. The tests make some progress, restart the game
 * with Damage run while it is down, and compare what the managers report afterwards. Two of them
 * restart once more as a kill, which shows that the recovered state was itself written down.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Nookery.Game.Tests;

public sealed class DamagedFolderTests
{
    [Theory]
    [InlineData("gone")]
    [InlineData("empty")]
    [InlineData("cut in its last page")]
    [InlineData("cut in half")]
    [InlineData("a wrong count of rows")]
    public void The_record_gives_the_player_back_when_the_store_is_lost(string damage)
    {
        using var game = new GameRun(new() { Level = 6, Coins = 900 });
        GameRes.AddRes(RES_type.HINT, 4, "");
        DataManager.DecreaseHeart(2, "test");
        DataManager.Instance.CheckDoneMapVip(Street.VipId);

        game.Restart(between: () => Damage(Path.Combine(game.Folder, "prefs.db"), damage));
        // This start finds what the recovery left on disk, without an orderly end in between that
        // could have saved it.
        game.Restart(killed: true);

        Assert.Equal((900, 4, 3, 6), (DataManager.Gold, GameRes.getRes(RES_type.HINT), DataManager.Heart, DataManager.Level));
        Assert.Contains(new((int)RES_type.GOLD, ItemType.Resource, 900), DataManager.Instance.data.listItem);
        Assert.False(DataManager.Instance.CheckIsBuy(Street.VipId));
    }

    [Theory]
    [InlineData("game_res_gold", 12)]
    [InlineData("game_res_gold", 14)]
    [InlineData("game_res_lv_adventure", 21)]
    public void One_changed_bit_in_the_store_costs_nothing(string key, int bytesBehindItsStart)
    {
        using var game = new GameRun(new() { Level = 6, Coins = 900 });
        AudioManager.Instance.EnableSound(false);

        game.Restart(between: () =>
        {
            // Pages keep dead copies of a row, and nothing tells them from the live one.
            var path = Path.Combine(game.Folder, "prefs.db");
            var bytes = File.ReadAllBytes(path);
            // Latin-1 turns one byte into one character, so a match's index is also its offset in
            // the file. The bit is flipped behind each match, live row or dead copy.
            foreach (Match row in Regex.Matches(Encoding.Latin1.GetString(bytes), key))
                bytes[row.Index + bytesBehindItsStart] ^= 2;
            File.WriteAllBytes(path, bytes);
        });

        Assert.Equal((900, 6, false, false), (DataManager.Gold, DataManager.Level, AudioManager.IsSoundOn, Prefs.HasLostEntries));
    }

    [Theory]
    [InlineData("gone")]
    [InlineData("empty")]
    [InlineData("cut in half")]
    public void A_bought_room_outlives_a_damaged_record(string damage)
    {
        using var run = new CoreRun();
        var id = CoreRun.Player.GetUserID();
        CoreRun.Player.AddBuyLevel(Street.VipId);
        run.Host.Step();
        var path = CoreRun.SavePath;

        // The callback runs before the managers are spawned, so they meet the damaged record on
        // their very first load.
        run.Restart(killed: true, before: () => Damage(path, damage));
        run.Restart(killed: true);

        Assert.Equal((true, id), (CoreRun.Player.CheckIsBuy(Street.VipId), CoreRun.Player.GetUserID()));
    }

    /// <summary>
    /// Reads the file before deleting it, then writes back as much as the damage leaves. Of 8192
    /// bytes, the cut in the last page keeps 6144 and the cut in half 4096. The wrong count changes
    /// the fifth byte of the last page and keeps the length, so the file must be at least one page
    /// long.
    /// </summary>
    static void Damage(string path, string damage)
    {
        const int page = 4096;
        var bytes = File.ReadAllBytes(path);
        File.Delete(path);
        if (damage == "a wrong count of rows")
            bytes[bytes.Length - page + 4] ^= 1;

        var length = damage switch
        {
            "empty" => 0,
            "cut in its last page" => bytes.Length - page / 2,
            "cut in half" => bytes.Length / 2,
            _ => bytes.Length,
        };
        if (damage != "gone")
            File.WriteAllBytes(path, bytes[..length]);
    }
}

/*
 * Plays the game against a test backend and checks when a save is pushed to the cloud and when the
 * copy there must be left alone. CloudRun keeps several devices: Use ends the game on one and goes
 * on with another, and Link leaves the second one, b, in use. Reach brings the player to a level,
 * and StoredLevel tells what the server holds afterwards. Tamper sees each request and either
 * supplies the answer or returns null to let it through, which is how lost, late and missing
 * answers are made.
 */
using System.Text.Json.Nodes;
using Nookery.Services;
using static Nookery.Game.Tests.CloudRun;

namespace Nookery.Game.Tests;

public sealed class AutoSyncTests : IDisposable
{
    readonly CloudRun cloud = new();

    public void Dispose() => cloud.Dispose();

    [Fact]
    public void Without_settings_nothing_is_sent_or_queued()
    {
        var game = cloud.Use("a", hasSettings: false);
        // The exception might be caught on its way, so the test also checks that Calls is empty.
        cloud.Tamper = _ => throw new InvalidOperationException("A request left the game.");
        game.Restart();
        game.Run(8);
        DataManager.AddCoin(5, "test");
        cloud.Reach(3);

        Assert.False(cloud.OpenSettings().syncDataBtn.Object.IsActive);
        Assert.False(File.Exists(DataFolder.PathOf(EventQueue.FileName)));
        Assert.Empty(cloud.Calls);
    }

    [Fact]
    public void The_cloud_follows_each_save_but_never_goes_back_a_level_and_then_rests()
    {
        var game = cloud.Use("a");
        cloud.Reach(5);
        cloud.Reach(3);
        Assert.Equal(5, cloud.StoredLevel);

        cloud.Reach(6);
        Assert.Equal(6, cloud.StoredLevel);
        cloud.Calls.Clear();
        // The calls are cleared first, so any sync in these idle 65 seconds would show.
        game.Run(65);
        Assert.Empty(cloud.SyncCalls);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(9)]
    public void What_another_device_has_pushed_is_not_overwritten_from_the_same_level_or_a_higher_one(int level)
    {
        cloud.Link();
        cloud.Reach(5);
        var ofB = cloud.Stored;
        Assert.Equal(5, cloud.StoredLevel);

        cloud.Use("a");
        cloud.Reach(level);

        // Compares the whole copy, because at level 5 the stored level would be the same even
        // after an overwrite.
        Assert.Equal(ofB, cloud.Stored);
    }

    [Fact]
    public void A_linked_device_that_is_merely_open_does_not_stop_the_other()
    {
        cloud.Use("a");
        DataManager.DecreaseHeart(3, "test");
        cloud.Link();
        // Device b starts again after eight days but earns nothing. That alone must not make its
        // copy count as newer, or the push from a would be held back.
        cloud.Game.Restart(after: TimeSpan.FromDays(8));

        cloud.Use("a");
        cloud.Reach(5);

        Assert.Equal(5, cloud.StoredLevel);
    }

    [Fact]
    public void A_server_may_write_the_copy_anew()
    {
        cloud.Use("a");
        // The indented JSON has the same content but other text, so a game that compared the bytes
        // would take it for another device's push.
        cloud.Backend.Store.Run("UPDATE saves SET data = $1",
            JsonNode.Parse(cloud.Stored!)!.ToJsonString(new() { WriteIndented = true }));
        cloud.Reach(5);

        Assert.Equal(5, cloud.StoredLevel);
    }

    [Fact]
    public void What_was_earned_since_the_last_save_is_pushed_at_quitting_unless_another_device_has_pushed()
    {
        cloud.Link();
        // Nothing is reached after this, so the coins can get to the server only when switching to
        // a ends the game on b.
        DataManager.AddCoin(700, "test");
        var coins = DataManager.Gold;

        cloud.Use("a");
        var ofB = cloud.Stored!;
        Assert.Contains(new((int)RES_type.GOLD, ItemType.Resource, coins), Json.Read<PlayerData>(ofB)!.listItem);

        DataManager.AddCoin(1, "test");
        // Ends the game on a, which has a coin to push, but b has pushed since a last synced, so
        // the copy must stay as it is.
        cloud.Use("b");
        Assert.Equal(ofB, cloud.Stored);
    }

    [Fact]
    public void A_server_that_never_answers_does_not_keep_the_game_from_ending_and_what_arrives_meanwhile_is_saved()
    {
        var game = cloud.Use("a");
        // This task never completes, so quitting must stop waiting for it by itself.
        cloud.Tamper = _ => new TaskCompletionSource<WebAnswer>().Task;
        DataManager.AddCoin(1, "test");
        // Posted but not yet run when the restart begins, so it has to be carried out and saved
        // while the game is quitting.
        MainThread.Post(() => DataManager.Instance.SetMapVIpDone(5036));

        game.Restart();

        Assert.True(DataManager.Instance.CheckDoneMapVip(5036));
    }

    [Fact]
    public void A_push_whose_answer_is_lost_is_still_known_as_our_own()
    {
        cloud.Use("a");
        // The push reaches the server, but the game is told that it failed.
        cloud.Tamper = call => IsPush(call) ? Arrive(call) : null;
        cloud.Reach(3);
        // Now pushes fail without arriving, so the server keeps level 3 while the game has tried a
        // later one.
        cloud.Tamper = call => IsPush(call) ? Task.FromResult(new WebAnswer(Error: "It never arrived.")) : null;
        cloud.Reach(5);
        Assert.Equal(3, cloud.StoredLevel);

        cloud.Tamper = _ => null;
        // A killed game gets no chance to save at quitting, so what it knows of its earlier push
        // must already be on disk. If level 3 were taken for another device's, level 6 would be
        // held back.
        cloud.Game.Restart(killed: true);
        cloud.Reach(6);
        Assert.Equal(6, cloud.StoredLevel);

        static async Task<WebAnswer> Arrive(WebCall call) => await new HttpWeb().Send(call) with { Error = "The answer was lost." };
    }

    [Fact]
    public void A_record_begun_after_an_unreadable_file_leaves_the_good_copy_alone()
    {
        var game = cloud.Use("a");
        cloud.Reach(5);
        var good = cloud.Stored;

        File.WriteAllText(SaveSystem.GetSavePath(DataManager.DATAPATH), "damaged");
        // Killed, so that quitting does not write the good record over the damaged file. The new
        // record gets further than the cloud copy, and still must not replace it.
        game.Restart(killed: true);
        cloud.Reach(6);

        Assert.Equal(good, cloud.Stored);
    }

    [Fact]
    public void Saves_during_a_push_wait_and_become_one_sync_and_the_level_noted_is_the_one_sent()
    {
        var game = cloud.Use("a");
        var stall = new TaskCompletionSource();
        // Holds back pushes until the stall is released; later ones go straight through.
        cloud.Tamper = call => IsPush(call) && !stall.Task.IsCompleted ? Late(call) : null;
        Array.ForEach([3, 5, 6], cloud.Reach);
        Assert.Equal(["pull", "push"], cloud.SyncCalls);

        stall.SetResult();
        game.RunUntil(() => ServerCopy.Level > 2);
        // The game is at 6 by now, but the push that was answered carried 3. Noting 6 would make
        // the later saves look as if they had been sent.
        Assert.Equal(3, ServerCopy.Level);
        game.Run(0.5f);
        // Levels 5 and 6 were both saved during the stall and share one pull and push.
        Assert.Equal(["pull", "push", "pull", "push"], cloud.SyncCalls);
        Assert.Equal(6, cloud.StoredLevel);

        async Task<WebAnswer> Late(WebCall call)
        {
            await stall.Task;
            return await new HttpWeb().Send(call);
        }
    }

    [Fact]
    public void A_VIP_room_syncs_when_it_is_left_and_not_with_each_item()
    {
        var game = cloud.Use("a");
        game.StartRoom(5036);
        cloud.Calls.Clear();
        game.AutoPlay(until: () => game.Level.idxProcess > 0);
        game.Run(1);
        // Something has been done in the room by now, yet no sync has started; only leaving it
        // sends the save.
        Assert.Empty(cloud.SyncCalls);

        GameManager.Instance.BackToMenu();
        game.WaitForHome();
        Assert.NotEmpty(Json.Read<PlayerData>(cloud.Stored!)!.levelVips.Single(room => room.id == 5036).itemDones);
    }

    [Fact]
    public void A_stopped_server_disturbs_nothing_and_gets_the_events_and_the_save_later()
    {
        var game = cloud.Use("a");
        cloud.Backend.Stop();
        // The game starts with the server down, so the event and the save that follow have to wait
        // on the device.
        game.Restart();
        DataManager.AddCoin(7, "while it was down");
        cloud.Reach(5);

        cloud.Backend.Start();
        game.Run(8);
        cloud.Reach(5);

        // Exactly one: the event is kept until it can be sent, and is not sent twice.
        Assert.Single(cloud.Backend.Events, each => each.Name == "logResource" && each.Body.Contains("while it was down"));
        Assert.Equal(5, cloud.StoredLevel);
    }

    [Theory]
    [InlineData(54, false, 0)]
    [InlineData(56, false, 1)]
    [InlineData(0, true, 1)]
    public void A_token_is_renewed_near_its_end_by_the_devices_clock_or_once_refused(int minutes, bool isRevoked, int renewals)
    {
        cloud.Use("a");
        // Puts the game's adjustable clock 60 days ahead. If the token were judged by it, the case
        // of 54 minutes would renew as well.
        GameHelper.setCustomTime(Time.UnixMilliseconds + 60 * TimeSpan.MillisecondsPerDay);
        // Moves the server's clock and the device's together. Between 54 and 56 minutes the token
        // comes close enough to its end to be renewed.
        cloud.Backend.Now = Time.UtcNow += TimeSpan.FromMinutes(minutes);
        if (isRevoked)
            cloud.Backend.Store.Run("DELETE FROM tokens");

        cloud.Reach(5);

        Assert.Equal((renewals, 5), (cloud.Calls.Count(call => call.Address.EndsWith("/token")), cloud.StoredLevel));
    }

    [Fact]
    public void Another_server_never_sees_the_old_ones_token()
    {
        cloud.Use("a");
        var old = NetworkManager.AccessToken;
        NetworkManager.Instance.isStaging = true;
        CloudSaveManager.Instance.EnsureTokenAsync().Forget();

        // No frame has run since the switch, so the old token must be gone by the time
        // EnsureTokenAsync hands back control.
        Assert.NotEqual(old, NetworkManager.AccessToken);
    }
}

/*
 * Plays cloud syncing as a player meets it: codes that link devices, the popup that asks which
 * save to keep, the sign-in, and the list of registered apps. CloudRun runs one device at a time
 * against one backend, so Use ends the current device before it starts the next. Tests press
 * buttons or wait on an operation with Finish, then compare DataManager, the device's state, with
 * Stored, the server's copy. Tamper swaps answers on the wire, and AssertDiscreet searches the log
 * for secrets.
 */
using static Nookery.Game.Tests.CloudRun;

namespace Nookery.Game.Tests;

public sealed class SyncByHandTests : IDisposable
{
    readonly CloudRun cloud = new();

    /// <summary>
    /// Looked up at each use, because cloud.Use replaces the running game.
    /// </summary>
    GameRun Game => cloud.Game;

    static string Toast => Scenes.FindAll<UINotificationEvent>().Last().textMessage.text;

    public void Dispose() => cloud.Dispose();

    [Fact]
    public void A_code_from_the_test_panel_brings_the_player_to_a_second_device_and_no_secret_into_the_log()
    {
        cloud.Use("a");
        DataManager.AddCoin(700, "");
        DataManager.Instance.AddBuyLevel(5036);
        cloud.Reach(6);
        var panel = Game.Open<UITestServerPopup>();
        Press(panel.btnGenOtp);
        // Both are read now, since switching to "b" below ends this device.
        var (code, coins) = (panel.inputOtp.text, DataManager.Gold);
        Assert.StartsWith($"OTP Generated: {code}\n", panel.txtLog.text);
        AssertDiscreet(code);

        panel = cloud.Use("b").Open<UITestServerPopup>();
        // The spaces around the code, as pasting may leave them, must not spoil it.
        panel.inputOtp.text = $" {code} ";
        Press(panel.btnConsumeOtp);

        Assert.Equal("OTP consumed! Data from source device has been restored.", panel.txtLog.text);
        Assert.Equal((6, coins, true), (DataManager.Level, DataManager.Gold, DataManager.Instance.CheckIsBuy(5036)));
        AssertDiscreet(code);
    }

    [Fact]
    public void A_code_hands_over_the_save_of_this_moment_and_never_another_devices()
    {
        cloud.Link();
        // Sets the level without saving, so the server can hold 5 only if making a code pushes the
        // current state first.
        DataManager.SetLevel(5);
        Assert.NotNull(cloud.Finish(CloudSaveUtils.GenerateOtp()));
        Assert.Equal(5, cloud.StoredLevel);

        cloud.Use("a");
        // Device "a" last saved at level 3 and has not taken over the 5 from "b". It gets no code,
        // and the newer save stays as it is.
        Assert.Null(cloud.Finish(CloudSaveUtils.GenerateOtp()));
        Assert.Equal(5, cloud.StoredLevel);
    }

    [Theory]
    [InlineData(SyncChoice.Local, 9, 9)]
    [InlineData(SyncChoice.Server, 5, 5)]
    [InlineData(SyncChoice.None, 9, 5)]
    public void Either_choice_holds_and_ends_the_quarrel_while_closing_changes_nothing(SyncChoice choice, int here, int there)
    {
        cloud.Link();
        // From the shared level 3, "b" takes the server to 5 and "a" then goes to 9 by itself, so
        // neither save follows from the other.
        cloud.Reach(5);
        cloud.Use("a");
        cloud.Reach(9);

        var popup = AskWhichSave();
        Assert.Equal(("Lv 9", "Lv 5", "04/03/2026"),
            (popup.userLocal.levelText.text, popup.userServer.levelText.text, popup.userServer.dataTxt.text));
        Assert.False(popup.saveBtn.interactable);
        // With None the local card is chosen too, but the popup is closed instead of saved, which
        // shows that choosing alone has no effect.
        Game.Tap(choice == SyncChoice.Server ? popup.userServer : popup.userLocal);
        Press(choice == SyncChoice.None ? popup.closeBtn : popup.saveBtn);
        Assert.False(popup.isShowing);

        // Both sides restart, so the outcome has to be stored and not just held in memory.
        cloud.Backend.Stop();
        cloud.Backend.Start();
        Game.Restart(killed: true);
        Assert.Equal((here, there), (DataManager.Level, cloud.StoredLevel));
        // Once the quarrel is settled, new saves reach the server again; after a mere close the
        // server stays at 5.
        cloud.Reach(10);
        Assert.Equal(choice == SyncChoice.None ? there : 10, cloud.StoredLevel);
    }

    [Fact]
    public void A_restored_player_has_the_starting_amount_of_what_the_copy_does_not_mention()
    {
        cloud.Use("a");
        Assert.True(cloud.Finish(CloudSaveUtils.QuickPush()));
        var coins = DataManager.Gold;
        // These changes come after the push, so the copy knows nothing of them. Restoring must
        // reset magnets from 9 to 0 and hearts from 2 to 5, not merge the copy into what is there.
        GameRes.AddRes(RES_type.MAGNET, 9, "test");
        DataManager.DecreaseHeart(3, "test");
        Assert.Equal(2, DataManager.Heart);

        LocalSaveManager.Instance.ReplaceLocalDataWithServer(cloud.Stored);

        Assert.Equal((coins, 0, 5), (DataManager.Gold, GameRes.getRes(RES_type.MAGNET), DataManager.Heart));
    }

    [Fact]
    public void The_cloud_rests_while_the_player_chooses_and_follows_again_even_if_asked_twice()
    {
        cloud.Use("a");
        var popup = AskWhichSave();
        // A second request while the popup is open must not pause the cloud twice, or closing the
        // popup once would not resume it.
        cloud.Finish(CloudSaveUtils.QuickSync());
        cloud.Reach(3);
        Assert.Equal(2, cloud.StoredLevel);

        UIManager.Instance.CloseAllPopup();
        cloud.Reach(5);
        Assert.Equal((false, 5), (popup.isShowing, cloud.StoredLevel));
    }

    [Theory]
    [InlineData("""{"success":false,"data":""}""", null)]
    [InlineData("null", null)]
    [InlineData("", null)]
    [InlineData("<html>Sign in to this network</html>", null)]
    [InlineData("", "HTTP 500")]
    public void A_pull_that_comes_to_nothing_is_not_an_empty_server(string text, string? error)
    {
        cloud.Use("a").Host.ExpectsErrors = true;
        // Pulls alone are answered falsely; a push would reach the real backend and show up in
        // SyncCalls.
        cloud.Tamper = call => IsPull(call) ? Task.FromResult(new WebAnswer(text, error)) : null;
        cloud.Reach(3);
        // The pull that fails in the background logs no error.
        Assert.Empty(Log.TakeErrors());

        var settings = cloud.OpenSettings();
        Game.Tap(settings.syncDataBtn);
        Game.Run(0.1f);
        Assert.Equal(("Sync failed. Please try again.", false), (Toast, settings.loadingObj.IsActive));

        Game.Run(3);
        var panel = Game.Open<UITestServerPopup>();
        Press(panel.btnPull);
        Assert.Equal("Pull failed. Check Console.", panel.txtLog.text);
        // Three pulls and no push: taking a failed pull for an empty server could overwrite a good
        // save.
        Assert.Equal(["pull", "pull", "pull"], cloud.SyncCalls);
    }

    [Theory]
    [InlineData("{}")]
    [InlineData("no JSON")]
    [InlineData("""{"level": nope, "userName": "Hidden"}""")]
    public void An_unreadable_copy_is_replaced_only_by_the_players_choice(string copy)
    {
        cloud.Use("a").Host.ExpectsErrors = true;
        cloud.Backend.Store.Run("UPDATE saves SET data = $1", copy);
        // Neither the save here nor the pull below may touch the copy or the local level.
        cloud.Reach(3);
        Assert.False(cloud.Finish(CloudSaveUtils.QuickPull()));
        Assert.Equal((3, copy), (DataManager.Level, cloud.Stored));

        var popup = AskWhichSave();
        Assert.False(popup.userServer.Object.IsActive);
        Game.Tap(popup.userLocal);
        // The double tap must lead to a single push, as the count below checks.
        Game.DoubleTap(popup.saveBtn);
        Game.Run(0.5f);

        Assert.Equal(("Data synced successfully!", 3, 1), (Toast, cloud.StoredLevel, cloud.Calls.Count(IsPush)));
        // The name sits in the unreadable copy, so a parse error that quoted its input would give
        // it away.
        AssertDiscreet("Hidden");
    }

    [Fact]
    public void A_strange_copy_still_gives_a_tidy_card_which_a_drag_does_not_choose_and_a_name()
    {
        cloud.Use("a");
        cloud.Backend.Store.Run("UPDATE saves SET data = $1", $$"""{"level":4,"avatarId":999,"userName":"{{new string('W', 500)}}"}""");

        var popup = AskWhichSave();
        var card = popup.userServer;
        var middle = Canvas.ScreenPointOf(card.Object);
        // The drag starts on the card but ends 100 away from there, so it must not count as a tap.
        Game.Host.Drag(middle, middle + new Vector2(0, 100));

        // The 500 letters are cut to the width of the label, yet not down to nothing.
        Assert.InRange(card.nameText.PreferredWidth, 1, card.nameText.Rect.Extent.X);
        // The copy has no date, which the card shows as "Never", and avatar 999 falls back to the
        // icon of item 0.
        Assert.Equal(("Never", false), (card.dataTxt.text, popup.saveBtn.interactable));
        Assert.Same(DataManager.Instance.itemContainer.GetItemObject(0, ItemType.Avatar)!.icon, card.avatarImage.sprite);

        Game.Tap(card);
        Press(popup.saveBtn);
        // The overlong name is not taken over; the player gets a made-up one with five digits.
        Assert.Matches("^Player[0-9]{5}$", DataManager.UserName);
    }

    [Fact]
    public void Where_a_sign_in_is_needed_a_failed_one_frees_the_buttons_and_a_good_one_syncs_under_its_id()
    {
        cloud.Use("a").Host.ExpectsErrors = true;
        SocialManager.Instance.isLogin = true;
        Assert.False(cloud.Finish(CloudSaveUtils.QuickSync()));
        var popup = Game.WaitForPopup<UILoginServerPopup>();
        Press(popup.btnFacebook);
        // After the failure the other button works again, nobody is logged in and no sync call has
        // gone out.
        Assert.Equal((true, false, 0), (popup.btnGoogle.interactable, SocialManager.HasLoggedIn, cloud.SyncCalls.Count()));

        new SceneObject("provider").Add<Welcoming>().isLogin = true;
        Press(popup.btnGoogle);

        Assert.Equal((false, true), (popup.isShowing, CloudSaveUtils.IsAskingWhichSave));
        // The user id is the social id with "gg_" in front, and values that are not known are sent
        // as empty strings.
        Assert.Equal($$"""{"idfa":"","deviceId":"{{CloudSaveUtils.GetDeviceId()}}","adsId":"","userId":"gg_social7"}""",
            cloud.Calls.Single(IsPull).Body);
        AssertDiscreet("social7");
    }

    [Fact]
    public void An_app_is_added_changed_in_what_is_given_and_removed()
    {
        cloud.Use("a");
        var manager = CloudSaveManager.Instance;
        var id = cloud.Finish(manager.RegisterApp("Nookery", "desktop"))!.App!.Id;

        // Drops the token, so the update has to obtain a new one by itself.
        CloudSaveManager.InvalidateToken();
        cloud.Finish(manager.UpdateApp(id, isActive: false));
        // The name is left out of the body because it was not given, and the server keeps it.
        Assert.Equal("""{"isActive":false}""", cloud.Calls.Single(call => call.Method == "PUT").Body);
        var app = Assert.Single(cloud.Finish(manager.GetApps())!.Apps);
        Assert.Equal(("Nookery", false), (app.Name, app.IsActive));

        // Unless the id is escaped, "?x" would become a query and the real app would be deleted.
        // The next call succeeds only because the app is still there.
        Assert.False(cloud.Finish(manager.DeleteApp($"{id}?x"))!.Success);
        Assert.True(cloud.Finish(manager.DeleteApp(id))!.Success);
    }

    /// <summary>
    /// Runs the game for a second after the tap, so that what the button started can finish before
    /// the test looks.
    /// </summary>
    void Press(Button button)
    {
        Game.Tap(button);
        Game.Run(1);
    }

    UISyncDataPopup AskWhichSave()
    {
        Game.Tap(cloud.OpenSettings().syncDataBtn);
        return Game.WaitForPopup<UISyncDataPopup>();
    }

    /// <summary>
    /// Call it while the secret in question could have been logged. It also looks for the backend's
    /// secret, the access token, the device id and the save's "levelData", and checks that no
    /// stored preference equals the token.
    /// </summary>
    void AssertDiscreet(string secret)
    {
        var log = string.Join('\n', Log.Lines);
        string[] secrets = [secret, cloud.Backend.Secret, NetworkManager.AccessToken, CloudSaveUtils.GetDeviceId(), "levelData"];
        Assert.All(secrets, each => Assert.DoesNotContain(each, log));
        Assert.DoesNotContain(NetworkManager.AccessToken, Prefs.Keys.Select(Prefs.Find));
    }

    sealed class Welcoming : SocialManager
    {
        protected override Task<SocialLoginResult> LoginGoogle() =>
            Task.FromResult(new SocialLoginResult { isSuccess = true, socialId = "social7" });
    }
}

/*
 * Checks what happens around the start of the SDK: the order of early events, a missing analytics
 * service, the push token, the permission request, the callback queue and rewarded ads. Each test
 * starts an SdkRun, sets the scene through its callback where the services must find it at start,
 * and moves time on by stepping the host or shifting the clock.
 */
namespace Nookery.Game.Tests;

public class StartUpTests
{
    [Fact]
    public void Early_events_follow_the_login_in_their_order()
    {
        using var sdk = new SdkRun();
        FIRhelper.logEvent("a", new() { ["count"] = 2, ["share"] = 0.5f, ["done"] = true });
        FIRhelper.setUserProperty("tier", "1");
        FIRhelper.logEvent("b", []);
        // Nothing is sent before the login, so the two events and the user property have to be
        // held until then.
        Assert.Empty(SdkRun.Analytics.Events.All);

        sdk.Host.Run(1);

        var events = SdkRun.Analytics.Events.All;
        // splash_session is taken out before comparing, so the list does not depend on where it
        // falls.
        Assert.Equal(["fir_init_1", "login", "a", "b", "fir_init_fetch_1", "fir_rm_fetch_1"],
            events.Select(sent => sent.Name).Where(name => name != "splash_session"));
        // Parameters change their type on the way: int becomes long, float becomes double and bool
        // becomes text.
        Assert.Equal([2L, 0.5, "True"], events.First(sent => sent.Name == "a").Parameters!.Values);
        Assert.Equal([("tier", "1")], SdkRun.Analytics.UserProperties.All);
    }

    [Fact]
    public void A_failing_analytics_service_leaves_the_local_configuration_in_force()
    {
        using var sdk = new SdkRun(() => SdkRun.Analytics.Missing = "UnavailableDisabled");
        FIRhelper.logEvent("a");
        sdk.Host.Run(1);

        Assert.Empty(SdkRun.Analytics.Events.All);
        Assert.Equal(1, Prefs.GetInt("cf_show_langage"));
    }

    [Fact]
    public void The_push_token_is_kept_and_passed_on_but_never_logged()
    {
        using var sdk = new SdkRun(() => SdkRun.Push.Token = "t0ken");
        sdk.Host.Run(1.1f);

        Assert.Equal(("t0ken", "t0ken"), (FIRhelper.Instance.gcm_id, SdkRun.Attribution.UninstallToken));
        Assert.Equal(["/topics/all"], SdkRun.Push.Topics);
        Assert.True(SdkRun.Attribution.IsStarted);
        // Looks through the whole log, since the token identifies the player's device.
        Assert.DoesNotContain(Log.Lines, line => line.Text.Contains("t0ken"));
    }

    [Fact]
    public void Leave_to_notify_is_asked_less_and_less_often()
    {
        using var sdk = new SdkRun(() => SdkRun.Push.NeedsPermission = true);
        List<int> askedOn = [];
        for (var day = 1; day <= 11; day++)
        {
            var before = SdkRun.Push.PermissionRequests;
            // The clock moves before each request, so day 1 is a full day after the start. The
            // expected gaps are 2, 2 and 5 days.
            Time.UtcNow += TimeSpan.FromDays(1);
            FIRhelper.requestPermissionNoti();
            if (SdkRun.Push.PermissionRequests > before)
                askedOn.Add(day);
        }

        Assert.Equal([1, 3, 5, 10], askedOn);
    }

    [Fact]
    public void The_queue_runs_what_is_due_in_order_whatever_the_time_scale_and_despite_a_fault()
    {
        using var sdk = new SdkRun();
        sdk.Host.ExpectsErrors = true;
        // Stops game time, so the delay of "late" can only run on unscaled time.
        Time.Scale = 0;
        var queue = AdsProcessCB.Instance();
        List<string> ran = [];
        queue.Enqueue(() => ran.Add("late"), 1);
        queue.Enqueue(() => queue.Enqueue(() => ran.Add("nested")));
        queue.Enqueue(() => throw new InvalidOperationException());
        var other = new Thread(() => AdsProcessCB.Instance().Enqueue(() => ran.Add("from afar")));
        other.Start();
        // Waiting for the thread puts its entry in the queue before the step, which makes the
        // order certain.
        other.Join();

        sdk.Host.Step();
        // "nested" is queued while the queue is being worked off. It lands behind "from afar" but
        // still runs in the same step, and the exception between them stops neither.
        Assert.Equal(["from afar", "nested"], ran);
        sdk.Host.Run(0.9f);
        Assert.Equal(2, ran.Count);
        sdk.Host.Run(0.2f);
        Assert.Equal("late", ran[^1]);
    }

    [Theory]
    [InlineData(0, AdsHelper.NoAd)]
    [InlineData(1, AdsHelper.NoAd)]
    [InlineData(2, AdsHelper.Shown)]
    public void A_rewarded_ad_pays_only_those_who_have_bought_it_off(int removed, int answer)
    {
        using var sdk = new SdkRun(() => Prefs.SetInt("key_mem_rm_ads", removed));
        List<AD_State> heard = [];

        // The host is not stepped before the check, so the reward has to be paid within the call
        // itself. Only the value 2 pays, while 0 and 1 both get NoAd and no callback.
        Assert.Equal(answer, AdsHelper.Instance.showGift("win_popup", 1, false, heard.Add));
        Assert.Equal(answer == AdsHelper.Shown ? [AD_State.AD_REWARD_OK] : [], heard);
    }
}

/*
 * Checks when a report given to a network's bridge reaches the listener of its signal. The
 * listener copies the current text of now, which changes between Receive and the next host step,
 * so the copied text tells the moment of the call.
 */
using static Nookery.Game.AdEventKind;
using static Nookery.Game.AdFormat;
using static Nookery.Game.AdNetwork;

namespace Nookery.Game.Tests;

public sealed class BridgeTests
{
    /// <summary>
    /// Timing depends on network and kind: AdMob passes a click on at once but a reward one frame
    /// later.
    /// </summary>
    [Theory]
    [InlineData(AdMob, Gift, Reward, "in the next frame")]
    [InlineData(AdMob, Full, Click, "at once")]
    [InlineData(Yandex, Banner, Click, "at once")]
    [InlineData(MyTarget, Banner, Click, "in the next frame")]
    [InlineData(Max, Gift, Click, "in the next frame")]
    [InlineData(AdMob, NtGift, Reward, "never")]
    [InlineData(AdMob, Banner, FailedToShow, "never")]
    [InlineData(AdMob, RectNt, Dismissed, "never")]
    [InlineData(AdMob, Full, FinishShow, "never")]
    [InlineData(AdMobLow, Gift, Loaded, "never")]
    public void A_report_reaches_its_listener(AdNetwork network, AdFormat format, AdEventKind kind, string expected)
    {
        using var run = new NetworkRun();
        var (now, heard) = ("at once", "never");
        AdsBridge.Signal(network, format, kind).Heard += _ => heard = now;

        AdsBridge.Of(network)!.Receive(new(kind, format, "here", "id-a"));
        now = "in the next frame";
        run.Host.Step();

        Assert.Equal(expected, heard);
    }
}

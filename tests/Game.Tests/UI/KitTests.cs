/*
 * Checks by simulated taps which widgets inside a dialog reach the handlers written for its root.
 * Each case spawns the dialog on a new canvas, lets it run briefly, taps one part by name and
 * reads the root's text.
 */
namespace Nookery.Game.Tests;

public sealed class KitTests : IDisposable
{
    readonly GameHost host = new(new() { Content = new Bundles() });

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("close", true)]
    [InlineData("claim", true)]
    [InlineData("toggle", true)]
    [InlineData("shade", false)]
    public void The_widgets_of_a_dialog_call_its_root(string part, bool calls)
    {
        // All three handlers set the same clock to 1, which reads 00:01, so the text proves that a
        // call came but not which widget made it.
        var dialog = Template.Parse("""
            <use template="ui/dialog" key="well_done" onClose="Text.SetClock(1)">
              <Text />
              <in path="panel">
                <use template="ui/offer-button" name="claim" rect="bottom 0 150 460 150" key="claim" onClick="Text.SetClock(1)" />
                <use template="ui/toggle" rect="center 0 200 200 120" onChanged="Text.SetClock(1)" />
              </in>
            </use>
            """).Spawn(new SceneObject("canvas").Add<Canvas>().Object);
        host.Run(0.1f);

        host.Tap(Canvas.ScreenPointOf(dialog.Branch().Single(obj => obj.Name == part)));

        Assert.Equal(calls ? "00:01" : "", dialog.Get<Text>()!.text);
    }
}

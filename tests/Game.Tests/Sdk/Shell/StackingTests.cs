/*
 * Checks how popups stack over their backdrop and how one screen hands over to the next. The
 * managers show views by type, so the empty subclasses exist to be told apart, and `View` builds a
 * template for each with a leaving clip of half a second. The tests run the host for longer than
 * that clip before they look at what is left.
 */
namespace Nookery.Game.Tests;

public sealed class LowerPopup : BasePopup;

public sealed class UpperPopup : BasePopup;

public sealed class FirstScreen : BaseScreen;

public sealed class SecondScreen : BaseScreen;

public class StackingTests
{
    [Fact]
    public void The_backdrop_follows_the_top_of_the_stack_and_a_cached_popup_comes_back()
    {
        using var run = new ShellRun();
        var manager = PopupManager.Instance;
        manager.templates.AddRange([View<LowerPopup>(), View<UpperPopup>()]);

        var lower = manager.ShowPopup<LowerPopup>();
        var upper = manager.ShowPopup<UpperPopup>(overlay: true);
        // The order of the children is the order of the stack: the backdrop sits directly below
        // the top popup and above the rest.
        Assert.Equal([lower.Object, manager.transparent, upper.Object], manager.parent.Children);

        Assert.True(manager.SequenceHidePopup());
        run.Host.Run(0.6f);
        Assert.Equal([manager.transparent, lower.Object], manager.parent.Children.Where(child => child.IsActive));

        Assert.Same(upper, manager.ShowPopup<UpperPopup>());
        // Without `overlay` the lower popup has to leave first, so the cached one is handed out at
        // once but is not active yet.
        Assert.False(upper.Object.IsActive);
        run.Host.Run(0.6f);
        Assert.Equal([manager.transparent, upper.Object], manager.parent.Children.Where(child => child.IsActive));

        manager.Release();
        Assert.Equal((false, true), (lower.Exists(), upper.Exists()));
    }

    [Fact]
    public void A_screen_that_leaves_slowly_does_not_unseat_the_next()
    {
        using var run = new ShellRun();
        var manager = ScreenManager.Instance;
        manager.templates.AddRange([View<FirstScreen>(), View<SecondScreen>()]);
        var hidden = 0;

        var first = manager.ShowScreen<FirstScreen>(hideCompletedCallback: () => hidden++);
        // The first screen is still playing its clip here. Its late end must call back once and
        // leave `currentScreen` alone.
        var second = manager.ShowScreen<SecondScreen>();
        run.Host.Run(1);

        Assert.Same(second, manager.currentScreen);
        Assert.Equal((1, false), (hidden, first.Object.IsActive));
    }

    static Template View<T>() => Template.Parse($"""
        <object rect="fill">
          <{typeof(T).Name} isCache="true" animation="." hideAnimationClip="Out" />
          <ClipPlayer><clip name="Out"><track scale="0: 1; 0.5: 0.9" /></clip></ClipPlayer>
        </object>
        """);
}

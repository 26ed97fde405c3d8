/*
 * Tests small timed widgets one by one: a running counter, a chain of delayed actions, and players
 * of skeleton clips. Make wraps the given components in one object and spawns it; the test then
 * advances the host's clock and reads the component's state. The waits are set just before and
 * just after the moment a change is due.
 */
namespace Nookery.Game.Tests;

public sealed class SmallWidgetTests : IDisposable
{
    readonly GameHost host = new(new() { Assemblies = [typeof(PopupUI).Assembly], Content = new Bundles() });

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The value is written without a leading zero, so 0.5 ends as .5. The colour wraps the number
    /// alone: the prefix stays outside the tag, and the suffix follows after a space.
    /// </summary>
    [Theory]
    [InlineData("value2='12.5'", "12.5")]
    [InlineData("value2='3'", "3")]
    [InlineData("value2='0.5'", ".5")]
    [InlineData("value2='7' color='#FF0000' strPre='+' strAf='coins'", "+<color=#FF0000>7</color> coins")]
    public void A_counter_ends_on_its_value(string fields, string expected)
    {
        var text = Make($"<Text /><DOTextRun {fields} />").Get<Text>()!;
        host.Run(1.1f);

        Assert.Equal(expected, text.text);
    }

    [Fact]
    public void Skipping_a_wait_fires_that_action_and_counts_the_next_from_there()
    {
        var sequence = Make("""
            <SequenceAppend><listAction><step delay='1' /><step delay='5' /><step delay='1' /></listAction></SequenceAppend>
            """).Get<SequenceAppend>()!;
        host.Run(1.5f);
        // The first action fired at 1 second. Skipping at 1.5 fires the second at once, so the
        // third is due at 2.5: it is still waiting at 2.4 and done at 2.6.
        sequence.NextStepDelay();
        host.Run(0.9f);
        Assert.Equal([true, true, false], sequence.listAction.Select(step => step.isCallBack));

        host.Run(0.2f);
        Assert.True(sequence.listAction[2].isCallBack);
    }

    [Fact]
    public void A_replaced_clip_never_calls_back_and_a_loop_only_once()
    {
        var handle = Make("<Skeleton figure='figures/cat' /><AnimHander />").Get<AnimHander>()!;
        List<string> calls = [];
        handle.SetAnim("jump", onComplete: () => calls.Add("first"));
        // Replacing the clip drops the first callback for good. The loop runs for four seconds but
        // may report only its first completion.
        handle.SetAnim("jump", loop: true, onComplete: () => calls.Add("second"));
        host.Run(4);

        Assert.Equal(["second"], calls);
    }

    [Fact]
    public void A_sequence_without_any_known_clip_lets_the_frame_end()
    {
        var player = Make("""
            <Skeleton figure='figures/cat' />
            <SequenceSkeletonGraphic anims='jump sleep'><sequenceInfos><step anim='fly' /></sequenceInfos></SequenceSkeletonGraphic>
            """).Get<SequenceSkeletonGraphic>()!;
        host.Run(0.1f);

        Assert.Equal((1.2f, 2f), (player.RunSequence(2, 0), player.RunSequence(1, 0)));
    }

    [Fact]
    public void Two_clips_take_turns_each_for_its_own_time()
    {
        var skeleton = Make("""
            <Skeleton figure='figures/cat' />
            <AnimHander />
            <BoxSplash animHander='.' name1='idle' delay1='2' name2='look' delay2='3' />
            """).Get<Skeleton>()!;

        // The waits add up to 1.9, 2.1, 4.9 and 5.2 seconds, which straddle the changes at 2, when
        // idle ends, and at 5, when look has had its 3 seconds.
        foreach (var (seconds, clip) in (IEnumerable<(float, string)>)[(1.9f, "idle"), (0.2f, "look"), (2.8f, "look"), (0.3f, "idle")])
        {
            host.Run(seconds);
            Assert.Equal(clip, skeleton.Current()?.Name);
        }
    }

    /// <summary>
    /// Several components may be passed side by side, as they all end up on the same object.
    /// </summary>
    static SceneObject Make(string components) => Template.Parse($"<object>{components}</object>").Spawn();
}

namespace Nookery.Game.Tests;

public sealed class SmallWidgetTests : IDisposable
{
    readonly GameHost host = new(new() { Assemblies = [typeof(PopupUI).Assembly], Content = new Bundles() });

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("value2='12.5'", "12.5")]
    [InlineData("value2='3'", "3")]
    [InlineData("value2='0.5'", ".5")]
    [InlineData("value2='7' color='#FF0000' strPre='+' strAf='coins'", "+<color=#FF0000>7</color> coins")]
    public void ACounterEndsOnItsValue(string fields, string expected)
    {
        var text = Make($"<Text /><DOTextRun {fields} />").Get<Text>()!;
        host.Run(1.1f);

        Assert.Equal(expected, text.text);
    }

    [Fact]
    public void SkippingAWaitFiresThatActionAndCountsTheNextFromThere()
    {
        var sequence = Make("""
            <SequenceAppend><listAction><step delay='1' /><step delay='5' /><step delay='1' /></listAction></SequenceAppend>
            """).Get<SequenceAppend>()!;
        host.Run(1.5f);
        sequence.NextStepDelay();
        host.Run(0.9f);
        Assert.Equal([true, true, false], sequence.listAction.Select(step => step.isCallBack));

        host.Run(0.2f);
        Assert.True(sequence.listAction[2].isCallBack);
    }

    [Fact]
    public void AReplacedClipNeverCallsBackAndALoopOnlyOnce()
    {
        var handle = Make("<Skeleton figure='figures/cat' /><AnimHander />").Get<AnimHander>()!;
        List<string> calls = [];
        handle.SetAnim("jump", onComplete: () => calls.Add("first"));
        handle.SetAnim("jump", loop: true, onComplete: () => calls.Add("second"));
        host.Run(4);

        Assert.Equal(["second"], calls);
    }

    [Fact]
    public void ASequenceWithoutAnyKnownClipLetsTheFrameEnd()
    {
        var player = Make("""
            <Skeleton figure='figures/cat' />
            <SequenceSkeletonGraphic anims='jump sleep'><sequenceInfos><step anim='fly' /></sequenceInfos></SequenceSkeletonGraphic>
            """).Get<SequenceSkeletonGraphic>()!;
        host.Run(0.1f);

        Assert.Equal((1.2f, 2f), (player.RunSequence(2, 0), player.RunSequence(1, 0)));
    }

    [Fact]
    public void TwoClipsTakeTurnsEachForItsOwnTime()
    {
        var skeleton = Make("""
            <Skeleton figure='figures/cat' />
            <AnimHander />
            <BoxSplash animHander='.' name1='idle' delay1='2' name2='look' delay2='3' />
            """).Get<Skeleton>()!;

        foreach (var (seconds, clip) in (IEnumerable<(float, string)>)[(1.9f, "idle"), (0.2f, "look"), (2.8f, "look"), (0.3f, "idle")])
        {
            host.Run(seconds);
            Assert.Equal(clip, skeleton.Current()?.Name);
        }
    }

    static SceneObject Make(string components) => Template.Parse($"<object>{components}</object>").Spawn();
}

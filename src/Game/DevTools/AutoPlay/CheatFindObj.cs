namespace Nookery.Game;

/// <summary>The testers' panel in a search.</summary>
public sealed class CheatFindObj : AutoPlayPanel
{
    LevelFindObject? levelFindObject;

    public void SetLevelFind(LevelFindObject level) => levelFindObject = level;

    public override void CompleteLv() => levelFindObject.OrNull()?.Win();

    /// <summary>Finds one thing a second, and goes round again for what a miss has blocked.</summary>
    public override void AutoPlayLv()
    {
        if (isAutoMode || levelFindObject.OrNull() is not { isCompelte: false } level)
        {
            TurnOffCheat();
            return;
        }

        TurnOnCheat();
        var steps = Tween.Sequence().Wait(1);
        foreach (var thing in level.objFinds.Where(static thing => !thing.isComplete))
            steps.Call(thing.TapOn).Call(thing.TapOut).Wait(1);

        Play(steps.Wait(1), then: () =>
        {
            TurnOffCheat();
            AutoPlayLv();
        });
    }
}

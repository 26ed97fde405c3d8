namespace Nookery.Game;

/// <summary>All of a search scene that is nothing to find: a tap on it is a miss.</summary>
public sealed class BlankSpace : QuickTap
{
    const float BlockSeconds = 1;

    protected override float LongestTap => 0.15f;

    protected override void OnTapped() => levelFindObject.uiScreenMenuFind.SetTimeDelay(BlockSeconds);
}

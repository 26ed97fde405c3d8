namespace Nookery.Game;

/// <summary>Takes a figure through a round of clips, over and over, holding each for a time left to chance.</summary>
public sealed class Level5116_AnimationInteract : Component, IRoomScript
{
    public List<SequenceInfo> sequences = [];
    public ClipPlayer animator;

    public void Declare(Needs needs)
    {
        needs.AtLeast(1, sequences);
        needs.Player(animator).Clips(sequences.Select(static step => step.stateName));
        needs.Reaction(Interact).Exactly(1);
    }

    public void Interact() => Run(Rounds());

    IEnumerator<Wait> Rounds()
    {
        for (var i = 0; ; i = (i + 1) % sequences.Count)
        {
            animator.CrossFade(sequences[i].stateName, 0.1f);
            yield return Wait.Seconds(Dice.Range(sequences[i].minDuration, sequences[i].maxDuration));
        }
    }

    /// <summary>A clip, and between how many seconds it is held.</summary>
    public sealed class SequenceInfo
    {
        public string stateName = "";
        public float minDuration, maxDuration;
    }
}

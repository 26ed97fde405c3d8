namespace Nookery.Game;

/// <summary>One clip of a <see cref="SequenceSkeletonGraphic"/> and the pause after it.</summary>
public class SequenceInfo
{
    public string anim = "";
    public float delay;
    public bool isLoop;
}

/// <summary>Plays a list of clips on the skeleton of the same object, round and round.</summary>
public class SequenceSkeletonGraphic : Component
{
    const float LongestOneShot = 2;

    public SequenceInfo[] sequenceInfos = [];

    /// <summary>The clips that <see cref="RunSequence"/> chooses from.</summary>
    public string[] anims = [];

    Routine? playing;

    protected override void OnEnabled()
    {
        if (Get<Skeleton>() is { } skeleton)
            playing = Run(PlayAll(skeleton));
    }

    protected override void OnDisabled() => playing?.Stop();

    /// <summary>Queues one of <see cref="anims"/>, cut to two seconds, and gives the time for which it will play.</summary>
    public float RunSequence(int index, float delay)
    {
        if (!Object.IsActiveInScene || anims.Length == 0 || Get<Skeleton>() is not { } skeleton)
            return 0;

        var clip = anims[index % anims.Length];
        if (!skeleton.HasClip(clip))
            return 0;

        skeleton.Queue(clip, after: delay > 0 ? delay : null);
        var length = skeleton.LengthOf(clip);
        if (length > LongestOneShot)
            skeleton.QueueRest(after: delay + LongestOneShot);

        return Math.Min(length, LongestOneShot);
    }

    IEnumerator<Wait> PlayAll(Skeleton skeleton)
    {
        while (true)
        {
            var firstFrame = Time.Frame;
            skeleton.ClearTracks();
            foreach (var step in sequenceInfos)
            {
                if (!skeleton.HasClip(step.anim))
                    continue;

                skeleton.Play(step.anim, step.isLoop);
                yield return Wait.Seconds(skeleton.LengthOf(step.anim) + step.delay);
            }

            // A round that took no time must not hold the frame.
            if (Time.Frame == firstFrame)
                yield return Wait.Frame;
        }
    }
}

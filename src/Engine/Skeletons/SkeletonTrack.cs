/*
 * Keeps one track's clips in time and writes their blended values into the owner's pose. Play and
 * Queue decide which playback is current, and each replaced one hangs behind its successor as a
 * chain through Fading. Advance moves that chain on, raises events and completions through the
 * owner, and starts waiting playbacks when they are due. Handlers may play or clear clips in
 * mid-step, so the code checks after each call that its playback still stands.
 */
using System.Buffers;

namespace Nookery.Engine;

/// <summary>One track of a skeleton: the clip that plays, those that fade out behind it and those that wait for their turn.</summary>
sealed class SkeletonTrack(Skeleton owner)
{
    // Clips replaced faster than they blend in would pile up; beyond this depth nobody sees them.
    const int MostFading = 4;

    readonly List<Playback> waiting = [];

    public Playback? Current { get; set; }

    public void Play(Playback playback)
    {
        waiting.Clear();
        TakeOver(playback);
    }

    public void Queue(Playback playback)
    {
        // On an empty track a playback without a positive wait starts at once, as there is no pass
        // to wait for.
        if (Current == null && waiting.Count == 0 && playback.Wait is not > 0)
            TakeOver(playback);
        else
            waiting.Add(playback);
    }

    public void Clear()
    {
        waiting.Clear();
        Current = null;
    }

    public void Advance(float seconds)
    {
        while (waiting.Count > 0 && SecondsUntil(waiting[0]) is var due && due <= seconds)
        {
            var next = waiting[0];
            Run((float)due, next.Wait == null);
            // What is left of the step goes to the next clip: with 0.016 s to run and 0.01 due, it
            // starts 0.006 s in.
            seconds -= (float)due;

            // A handler has played something else in the meantime.
            if (waiting.Count == 0 || waiting[0] != next)
                return;

            waiting.RemoveAt(0);
            TakeOver(next);
        }

        Run(seconds, toEndOfPass: false);
    }

    public void WriteTo(Span<float> pose)
    {
        if (Current != null)
            Write(Current, pose);
    }

    void Write(Playback playback, Span<float> pose)
    {
        var share = BlendedIn(playback);
        if (share >= 1)
        {
            playback.Clip.WriteTo(pose, playback.TimeInClip);
            return;
        }

        var borrowed = ArrayPool<float>.Shared.Rent(pose.Length);
        var before = borrowed.AsSpan(0, pose.Length);
        pose.CopyTo(before);
        // The older clips write onto a copy of the same underlying values, so a bone that only
        // they move glides back to those.
        Write(playback.Fading!, before);
        playback.Clip.WriteTo(pose, playback.TimeInClip);
        Pose.Blend(before, pose, share);
        ArrayPool<float>.Shared.Return(borrowed);
    }

    float BlendedIn(Playback playback)
    {
        var mix = playback.Fading == null ? 0 : playback.Mix ?? owner.MixBetween(playback.Fading.Name, playback.Name);
        // With a mix of 0.2 s, an age of 0.05 gives a share of 0.25. Without a fading clip the
        // share is 1, so Write never follows a null link.
        return mix > 0 ? playback.Age / mix : 1;
    }

    void TakeOver(Playback playback)
    {
        // A clip that was replaced before anyone saw it has nothing to fade out.
        playback.Fading = Current is { HasAdvanced: false } ? Current.Fading : Current;
        Current = playback;

        Playback? oldest = playback;
        for (var depth = 0; depth < MostFading; depth++)
            oldest = oldest?.Fading;

        oldest?.Fading = null;
    }

    double SecondsUntil(Playback next)
    {
        if (next.Wait is { } wait)
            return Math.Max(0, wait);

        return Current == null ? 0 : Math.Max(0, EndOfPass(Current) - Current.Clock);
    }

    /// <summary>
    /// The small addend counts a clock that rounding left just short of a boundary as already in
    /// the next pass.
    /// </summary>
    static long PassOf(Playback playback) =>
        playback.Loops && playback.Clip.Length > 0 ? (long)(playback.Clock / playback.Clip.Length + 1e-9) : 0;

    static double EndOfPass(Playback playback) => (PassOf(playback) + 1) * (double)playback.Clip.Length;

    void Run(float seconds, bool toEndOfPass)
    {
        // All waits run down together, not one after another; a null wait stays null.
        foreach (var next in waiting)
            next.Wait -= seconds;

        if (Current is not { } playback)
            return;

        for (var link = playback; link != null; link = link.Fading)
        {
            link.Age += seconds;
            if (link != playback)
                link.Clock += seconds;

            if (BlendedIn(link) >= 1)
                link.Fading = null;
        }

        // Set before the handlers run, so that a clip they start fades out from this one.
        playback.HasAdvanced = true;
        // Aiming at the exact end keeps float rounding from stopping just short of the completion.
        var target = toEndOfPass ? Math.Max(playback.Clock, EndOfPass(playback)) : playback.Clock + seconds;
        if (Report(playback, target))
            playback.Clock = target;
    }

    /// <summary>Raises the events and completions up to a time; false when a handler has replaced or moved the playback.</summary>
    bool Report(Playback playback, double target)
    {
        var jumps = playback.Jumps;
        var repeats = playback.Loops && playback.Clip.Length > 0;
        while (!playback.IsFinished && !ReferenceEquals(playback.Clip, FigureClip.Rest))
        {
            var end = EndOfPass(playback);
            var start = end - playback.Clip.Length;
            var from = playback.Clock;
            foreach (var (name, time) in playback.Clip.Events)
            {
                // An event exactly at the target is left for the next step, which includes its
                // start, unless this step completes the pass.
                if (start + time < from || (start + time >= target && target < end))
                    continue;

                owner.RaiseEvent(playback, name);
                if (Current != playback || playback.Jumps != jumps)
                    return false;
            }

            if (target < end)
                break;

            playback.Clock = Math.Max(from, end);
            playback.IsFinished = !repeats;
            owner.RaiseCompletion(playback);
            if (Current != playback || playback.Jumps != jumps)
                return false;
        }

        return true;
    }
}

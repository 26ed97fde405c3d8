using System.Diagnostics;

namespace Nookery.Engine.Windowing;

/// <summary>Sleeps away what a frame leaves of its time, and measures how long frames really take.</summary>
sealed class FramePacer
{
    readonly Stopwatch watch = new();
    double due;
    double lastFrame;

    /// <summary>Waits until the next frame is due and returns the seconds since the last one.</summary>
    public float Wait(int framesPerSecond)
    {
        // Started here, so that the first frame does not take the loading before it for time that has passed in the game.
        watch.Start();

        var period = 1.0 / framesPerSecond;
        var now = watch.Elapsed.TotalSeconds;

        // Counting from when the last frame was due evens out inexact sleeps, but a long stall is not caught up on.
        due = Math.Max(due + period, now - period / 2);
        if (due > now)
            Thread.Sleep((int)Math.Round((due - now) * 1000));

        now = watch.Elapsed.TotalSeconds;
        var seconds = now - lastFrame;
        lastFrame = now;
        return (float)seconds;
    }
}

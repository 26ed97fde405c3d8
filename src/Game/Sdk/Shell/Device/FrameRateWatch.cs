/*
 * Smooths the frame times it is given and sorts the frames into slow, very slow and fast after a
 * warm-up. Runs are reset by fast frames, while the totals keep growing. When either pattern of
 * slowness appears, it calls ApplyLowEndSettings, whose flag ends the counting.
 */
namespace Nookery.Game;

/// <summary>Tells a weak machine by its slow frames: long runs of them, or too large a share.</summary>
public sealed class FrameRateWatch
{
    const float WarmUpSeconds = 5;
    const float CalmSeconds = 5;
    const float VerySlowRate = 15;

    float timeTurnEnter;
    float time4countCon5;
    float deltaTime;
    int countLowFps;
    int countLowFpsCon;
    int countLowFpsCon5;
    int countVerylow;
    int countVerylowCon;
    int countHighFps;

    public void CountFrame(float seconds)
    {
        timeTurnEnter += seconds;
        if (timeTurnEnter < WarmUpSeconds || AutoPerformanceOptimizer.Current is not { devicesIsLowEnd: false } optimizer)
            return;

        // Moves a tenth of the way to each new frame time. It starts from 0, so at a steady 20
        // frames a second the first ten still count as fast.
        deltaTime += (seconds - deltaTime) * 0.1f;
        if (1 / deltaTime >= optimizer.FPSDetectLowEnd)
        {
            countLowFpsCon = countVerylowCon = 0;
            countHighFps++;
            // This run survives short recoveries, ending only when the last slow frame is over
            // five seconds back.
            if (timeTurnEnter - time4countCon5 > CalmSeconds)
                countLowFpsCon5 = 0;
            return;
        }

        countLowFps++;
        countLowFpsCon++;
        countLowFpsCon5++;
        time4countCon5 = timeTurnEnter;
        if (1 / deltaTime <= VerySlowRate)
        {
            countVerylow++;
            countVerylowCon++;
        }

        if (IsSlowForLong)
        {
            Log.Info("low=detect1");
            optimizer.ApplyLowEndSettings(4);
        }
        else if (IsSlowTooOften)
        {
            Log.Info("low=detect2");
            optimizer.ApplyLowEndSettings(5);
        }
    }

    bool IsSlowForLong =>
        countVerylowCon >= 300 || countLowFpsCon >= 500 || countLowFpsCon5 >= 600 || (countLowFps > 1000 && countHighFps <= 200);

    /// <summary>
    /// Compares slow frames with fast ones, not with the total: 170 slow and 850 fast give 20 and
    /// qualify. The first check prevents a division by zero.
    /// </summary>
    bool IsSlowTooOften => countHighFps > 0 && countLowFps + countHighFps > 1000
        && (countLowFps * 100 / countHighFps >= 20 || countVerylow * 100 / countHighFps >= 15);
}

using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Reports;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;
using Nookery.Engine.Windowing;

namespace Nookery.Benchmarks;

/// <summary>Runs the benchmarks and holds their figures against the engine's promises.</summary>
static class Program
{
    static int Main()
    {
        // In this process, so that nothing is built again and both sides of a comparison share one driver.
        var job = Job.Default.WithToolchain(InProcessEmitToolchain.Instance).WithWarmupCount(4).WithIterationCount(12);
        var config = DefaultConfig.Instance.AddJob(job).WithArtifactsPath(Path.Combine(AppContext.BaseDirectory, "results"));
        var frames = BenchmarkRunner.Run<FrameBenchmarks>(config).Reports;
        var rooms = BenchmarkRunner.Run<RoomBenchmarks>(config).Reports;
        if (frames.IsEmpty || rooms.IsEmpty || frames.Concat(rooms).Any(report => report.ResultStatistics is null))
        {
            Console.WriteLine("Not every benchmark ran. The frames need a screen; a virtual one will do.");
            return 1;
        }

        var allKept = true;
        foreach (var pair in frames.GroupBy(report => report.BenchmarkCase.Parameters.DisplayInfo))
        {
            var bare = pair.Single(report => report.BenchmarkCase.Descriptor.Baseline);
            var engine = pair.Single(report => report != bare);
            Hold($"Cost of a frame against the bare loop {pair.Key}", Milliseconds(engine) / Milliseconds(bare), 2);
        }

        Hold("Bytes allocated in 600 steady frames", BytesOfSteadyFrames(600), 0);
        Hold("Milliseconds to make a room of 40 items", Milliseconds(rooms[0]), 1000 / 60.0);
        return allKept ? 0 : 1;

        void Hold(string what, double figure, double limit)
        {
            allKept &= figure <= limit;
            Console.WriteLine($"{(figure <= limit ? "kept  " : "MISSED")} {what}: {figure:0.##} (at most {limit:0.##})");
        }
    }

    // The best round, because other work on the machine only ever adds time.
    static double Milliseconds(BenchmarkReport report) => report.ResultStatistics!.Min / 1e6;

    // The table's column counts the whole process, the benchmark's own threads too; this counts the game's thread to the byte.
    static long BytesOfSteadyFrames(int count)
    {
        using var host = FullRoom.NewHost();
        using var window = new GameWindow(host, "Nookery benchmarks", (270, 480));
        FullRoom.Furnish();
        for (var frame = 0; frame < 30; frame++)
            window.Step();

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var frame = 0; frame < count; frame++)
            window.Step();

        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}

using BenchmarkDotNet.Attributes;

namespace Nookery.Benchmarks;

/// <summary>Making a room of 40 items from its loaded template. Taking it down again is counted in, to be on the safe side.</summary>
[MemoryDiagnoser]
public class RoomBenchmarks
{
    GameHost host;
    Template room;

    [GlobalSetup]
    public void Load()
    {
        host = FullRoom.NewHost();
        room = Template.Parse(FullRoom.Items(40));
    }

    [GlobalCleanup]
    public void Close() => host.Dispose();

    [Benchmark]
    public void MakeRoom()
    {
        var copy = room.Spawn();
        host.Step();
        copy.Destroy();
    }
}

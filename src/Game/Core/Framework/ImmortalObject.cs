namespace Nookery.Game;

/// <summary>Lends frames, countdowns and routines to code that has no object of its own. It outlives every scene.</summary>
public sealed class ImmortalObject : Component
{
    static readonly List<Helper.Counter> counters = [];

    /// <summary>Raised each frame with its game seconds.</summary>
    public event Action<float>? OnUpdate;

    public static ImmortalObject? Instance { get; private set; }

    protected override void OnCreated()
    {
        Instance = this;
        Object.SurvivesScenes = true;
        counters.Clear();
    }

    protected override void OnFrame()
    {
        for (var i = 0; i < counters.Count; i++)
            counters[i].UpdateCounter(Time.Delta);
        OnUpdate?.Invoke(Time.Delta);
    }

    public void AddCounter(Helper.Counter counter) => counters.Add(counter);

    /// <summary>Restarts the first counter that has run out, or adds one.</summary>
    public Helper.Counter GetCounter(float duration, Action? complete)
    {
        if (counters.Find(counter => !counter.IsActive) is { } idle)
        {
            idle.Setup(duration, complete);
            return idle;
        }

        AddCounter(new(duration, complete));
        return counters[^1];
    }
}

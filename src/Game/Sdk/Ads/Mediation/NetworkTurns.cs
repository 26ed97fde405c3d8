namespace Nookery.Game;

/// <summary>One track's way through its order of networks: whose turn it is to show, and how far the running load has got.</summary>
public sealed class NetworkTurns
{
    readonly Queue<int> toLoad = [];
    long lastWalk;

    /// <summary>Starts one network's load. False where there is nobody to ask.</summary>
    public delegate bool Asker(int code, AdCallBack heard);

    /// <summary>The entry of the circle that the next show tries first.</summary>
    public int Position { get; set; }

    /// <summary>Hears how the running load ends. A later request takes its place.</summary>
    public AdCallBack? Waiting { get; set; }

    public void Fit(StepShow order)
    {
        if (Position >= order.stepShowCircle.Count)
            Position = 0;
    }

    /// <summary>The circle once round from the position, and then the retries.</summary>
    public List<int> Upcoming(StepShow order)
    {
        Fit(order);
        return [.. order.stepShowCircle.Skip(Position), .. order.stepShowCircle.Take(Position), .. order.stepShowRe];
    }

    /// <summary>Hands the tries out one by one. Each of the first <paramref name="circle"/> that is taken moves the position on.</summary>
    public IEnumerable<int> Take(IEnumerable<int> tries, int circle)
    {
        foreach (var (index, code) in tries.Index())
        {
            if (index < circle)
                Position = (Position + 1) % circle;
            yield return code;
        }
    }

    public IEnumerable<int> Take(StepShow order) => Take(Upcoming(order), order.stepShowCircle.Count);

    /// <summary>Lines the order up for loading, so that the ad which loads first is the one that the next show tries first.</summary>
    public void PlanLoad(StepShow order, AdCallBack? answer)
    {
        Waiting = answer;
        toLoad.Clear();
        Upcoming(order).ForEach(toLoad.Enqueue);
    }

    /// <summary>Starts the planned load, unless the last one has only just begun: that one then answers.</summary>
    public bool LoadIfDue(Asker ask)
    {
        if (AdsHelper.checkDeltaTimeLoadAd(lastWalk) is not (> 0 and var now))
            return false;

        lastWalk = now;
        Load(ask);
        return true;
    }

    /// <summary>Asks one network after another until one has an ad.</summary>
    public void Load(Asker ask)
    {
        while (toLoad.TryDequeue(out var code))
        {
            if (ask(code, Heard))
                return;
        }

        Answer(AD_State.AD_LOAD_FAIL);

        void Heard(AD_State state)
        {
            if (state == AD_State.AD_LOAD_OK)
                Answer(state);
            else
                Load(ask);
        }
    }

    void Answer(AD_State state)
    {
        (var waiting, Waiting) = (Waiting, null);
        waiting?.Invoke(state);
    }
}

namespace Nookery.Engine;

/// <summary>Plays a host by hand: lets time pass and touches the screen as a player would.</summary>
public static class Hand
{
    public static void Run(this GameHost host, float seconds)
    {
        for (var frames = (int)MathF.Ceiling(seconds / GameHost.FrameSeconds - 0.01f); frames > 0; frames--)
            host.Step();
    }

    /// <summary>Steps until the condition holds, and fails when that takes more than the given seconds of the host's real time.</summary>
    public static void RunUntil(this GameHost host, Func<bool> condition, float atMost = 30,
        [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string what = "")
    {
        var deadline = Time.Real + atMost;
        while (!condition())
        {
            if (Time.Real > deadline)
                throw new TimeoutException($"Still not true after {atMost} s: {what}");
            host.Step();
        }
    }

    public static void Press(this GameHost host, Vector2 at)
    {
        Input.Feed(TouchPhase.Began, at);
        host.Step();
    }

    public static void MoveTo(this GameHost host, Vector2 to, int frames = 10)
    {
        var from = Input.Pointer;
        for (var frame = 1; frame <= frames; frame++)
        {
            Input.Feed(TouchPhase.Moved, Vector2.Lerp(from, to, (float)frame / frames));
            host.Step();
        }
    }

    public static void Release(this GameHost host)
    {
        Input.Feed(TouchPhase.Ended, Input.Pointer);
        host.Step();
    }

    public static void Tap(this GameHost host, Vector2 at)
    {
        host.Press(at);
        host.Release();
    }

    public static void Drag(this GameHost host, Vector2 from, Vector2 to, int frames = 10)
    {
        host.Press(from);
        host.MoveTo(to, frames);
        host.Release();
    }
}

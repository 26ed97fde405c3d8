namespace Nookery.Services;

/// <summary>An answer that comes as from the outside world: a moment later, on another thread.</summary>
static class Late
{
    public const float Seconds = 0.1f;

    public static Task<T> Answer<T>(T value)
    {
        var answer = new TaskCompletionSource<T>();
        Background.Answer(Seconds, () => answer.SetResult(value));
        return answer.Task;
    }
}

namespace Nookery.Game;

/// <summary>Plays a list of clips one after another on a figure, and calls back when the last one starts.</summary>
public sealed class AnimSequenceStateMachine(Skeleton? anim, IReadOnlyList<string> animNames)
{
    int currentIndex;
    bool isLoopLast = true;
    Action? onFinishedCallback;

    public enum State { Idle, PlayingAnim, Finished }

    public State currentState { get; private set; }

    /// <summary>A list of one clip calls back at the end of its first pass.</summary>
    public void StartSequence(bool isLoop)
    {
        if (!anim.Exists() || animNames.Count == 0)
            return;

        (currentIndex, isLoopLast, currentState) = (0, isLoop, State.PlayingAnim);
        PlayCurrent();
    }

    public void SetOnFinishedCallback(Action? callback) => onFinishedCallback = callback;

    public void Stop()
    {
        anim.OrNull()?.ClearTrack(0);
        currentState = State.Idle;
    }

    void PlayCurrent() => anim!.Show(animNames[currentIndex], loop: isLoopLast && currentIndex == animNames.Count - 1).Then(Advance);

    void Advance()
    {
        if (currentState != State.PlayingAnim)
            return;

        if (++currentIndex < animNames.Count)
            PlayCurrent();
        if (currentIndex < animNames.Count - 1)
            return;

        currentState = State.Finished;
        (var finished, onFinishedCallback) = (onFinishedCallback, null);
        finished?.Invoke();
    }
}

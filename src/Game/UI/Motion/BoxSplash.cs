namespace Nookery.Game;

/// <summary>Plays two clips in turn, each for its own time. A negative time ends the turns.</summary>
public class BoxSplash : Component
{
    public string name1 = "";
    public float delay1;
    public string name2 = "";
    public float delay2;
    public AnimHander animHander;

    float timeDelay;
    int idx;

    protected override void OnEnabled() => Play(name1, delay1);

    protected override void OnFrame()
    {
        if (timeDelay < 0)
            return;

        timeDelay -= Time.Delta;
        if (timeDelay > 0)
            return;

        if (++idx % 2 == 1)
            Play(name2, delay2);
        else
            Play(name1, delay1);
    }

    void Play(string clip, float seconds)
    {
        animHander.SetAnim(clip);
        timeDelay = seconds;
    }
}

namespace Nookery.Game;

/// <summary>The music of a VIP room, which begins with the level or a little after the room appears.</summary>
public sealed class VIP_BGM : Component
{
    public Sound? bgm;
    public float volume = 0.5f;
    public bool isPlayEarly;
    public float delayTime;

    protected override void OnStarted()
    {
        if (isPlayEarly)
            CallAfter(delayTime, Play);
    }

    public void PlayBGM()
    {
        if (!isPlayEarly)
            Play();
    }

    void Play() => AudioManager.Instance.PlayMusic(bgm, volume, isLoop: true);
}

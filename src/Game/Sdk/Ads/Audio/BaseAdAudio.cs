namespace Nookery.Game;

/// <summary>The networks of audio ads, by their numbers in the rotation.</summary>
public enum AdAudioType { Odeeo, Audiomob }

/// <summary>One network of audio ads. As it stands it plays none: a show is logged, and answers with no ad.</summary>
public abstract class BaseAdAudio(AdAudioType type, string label) : AdProvider
{
    public AdAudioType typeAdAudio = type;

    public override int Kind => (int)typeAdAudio;

    public virtual BaseAdAudio? show(Canvas cv, CanvasRect rectTf) => Note("show1");

    public virtual BaseAdAudio? show(int xOffset, int yOffset, int size) => Note("show2");

    public virtual BaseAdAudio updatePos(Canvas cv, CanvasRect rectTf) => this;

    public abstract void hideAds();

    public virtual void close() { }

    /// <summary>It is willing to take its turn.</summary>
    public virtual bool isShow() => true;

    protected BaseAdAudio? Note(string line)
    {
        Log.Info($"tesskit: adau {label} {line}");
        return null;
    }
}

/// <summary>The first network of audio ads.</summary>
public sealed class OdeeoAd() : BaseAdAudio(AdAudioType.Odeeo, "Odeeo")
{
    public bool isInit { get; private set; }

    public override void hideAds() => Object.SetActive(false);

    public void OnInitializationSuccess()
    {
        Note("OnInitializationSuccess");
        isInit = true;
    }

    public void OnInitializationFailed(int errorParam, string error)
    {
        Note($"OnInitializationFailed={errorParam}, msg={error}");
        isInit = false;
    }
}

/// <summary>The second, which may play only so many in a run.</summary>
public sealed class AudiomobAd() : BaseAdAudio(AdAudioType.Audiomob, nameof(AudiomobAd))
{
    /// <summary>What takes the touches on its banner.</summary>
    public SceneObject? eventSys;

    public static int CountShow { get; set; }

    public override void hideAds() => eventSys?.SetActive(false);

    public override bool isShow() => CountShow < AdAudioHelper.CfCountShowAudioMob;
}

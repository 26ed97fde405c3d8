namespace Nookery.Game;

/// <summary>The few moves that the scripts of rooms share.</summary>
public static class RoomScripting
{
    /// <summary>A delayed call in real time that never outlives the room.</summary>
    public static Tween Later(this Component script, float seconds, Action action) =>
        Tween.Delay(seconds, action).WithId(script).EndsWith(script.Object);

    /// <summary>Switches a figure on and starts a clip.</summary>
    public static Playback Show(this Skeleton figure, string clip, bool loop = false, int track = 0, float? mix = null)
    {
        figure.Object.SetActive(true);
        return figure.Play(clip, loop, track, mix);
    }

    /// <summary>Switches on an object that makes a noise by itself. From then on it follows the sound switch.</summary>
    public static void ShowIfAudible(this SoundSource source) => source.Object.Parent!.Add<Ambience>().Begin(source.Object);
}

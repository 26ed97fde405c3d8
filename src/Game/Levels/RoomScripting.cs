namespace Nookery.Game;

/// <summary>The few moves that the scripts of rooms share.</summary>
public static class RoomScripting
{
    const float LongestWait = 5;

    /// <summary>A delayed call in real time that never outlives the room.</summary>
    public static Tween Later(this Component script, float seconds, Action action) =>
        Tween.Delay(seconds, action).WithId(script).EndsWith(script.Object);

    /// <summary>Waits five seconds of game time at most. The room keeps the wait, since a replay switches its scripts off.</summary>
    public static void AsSoonAs(this Component inRoom, Func<bool> isOpen, Action action)
    {
        inRoom.Object.GetInParents<Level>()!.Run(Waiting());

        IEnumerator<Wait> Waiting()
        {
            for (var waited = 0f; !isOpen() && waited < LongestWait; waited += Time.Delta)
                yield return Wait.Frame;
            action();
        }
    }

    public static bool AreDone(this IReadOnlyList<PlacementBase> slots)
    {
        for (var i = 0; i < slots.Count; i++)
        {
            if (!slots[i].isDone)
                return false;
        }

        return true;
    }

    /// <summary>Twins share an id, so the sorting order tells which slot an item has taken.</summary>
    public static bool LiesIn(this Item item, Placement slot) => item.id == slot.id && item.layerID == slot.layerID;

    /// <summary>Switches a thing off that a figure shows from now on: at once, or after so many seconds.</summary>
    public static void Vanish(this Component thing, float? after = null)
    {
        if (after is { } seconds)
            LevelVipBase.SetActiveItem(thing.Object, false, seconds);
        else
            thing.Object.SetActive(false);
    }

    public static void Vanish(this IEnumerable<Component> things, float? after = null)
    {
        foreach (var thing in things)
            thing.Vanish(after);
    }

    /// <summary>Hides the pictures of an item's looks and leaves the item, so that the player can still tap it and choose.</summary>
    public static void HideLooks(this Item item) => item.itemVips.ForEach(static look => look.spriteRenderer.Enabled = false);

    /// <summary>Puts on the skin that goes with the player's choice.</summary>
    public static void Wear(this Skeleton figure, int skin)
    {
        figure.WearSkin(skin);
        figure.ResetPose();
    }

    /// <summary>The moment at which a clip must start to be in step with what this figure plays.</summary>
    public static float TrackTime(this Skeleton figure) => figure.Current()?.Time ?? 0;

    /// <summary>Subscribes to the events of a figure's clips once, however often a restored room asks.</summary>
    public static void Listen(this Skeleton figure, Action<Playback, string> handler)
    {
        figure.EventReached -= handler;
        figure.EventReached += handler;
    }

    /// <summary>Switches an effect on and starts it.</summary>
    public static void Show(this ParticleEmitter effect)
    {
        effect.Object.SetActive(true);
        effect.Play();
    }

    /// <summary>Switches a figure on and starts a clip.</summary>
    public static Playback Show(this Skeleton figure, string clip, bool loop = false, int track = 0, float? mix = null)
    {
        figure.Object.SetActive(true);
        return figure.Play(clip, loop, track, mix);
    }

    /// <summary>Switches on an object that makes a noise by itself. From then on it follows the sound switch.</summary>
    public static void ShowIfAudible(this SoundSource source) => source.Object.Parent!.Add<Ambience>().Begin(source.Object);
}

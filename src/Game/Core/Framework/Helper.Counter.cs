/*
 * Gives static code routines and countdowns by way of one ImmortalObject, made on first use.
 * CreateCounter asks that object for a Counter, either an inactive one set up again or a new one.
 * Its OnFrame then passes the frame's game seconds to UpdateCounter.
 */
namespace Nookery.Game;

public static partial class Helper
{
    static ImmortalObject? _obj;

    public static ImmortalObject Object => _obj.Exists() ? _obj : _obj = new SceneObject(nameof(ImmortalObject)).Add<ImmortalObject>();

    /// <summary>A routine that goes on across changes of scene.</summary>
    public static Routine StartRoutine(IEnumerator<Wait> routine) => Object.Run(routine);

    public static Counter CreateCounter(float duration, Action? complete) => Object.GetCounter(duration, complete);

    /// <summary>A countdown in game time. Once it has run out or been cancelled, it may be handed to someone else.</summary>
    public sealed class Counter
    {
        /// <summary>
        /// UpdateCounter skips a Timer of 0, so without this floor a duration of zero or less would
        /// never complete.
        /// </summary>
        const float Shortest = 0.000001f;

        public Counter(float duration, Action? complete) => Setup(duration, complete);

        public event Action? OnComplete;

        public bool IsActive { get; set; }
        public bool IsPause { get; set; }
        public float Timer { get; set; }

        public static implicit operator bool(Counter? counter) => counter is not null;

        public void Setup(float duration, Action? complete) =>
            (OnComplete, IsPause, IsActive, Timer) = (complete, false, true, duration > 0 ? duration : Shortest);

        public void Cancel() => (Timer, IsActive) = (0, false);

        public void UpdateCounter(float delta)
        {
            if (IsPause || Timer <= 0 || !IsActive)
                return;

            Timer -= delta;
            if (Timer > 0)
                return;

            // Cleared before the callback, which may set this same counter going again; clearing
            // it afterwards would stop that new countdown.
            IsActive = false;
            Log.Guard(OnComplete, this);
        }
    }
}

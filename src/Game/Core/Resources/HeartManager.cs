using static Nookery.Game.PrefsOf<Nookery.Game.HeartManager>;

namespace Nookery.Game;

/// <summary>The rules of the hearts: their maximum, the refill, and the stretch of time in which none is taken.</summary>
public sealed class HeartManager : Singleton<HeartManager>
{
    public const string RefillKey = "lst_heart_tim";
    public const string UnlimitedKey = "lst_unlimited_heart_time";

    const int FramesBetweenChecks = 10;

    public HeartSystemConfig systemConfig = new();

    readonly Countdown refillText = new();
    readonly Countdown unlimitedText = new();

    [Pref("heart_sys")] public static string CF_HEART_SYSTEM { get => Words(); set => Store(value); }

    public static int MAX_HEART => Current?.systemConfig.maxHeart ?? HeartSystemConfig.DefaultMaximum;

    public bool IsEnable => systemConfig.isEnable;

    // Both are read from prefs every time, so that a restored player's timers count at once.
    static DateTime? lastTime { get => Kept(RefillKey); set => Keep(RefillKey, value); }

    // Moved but never stored so: the clock may be behind for a few minutes only, and this time has been paid for.
    static DateTime? lastTimeUnlimitedHeart
    {
        get => TimeHelper.FromBinary(Prefs.GetLong(UnlimitedKey)) is { } begin ? TimeHelper.Past(begin) : null;
        set => Keep(UnlimitedKey, value);
    }

    TimeSpan Interval => TimeSpan.FromMinutes(systemConfig.timeRecoverHeart);
    TimeSpan UntilNextHeart => Interval - (TimeHelper.Now - lastTime) ?? TimeSpan.Zero;
    int HeartsDue => (int)Math.Min((TimeHelper.Now - lastTime) / Interval ?? 0, MAX_HEART - DataManager.Heart);

    protected override void OnCreated()
    {
        base.OnCreated();
        GetConfigComplete();
        FIRParserOtherConfig.OnGetConfigComplete += GetConfigComplete;
        DataManager.OnAddHeart += OnAddHeart;
    }

    protected override void OnStarted() => CheckOffline();

    protected override void OnFrame()
    {
        if (Time.Frame % FramesBetweenChecks != 0 || DataManager.Heart >= MAX_HEART || UntilNextHeart > TimeSpan.Zero)
            return;

        // Several may be due: after a sleep, a jump of the clock or a restore.
        Refill(Math.Max(HeartsDue, 1));
    }

    protected override void OnDestroyed()
    {
        FIRParserOtherConfig.OnGetConfigComplete -= GetConfigComplete;
        DataManager.OnAddHeart -= OnAddHeart;
    }

    public void GetConfigComplete() =>
        systemConfig = Json.ReadOrWarn<HeartSystemConfig>(CF_HEART_SYSTEM, "cf_heart_system") ?? systemConfig;

    /// <summary>Adds the hearts that fell due while the game was closed.</summary>
    public void CheckOffline()
    {
        if (HeartsDue is > 0 and var due)
            Refill(due);
    }

    public void OnAddHeart(int currentValue, int newValue, bool isUnlimited, float delay)
    {
        if (isUnlimited)
            lastTimeUnlimitedHeart ??= TimeHelper.Now;
        else if (newValue < MAX_HEART)
            lastTime ??= TimeHelper.Now;
        else
            lastTime = null;
    }

    /// <summary>Minutes and seconds to the next heart, or the word for "Full".</summary>
    public string GetTimeRemainingText()
    {
        if (DataManager.Heart >= MAX_HEART)
            return Languages.Get("hearts_full");

        var left = UntilNextHeart > TimeSpan.Zero ? UntilNextHeart : TimeSpan.Zero;
        return refillText.Show(left.Minutes, left.Seconds);
    }

    /// <summary>True while no heart is taken. The first question after the end of the stretch closes it.</summary>
    public bool HasUnlimitedHeart(out string timeRemaining)
    {
        timeRemaining = "";
        if (!IsEnable)
            return true;
        if (lastTimeUnlimitedHeart is null)
            return false;

        var left = TimeSpan.FromSeconds(GetTimeRemainingInSecond());
        if (left <= TimeSpan.Zero)
        {
            DataManager.ResetUnlimitedHeart();
            lastTimeUnlimitedHeart = null;
            return false;
        }

        timeRemaining = left.TotalHours >= 1
            ? unlimitedText.Show((int)left.TotalHours, left.Minutes)
            : unlimitedText.Show(left.Minutes, left.Seconds);
        return true;
    }

    /// <summary>The seconds of unlimited hearts that are left.</summary>
    public double GetTimeRemainingInSecond() => DataManager.HeartUnlimited - (TimeHelper.Now - lastTimeUnlimitedHeart)?.TotalSeconds ?? 0;

    static DateTime? Kept(string key)
    {
        if (TimeHelper.FromBinary(Prefs.GetLong(key)) is not { } instant)
            return null;

        if (TimeHelper.HasMoved(ref instant))
            Keep(key, instant);
        return instant;
    }

    // Not flushed here: the frame's one commit keeps a timer and its counter together.
    static void Keep(string key, DateTime? instant) => Prefs.SetLong(key, instant?.ToBinary() ?? 0);

    // What has passed of the next interval is kept, so that being away earns the same as waiting.
    void Refill(int hearts)
    {
        lastTime = lastTime + hearts * Interval ?? TimeHelper.Now;
        DataManager.IncreaseHeart(hearts);
    }

    /// <summary>The numbers behind the hearts.</summary>
    public sealed class HeartSystemConfig : IPlausible
    {
        public const int DefaultMaximum = 5;

        public bool isEnable = true;

        /// <summary>Minutes for each heart.</summary>
        public int timeRecoverHeart = 30;

        public int maxHeart = DefaultMaximum;

        public bool IsPossible() => timeRecoverHeart > 0 && maxHeart > 0;
    }

    // Displays ask every frame; the text is made only when it changes.
    sealed class Countdown
    {
        (int, int) shown;
        string text = "00:00";

        public string Show(int large, int small)
        {
            if (shown != (large, small))
                (shown, text) = ((large, small), $"{large:00}:{small:00}");
            return text;
        }
    }
}

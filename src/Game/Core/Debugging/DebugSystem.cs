namespace Nookery.Game;

/// <summary>The switch between the normal game and its debug mode.</summary>
public sealed class DebugSystem : Component
{
    static bool enableDebug = true;

    public static DebugSystem? Instance { get; private set; }

    public static int EnableCheat
    {
        get => Prefs.GetInt("enable_debug_system");
        set => Prefs.SetInt("enable_debug_system", value);
    }

    protected override void OnCreated() => (Instance, enableDebug) = (this, EnableCheat != 0);

    /// <summary>Writes only in debug mode, and before this component exists.</summary>
    public static void Log(object? message)
    {
        if (enableDebug)
            Engine.Log.Info($"{message}");
    }

    public static void Log(Func<object?> messageFactory)
    {
        if (enableDebug)
            Log(messageFactory());
    }
}

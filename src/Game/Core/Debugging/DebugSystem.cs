namespace Nookery.Game;

/// <summary>The switch between the normal game and its debug mode, and the gate to it: three fingers held down, then a password.</summary>
public sealed class DebugSystem : Component
{
    const float HoldSeconds = 5;

    public UIDeveloperConsoleRequest developerConsoleRequest;
    public UIDeveloperConsolePanel developerConsolePanel;
    public UIDeveloperOpenButton developerOpenButton;
    public SceneObject fpsCounter;
    public Group canvasGroup;
    public SceneObject buttonLog;

    static readonly HashSet<SceneObject> cheatControls = [];
    static bool enableDebug = true;

    float timer;

    public static DebugSystem? Instance { get; private set; }

    public static int EnableCheat
    {
        get => Prefs.GetInt("enable_debug_system");
        set => Prefs.SetInt("enable_debug_system", value);
    }

    /// <summary>In debug mode, on a test device or once the cheat code has been entered.</summary>
    public static bool ShowsCheats => EnableCheat != 0 && (SDKManager.Current?.isDeviceTest() == true || DataManager.IsPassWordCheat);

    protected override void OnCreated()
    {
        Instance = this;
        ChangeStatusSystem(EnableCheat != 0);
        LoadCf();
    }

    protected override void OnFrame()
    {
        timer = Input.FingerCount == 3 && EnableCheat == 0 ? timer + Time.Delta : 0;
        if (timer >= HoldSeconds && !developerConsoleRequest.Object.IsActiveInScene)
            developerConsoleRequest.Show(this);
    }

    /// <summary>Shows a control only while <see cref="ShowsCheats"/>, now and whenever the console changes that.</summary>
    public static void GuardCheatControl(SceneObject control)
    {
        cheatControls.RemoveWhere(static known => !known.Exists());
        cheatControls.Add(control);
        control.SetActive(ShowsCheats);
    }

    public static void RefreshCheatControls()
    {
        foreach (var control in cheatControls)
            control.OrNull()?.SetActive(ShowsCheats);
    }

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

    public void ChangeStatusSystem(bool enable)
    {
        EnableCheat = enable ? 1 : 0;
        enableDebug = enable;
        canvasGroup.opacity = enable ? 1 : 0;
        canvasGroup.takesTouches = enable;
        buttonLog.SetActive(enable);
        fpsCounter.SetActive(enable);
        developerOpenButton.SetActive(false);
        RefreshCheatControls();

        if (enable)
        {
            developerConsolePanel.Show(() => developerOpenButton.SetActive(true));
            developerConsoleRequest.OnClose();
        }
        else
        {
            developerConsolePanel.Object.SetActive(false);
        }
    }

    /// <summary>Lets a tester's values win over those of the configuration.</summary>
    public static void LoadCf() => UIConfigWindow.LoadConfig();
}

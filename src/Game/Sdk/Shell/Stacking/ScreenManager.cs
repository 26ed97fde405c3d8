namespace Nookery.Game;

/// <summary>The SDK's own screens, of which one shows at a time.</summary>
public sealed class ScreenManager : StackManager
{
    static ScreenManager? mInstance;

    // The screens that the template came with.
    readonly List<BaseScreen> ExistScreen = [];

    public static ScreenManager Instance => mInstance.OrNull() ?? Create<ScreenManager>("Screen/ScreenManager");

    public BaseScreen? currentScreen { get; internal set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        mInstance = this;
        parent.Collect(ExistScreen);
        foreach (var screen in ExistScreen.FindAll(screen => screen.Object.IsActive).Skip(1))
            screen.Object.SetActive(false);
    }

    public T ShowScreen<T>(Action? showCompletedCallback = null, Action? hideCompletedCallback = null) where T : BaseScreen
    {
        var screen = SingletonScreen<T>.Instance ?? Obtain<T>();
        screen.Show(showCompletedCallback, hideCompletedCallback);
        return screen;
    }

    public bool HasScreen<T>() where T : BaseScreen => SingletonScreen<T>.Instance is not null;

    /// <summary>Hands out, once, a screen that the template came with.</summary>
    public T? CheckExistScreen<T>() where T : BaseScreen
    {
        var screen = ExistScreen.OfType<T>().FirstOrDefault();
        ExistScreen.Remove(screen!);
        return screen;
    }
}

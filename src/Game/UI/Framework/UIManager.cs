using System.Text.RegularExpressions;

namespace Nookery.Game;

/// <summary>The owner of every popup and screen: it makes them from the templates named like their classes, keeps and shows them.</summary>
public partial class UIManager : Singleton<UIManager>
{
    internal const string PopupFolder = "ui/Popups/";
    internal const string ScreenFolder = "ui/Screens/";

    public Camera UICamera;
    public Canvas canvas;
    public SceneObject screenHolder;
    public SceneObject popupHolder;
    public Canvas[] canvasScaler = [];
    public TutorialCtrl tutorialCtrl;

    readonly List<PopupUI> listPopupCached = [];
    readonly List<PopupUI> listPopupExist = [];
    readonly List<ScreenUI> listScreenCached = [];
    readonly List<ScreenUI> listScreenExist = [];
    Vector2 currentScreenSize;
    bool ready;

    public static event Action<Vector2>? OnChangeScreen;

    public ScreenUI? CurrentScreen { get; private set; }

    /// <summary>The popup shown last, whether or not it is still open.</summary>
    public PopupUI? CurrentPopup { get; private set; }

    /// <summary>The popup that lies beneath all others that show.</summary>
    public PopupUI? LowestShowing => listPopupExist.Where(LiesOverScreen).MinBy(popup => popup.Object.SiblingIndex);

    // Views are made under a switched-off object, so that nothing in them is enabled before they have been initialised and shown.
    SceneObject Backstage
    {
        get
        {
            field ??= new("backstage", popupHolder.Parent);
            field.SetActive(false);
            return field;
        }
    }

    protected override void OnFrame()
    {
        if (!ready || Screen.Size == currentScreenSize)
            return;

        TakeScreenSize();
        OnChangeScreen?.Invoke(currentScreenSize);
    }

    protected override void OnDestroyed()
    {
        PopupUI.OnDestroyPopup -= OnPopupDestroyed;
        ScreenUI.OnDestroyScreen -= OnDestroyScreen;
    }

    public void Initialize()
    {
        var popups = popupHolder.GetAllInChildren<PopupUI>().Except(listPopupExist).ToList();
        var screens = screenHolder.GetAllInChildren<ScreenUI>().Except(listScreenExist).ToList();
        listPopupCached.AddRange(popups);
        listPopupExist.AddRange(popups);
        listScreenCached.AddRange(screens);
        listScreenExist.AddRange(screens);

        TakeScreenSize();
        screens.ForEach(screen => screen.Initialize(this));
        popups.ForEach(popup => popup.Initialize(this));

        PopupUI.OnDestroyPopup += OnPopupDestroyed;
        ScreenUI.OnDestroyScreen += OnDestroyScreen;
        ready = true;
    }

    /// <summary>Shows a popup above all others. It closes none of them.</summary>
    public T ShowPopup<T>(Action? onClose = null) where T : PopupUI
    {
        var popup = GetPopup<T>();
        popup.FinishClosing();

        CurrentPopup = popup;
        popup.Show(onClose);
        popup.Object.MakeLast();
        SetFirstScreen();
        return popup;
    }

    /// <summary>The kept popup of a class, or a new one; it is not shown.</summary>
    public T GetPopup<T>() where T : PopupUI => GetPopupActive<T>() ?? CreatePopup<T>();

    /// <summary>The kept popup of a class, showing or not.</summary>
    public T? GetPopupActive<T>() where T : PopupUI => First<T>(listPopupCached);

    public T? GetPopupExist<T>() where T : PopupUI => First<T>(listPopupExist);

    /// <summary>Switches the current screen off and this one on, even when both are the same.</summary>
    public T ShowScreen<T>() where T : ScreenUI
    {
        CurrentScreen.OrNull()?.Deactive();

        var screen = First<T>(listScreenCached) ?? CreateScreen<T>();
        CurrentScreen = screen;
        screen.Active();
        screen.Object.MakeLast();
        SetFirstScreen();
        return screen;
    }

    /// <summary>The screen of a class, or a new one that is not switched on.</summary>
    public T GetScreen<T>() where T : ScreenUI => GetScreenActive<T>() ?? CreateScreen<T>();

    /// <summary>The screen of a class if it exists, switched on or not.</summary>
    public T? GetScreenActive<T>() where T : ScreenUI => First<T>(listScreenExist);

    public T CreatePopup<T>() where T : PopupUI
    {
        var popup = Make<T>(PopupFolder, popupHolder);
        listPopupExist.Add(popup);
        if (popup.isCache)
            listPopupCached.Add(popup);

        popup.Initialize(this);
        return popup;
    }

    /// <summary>Copies a view that is not listed here, still switched off, above all popups.</summary>
    public T MakeAbove<T>(T template, SceneObject? holder = null) where T : Component =>
        Place(template.Object.Copy(Backstage).Get<T>()!, holder ?? popupHolder);

    public T CreateScreen<T>() where T : ScreenUI
    {
        var screen = Make<T>(ScreenFolder, screenHolder);
        listScreenExist.Add(screen);
        if (screen.isCache)
            listScreenCached.Add(screen);

        screen.Initialize(this);
        return screen;
    }

    public void CloseAllPopup()
    {
        foreach (var popup in listPopupCached.Concat(listPopupExist).ToList())
            popup.OrNull()?.Hide();
    }

    /// <summary>True while anything lies over the screen. No clock of the game runs then.</summary>
    public bool HasPopupShowing()
    {
        for (var i = 0; i < listPopupExist.Count; i++)
        {
            if (LiesOverScreen(listPopupExist[i]))
                return true;
        }

        return RoomHold.IsHeld;
    }

    public Vector2 GetCanvasSize() => canvas.Size;

    /// <summary>Tells the ad layer what the player is looking at, for its reports.</summary>
    public void SetFirstScreen()
    {
        if (SDKManager.Current is not { } sdk)
            return;

        var name = CurrentPopup.OrNull() is { Object.IsActiveInScene: true } popup ? popup.Name : CurrentScreen.OrNull()?.Name;
        sdk.currPlacement = string.IsNullOrEmpty(name) ? "default" : PascalToSnake(name).Replace("(clone)", "");
    }

    public static string PascalToSnake(string text)
    {
        if (string.IsNullOrEmpty(text))
            return text;

        text = EndOfCapitals().Replace(text, "$1_$2");
        text = StartOfWord().Replace(text, "$1_$2");
        return TwoLetterWord().Replace(text, "$1$2$3").ToLowerInvariant();
    }

    /// <summary>The hook through which the shop and the offers announce something. This game shows nothing for it.</summary>
    public void NotifyContent(string text, string? key = null) { }

    // A popup that a tab of the home screen has taken in is a page of it.
    bool LiesOverScreen(PopupUI popup) => popup.isShowing && !popup.Object.IsWithin(screenHolder);

    static T? First<T>(IReadOnlyList<Component> list) where T : Component
    {
        for (var i = 0; i < list.Count; i++)
        {
            if (list[i] is T { IsDestroyed: false } match)
                return match;
        }

        return null;
    }

    [GeneratedRegex("([A-Z]+)([A-Z][a-z])")]
    private static partial Regex EndOfCapitals();

    [GeneratedRegex("([a-z0-9])([A-Z])")]
    private static partial Regex StartOfWord();

    [GeneratedRegex("([A-Z])([a-z])_([A-Z])")]
    private static partial Regex TwoLetterWord();

    T Make<T>(string folder, SceneObject holder) where T : Component =>
        Place(Content.Require<Template>(folder + typeof(T).Name).Spawn<T>(Backstage), holder);

    static T Place<T>(T made, SceneObject holder) where T : Component
    {
        made.Object.Name = made.GetType().Name + "(Clone)";
        made.Object.SetActive(false);
        made.Object.SetParent(holder, keepWorldPose: false);
        made.Object.SetBranchLayer(Layer.UI);
        return made;
    }

    void TakeScreenSize()
    {
        currentScreenSize = Screen.Size;
        foreach (var scaler in canvasScaler)
            scaler.matchHeight = SdkUtil.isiPad() ? 1 : 0;
    }

    void OnPopupDestroyed(PopupUI popup)
    {
        listPopupCached.Remove(popup);
        listPopupExist.Remove(popup);
        popup.Object.Destroy();
    }

    void OnDestroyScreen(ScreenUI screen)
    {
        listScreenCached.Remove(screen);
        listScreenExist.Remove(screen);
        screen.Object.Destroy();
    }
}

using System.Runtime.CompilerServices;
using Nookery.ContentBuilder;
using Nookery.Services;

namespace Nookery.Game.Tests;

/// <summary>The whole game without a window, started as a player starts it and played with real touches.</summary>
public sealed class GameRun : IDisposable
{
    static readonly string[] lessons =
        ["tut_hint", "tut_compass", "tut_freeze_time", "tut_zoom", "completed_tutorial_tut_pinch", "is_show_rate", Tut3D.ShownPref];

    readonly GameSetup setup;

    /// <summary>Returns when the player can act: at home, or in the first room.</summary>
    public GameRun(GameSetup? setup = null)
    {
        this.setup = setup ??= new();
        Folder = setup.DataFolder ?? Directory.CreateTempSubdirectory("nookery-run-").FullName;
        Start(new HostOptions().Date, isFirst: true);
    }

    public GameHost Host { get; private set; }

    public string Folder { get; }

    public LevelController Controller => GameManager.Instance.levelController;

    public Level Level => Controller.currentLevel ?? throw new InvalidOperationException("No room is open.");

    public HomeDecorBase Phase => Level.CurrentHomeDecor ?? throw new InvalidOperationException("No unpack phase is running.");

    public UIIngameScreenIOS Hud => UIManager.Instance.GetScreen<UIIngameScreenIOS>();

    public bool IsHome => UIManager.Current?.CurrentScreen is UIMainMenuScreen && !ShowsCurtain;

    public bool IsInRoom => Controller is { currentLevel: not null, isLoad: false, HasCurtainLifted: true } && !ShowsCurtain;

    /// <summary>The first item of the tray that a slot would take now.</summary>
    public ItemBase NextItem => Phase.spawnOrders.SelectMany(group => group.items).Concat(Phase.items).First(IsPlaceable);

    static bool ShowsCurtain => UIManager.Instance.GetPopupExist<UILoadingPopup>() is { Object.IsActive: true };

    static Camera RoomCamera => CamCtrl.Instance.mainCamera;

    public void Run(float seconds) => Host.Run(seconds);

    public void RunUntil(Func<bool> condition, float atMost = 30, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        Host.RunUntil(condition, atMost, what);

    public void WaitForHome() => RunUntil(() => IsHome);

    /// <summary>Waits until the room has begun and its camera and tray have come to rest.</summary>
    public Level WaitForRoom()
    {
        RunUntil(() => IsInRoom);
        Run(Level.delayTimeBegin + 1.5f);
        return Level;
    }

    /// <summary>Opens a room of the catalogue whatever the player has reached or bought.</summary>
    public Level StartRoom(int id) =>
        StartRoom(DataManager.Instance.GetInfoLevelById(id) ?? throw new ArgumentException($"No room {id} is listed."));

    public Level StartRoom(InfoLevel entry)
    {
        ClosePopups();
        Controller.LoadLevel(entry, "home");
        return WaitForRoom();
    }

    /// <summary>The popup of this class if it is showing.</summary>
    public T? Popup<T>() where T : PopupUI => Scenes.FindAll<T>().Find(popup => popup.isShowing);

    /// <summary>Waits until the popup shows and has finished coming in.</summary>
    public T WaitForPopup<T>(float atMost = 30) where T : PopupUI
    {
        RunUntil(() => Popup<T>() is not null, atMost, $"{typeof(T).Name} shows");
        Run(0.6f);
        return Popup<T>() ?? throw new InvalidOperationException($"{typeof(T).Name} closed by itself.");
    }

    /// <summary>Hides whatever popups show, without touching them.</summary>
    public void ClosePopups()
    {
        for (var round = 0; round < 10 && UIManager.Instance.HasPopupShowing(); round++)
        {
            foreach (var popup in Scenes.FindAll<PopupUI>().Where(popup => popup.isShowing && popup is not UILoadingPopup))
                popup.Hide();
            IAPManager.Instance.CurrentPromo?.Hide();
            Run(0.6f);
        }
    }

    public void Tap(Component part) => Tap(part.Object);

    /// <summary>Taps the middle of a canvas part, and fails when a finger could not reach it there.</summary>
    public void Tap(SceneObject part)
    {
        var point = Canvas.ScreenPointOf(part);
        var hit = Pointers.GraphicAt(point)?.Object;
        if (!part.IsActiveInScene || hit is null || !(hit.IsWithin(part) || part.IsWithin(hit)))
            throw new InvalidOperationException($"{part} cannot be tapped at {point}: the finger meets {hit?.Path ?? "nothing"}.");

        Host.Tap(point);
    }

    /// <summary>Where a thing of the room is on the screen.</summary>
    public Vector2 ScreenPointOf(Component thing) => RoomCamera.WorldToScreen(thing.Object.Position).XY();

    public PlacementBase SlotOf(ItemBase item) => Phase.placements.First(slot => slot.id == item.id && !slot.isDone);

    /// <summary>Takes an item out of the tray, or up from where it lies, and leaves the finger down.</summary>
    public void PickUp(ItemBase item)
    {
        var button = Hud.holder.Object.GetAllInChildren<UIItemDecorButton>().Find(each => each.Item == item && each.CheckUI());
        if (button is null)
        {
            Host.Press(ScreenPointOf(item));
            return;
        }

        Hud.scrollRect.ScrollPosition = Hud.scrollRect.PositionOf(button.Object.Rect!);
        Run(0.4f);
        var start = Canvas.ScreenPointOf(button.Object);
        Host.Press(start);
        Host.MoveTo(start + new Vector2(0, 120), frames: 4);
    }

    /// <summary>Steers the finger until the held item, which floats above it, is over a screen point.</summary>
    public void Carry(Component held, Vector2 to)
    {
        for (var round = 0; round < 8 && Vector2.Distance(ScreenPointOf(held), to) > 2; round++)
        {
            Host.MoveTo(Input.Pointer + to - ScreenPointOf(held), frames: 3);
            Run(0.25f);
        }
    }

    /// <summary>Drags an item, the next one if none is given, into its slot and waits until it has landed.</summary>
    public ItemBase Place(ItemBase? item = null)
    {
        item ??= NextItem;
        var (slot, steps) = (SlotOf(item), Level.idxProcess);
        PickUp(item);
        Carry(item, ScreenPointOf(slot));
        Host.Release();
        RunUntil(() => Level.idxProcess > steps, atMost: 3, $"{item} is accepted by its slot");
        Run(0.7f);
        return item;
    }

    /// <summary>Places every item that is left, phase after phase, and returns with the last one.</summary>
    public void PlaceAll()
    {
        while (Level.idxProcess < Level.maxProcess)
        {
            var phase = Phase;
            if (Place().itemVips.Count > 0)
            {
                RunUntil(() => Hud.IsChoosing);
                Hud.OpenChooseVip(null, isReturn: false);
            }

            if (phase.items.TrueForAll(item => item.isDone) && Level.idxProcess < Level.maxProcess)
            {
                RunUntil(() => phase.IsWin);
                Run(2);
            }
            else if (Level.idxProcess < Level.maxProcess)
            {
                RunUntil(() => phase.items.Exists(IsPlaceable));
            }
        }
    }

    /// <summary>Ends the game, as closing its window does or as a crash does, and starts it again on the same data.</summary>
    public void Restart(bool killed = false, TimeSpan after = default, Action? between = null)
    {
        var date = Time.UtcNow + after;
        if (killed)
            Host.Kill();
        else
            Host.Dispose();

        between?.Invoke();
        Start(date, isFirst: false);
    }

    public void SavePicture(string path, float scale = 0.5f) => Host.SavePng(path, scale);

    public void Dispose()
    {
        try
        {
            Host.Dispose();
        }
        finally
        {
            if (setup.DataFolder is null)
                Directory.Delete(Folder, recursive: true);
        }
    }

    public bool IsPlaceable(ItemBase item) => !item.isDone && item.CheckPlacementIsDone() && Phase.CheckCanPlace(item);

    static void SilenceOffers(string scene)
    {
        Prefs.Delete("cf_levels_show_removeads");
        ShowPopupController.Current?.showInfos.Clear();
        ShowPopupController.Current?.offerShowInfos.Clear();
    }

    void Start(DateTime date, bool isFirst)
    {
        IContentSource content = new Bundles();
        if (setup.Templates.Count > 0)
            content = setup.Templates.Aggregate(new MemoryContent(content), (all, each) => all.Add($"{each.Key}.template", each.Value));
        if (setup.Texts.Count > 0)
            content = setup.Texts.Aggregate(new MemoryContent(content), (all, each) => all.Add($"{each.Key}.text", each.Value));

        Host = new(new()
        {
            Assemblies = [typeof(Level).Assembly, typeof(StandIns).Assembly, typeof(GameRun).Assembly],
            Content = content,
            DataFolder = Folder,
            Date = date,
            Seed = setup.Seed,
        });

        try
        {
            StandIns.PlugIn();
            if (isFirst)
                StorePrefs();

            if (!setup.HasOffers)
                Scenes.Loaded += SilenceOffers;

            setup.BeforeStart?.Invoke();
            Scenes.Load("scenes/Start");
            if (isFirst && !setup.StartsQuickly)
                KeepTheLanguage();

            RunUntil(() => UIManager.Current?.CurrentScreen is not null && Scenes.Find<SplashLoadingCtr>() is null);
            if (Controller.isLoad || Controller.currentLevel is not null)
                WaitForRoom();
            else
                Run(0.5f);
        }
        catch
        {
            // A constructor that fails is never disposed, and the next test needs the process for a host of its own.
            Host.ExpectsErrors = true;
            Dispose();
            throw;
        }
    }

    void KeepTheLanguage()
    {
        RunUntil(() => Scenes.Find<WrapperChoiseLang>() is not null);
        Run(1);
        Tap(Scenes.Find<WrapperChoiseLang>()!.Object.Find("panel/done")!);
    }

    /// <summary>Leaves what real play leaves: a level without these records is taken for an old save, and the player is moved on.</summary>
    void WinEarlierLevels(string scene)
    {
        if (DataManager.Current is not { } data)
            return;

        var catalogue = Content.Record<LevelContainerSO>()!;
        var levels = catalogue.GetLevelSortVipConfig([.. catalogue.infoLevels], [], out _);
        foreach (var won in levels.Take(setup.Level - 1).Where(entry => !entry.IsVIP))
            data.FinishLevel(won.id);

        DataManager.SetLevel(setup.Level);
        DataManager.curLevel = setup.Level;
        DataManager.CurrentLevelID = levels[Math.Min(setup.Level, levels.Count) - 1].id;
        Prefs.SetString("last_order_level_lxdx", Json.Write(ABTestConfig.Config_ABTestLevel().configOrders));
    }

    void StorePrefs()
    {
        Dictionary<string, object?> quickStart = setup.StartsQuickly ? new() { ["time_splash_scr"] = 1, ["cf_show_langage"] = 0 } : [];
        if (!setup.HasStarStreak)
            quickStart["cf_game_params"] = """{"levelUnlockRollerStreak":999}""";

        if (!setup.HasGiftBox)
            quickStart["cf_gift_box_win"] = 0;

        var config = setup.Config.UnionBy(quickStart, entry => entry.Key).ToDictionary();
        File.WriteAllText(DataFolder.PathOf(FileConfig.PlayerFile), Json.Write(config));

        if (setup.Level > 1)
            Scenes.Loaded += WinEarlierLevels;

        if (setup.Coins is { } coins)
        {
            // A new player's first coins would come on top.
            Prefs.SetInt("gift_coin_first", 1);
            GameRes.AddRes(RES_type.GOLD, coins - DataManager.Gold, "");
        }

        if (!setup.IsNovice)
        {
            DataManager.giftHint = DataManager.giftFreezeTime = DataManager.giftCompass = 1;
            foreach (var lesson in lessons)
                Prefs.SetInt(lesson, 1);
        }

        // Once more after the configuration, which stores its own value for each of its prefs.
        StoreGivenPrefs();
        FIRParserOtherConfig.OnGetConfigComplete += StoreGivenPrefs;
    }

    void StoreGivenPrefs()
    {
        foreach (var (key, value) in setup.Prefs)
        {
            if (value is int whole)
                Prefs.SetInt(key, whole);
            else if (value is float number)
                Prefs.SetFloat(key, number);
            else
                Prefs.SetString(key, (string)value);
        }
    }
}

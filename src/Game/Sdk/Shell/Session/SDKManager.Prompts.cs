namespace Nookery.Game;

public delegate void TakeScreenShootCallback(Texture texture);

// The shell's own popups, each made once and kept, and the list of the makers' other games.
public sealed partial class SDKManager
{
    public const string MoreGamesKey = "my_more_game_data_mem";
    public const string MoreGamesButtonKey = "my_more_game_btmore_mem";

    readonly Dictionary<string, SceneObject> prompts = [];

    public List<MoreGameOb> listMoreGame { get; } = [];

    SceneObject PopupHolder => PopupShowFirstAds.Parent!;

    /// <summary>Asks for a rating. <paramref name="onComplete"/> always comes; at once when nothing shows.</summary>
    public bool showRate(Action? onComplete)
    {
        Log.Info("aaaaa showRate0");
        if (Prefs.GetFlag(PopupRateCtl.RatedKey) || ShowPrompt<PopupRateCtl>("Popup/PopupRate", PopupHolder) is not { } prompt)
        {
            onComplete?.Invoke();
            return false;
        }

        Log.Info("aaaaa showRate1");
        prompt.SetActionBackClose(onComplete);
        return true;
    }

    public bool isShowRate(int level) => Prefs.GetString("mem_lv_showrate", ",4,22,41,").Split(',').Contains($"{level}");

    /// <summary>True when the game may go on: online, or early enough to be let off. Otherwise the player is warned.</summary>
    public bool checkConnection(string? title = null, string? msg = null)
    {
        var isEarly = sessionNumber < Prefs.GetInt("cf_count_open_checkcon", 10)
            && GameRes.LevelCommon() < Prefs.GetInt("cf_lv_checkcon", 50);
        if (isEarly || Device.Current.Reachability != Reachability.None)
            return true;

        showPopupNotConnection(title, msg);
        return false;
    }

    public void showPopupNotConnection(string? title = null, string? msg = null) =>
        ShowPrompt<PopupNoConnectionCtr>("Popup/PopupNotConnection", PopupHolder)?.show(title, msg);

    /// <param name="status">1 may be put off; 2 cannot be closed.</param>
    public void showUpdate(int verup, int status, string gameid, string link, string title, string des)
    {
        if (verup >= AppConfig.verapp)
            ShowPrompt<UpdateGameController>("Popup/PopupUpdate", canvasUpdate)?.showUpdate(status, gameid, link, title, des);
    }

    /// <summary>The same with what the configuration has stored about the update.</summary>
    public void ShowStoredUpdate(int version) => showUpdate(version, Prefs.GetInt("update_status"),
        Prefs.GetString("update_gameid", AppConfig.appid), Prefs.GetString("update_link"), Prefs.GetString("update_title"),
        Prefs.GetString("update_des"));

    public bool showOtherPuzzle(PromoGameOb game)
    {
        var popup = ShowPrompt<PopupPuzzleOther>("Puzzle/PopupPuzzle", PopupHolder);
        popup?.setGameShow(game);
        return popup is not null;
    }

    public void showNotSupportIAP() => ShowPrompt<Notice>("Popup/PopupNotSupportIAP", PopupHolder);

    /// <summary>Hands over the picture of this frame once it has been drawn.</summary>
    public void Screenshot(TakeScreenShootCallback? cb)
    {
        Log.Info("tesskit: sdkmanager Screenshot");
        Run(Capture());

        IEnumerator<Wait> Capture()
        {
            yield return Wait.FrameEnd;
            cb?.Invoke(Screen.Capture());
        }
    }

    public void loadMoreGame()
    {
        Log.Info("tesskit: sdkmanager loadMoreGame");
        listMoreGame.Clear();
        foreach (var entry in Prefs.GetString(MoreGamesKey).Split(';'))
        {
            var game = new MoreGameOb();
            if (game.fromString(entry))
                listMoreGame.Add(game);
        }
    }

    public void saveMoreGame()
    {
        Log.Info("tesskit: sdkmanager saveMoreGame");
        Prefs.SetString(MoreGamesKey, string.Join(';', listMoreGame));
    }

    /// <summary>Fills the cache with the list's pictures and files. Nothing waits for it.</summary>
    public void downMoreGame()
    {
        Log.Info("tesskit: sdkmanager downMoreGame");
        if (Prefs.GetString(MoreGamesButtonKey) is { Length: > 10 } button)
            ImageLoader.loadImageTexture(button);

        foreach (var game in listMoreGame)
        {
            if (game.isStatic == 1)
                DownLoadUtil.downloadImg(game.playAbleAds);
            else if (game.playOnClient == 1)
                DownLoadUtil.downloadText(game.playAbleAds);
            ImageLoader.loadImageTexture(game.icon);
        }
    }

    T? ShowPrompt<T>(string template, SceneObject parent) where T : Component
    {
        if (!prompts.TryGetValue(template, out var prompt) || !prompt.Exists())
        {
            if (MakePopup<T>(template, parent) is not { } made)
                return null;

            prompts[template] = prompt = made.Object;
            prompt.Add<HoldsRoom>();
        }

        parent.SetActive(true);
        prompt.SetActive(true);
        prompt.MakeLast();
        return prompt.Get<T>();
    }

    /// <summary>Null, with a line in the log, for a template that is missing or wrong: the caller goes on without its popup.</summary>
    static T? MakePopup<T>(string template, SceneObject parent) where T : Component
    {
        var popup = Content.Load<Template>(template)?.Spawn(parent);
        if (popup is null || popup.Get<T>() is not null)
            return popup?.Get<T>();

        Log.Error($"The template \"{template}\" has no {typeof(T).Name} on its root.");
        popup.Destroy();
        return null;
    }
}

/*
 * Takes a level from choice to play and on to the next. ChangeType picks the mini-game and sorts
 * its levels, LoadLevelMiniGame brings the curtain down and fetches the template, and Make swaps
 * the old level for the new one. The chosen type and infoLevelMiniGame steer the rest: the place,
 * the next level and the keys of the saved counters are derived from them on each use, so both
 * must be set before anything is logged. The level's own Win and Lose report back here.
 */
namespace Nookery.Game;

/// <summary>Knows which mini-game is chosen, loads its levels behind the curtain, and leads from one to the next.</summary>
public sealed class MiniGameCtrl : Singleton<MiniGameCtrl>
{
    const string BackPlacement = "back_menu";
    const int GiftOfHints = 3;

    public DataMinigame dataMiniGame;

    /// <summary>
    /// Holds the template of the running level, and is released only once that level has been
    /// destroyed.
    /// </summary>
    ContentHandle<Template>? handleCached;

    public static TypeMiniGame typeMiniGame { get; private set; }

    /// <summary>The running level.</summary>
    public LevelMiniGameBase? minigameObj { get; private set; }

    /// <summary>The level that is being loaded or played.</summary>
    public InfoLevelMiniGame? infoLevelMiniGame { get; private set; }

    public bool isLoad { get; private set; }

    public int PlayIndex { get => Data.GetInt(PlayIndexKey); private set => Data.SetInt(PlayIndexKey, value); }

    public int ConsecutiveWin { get => Data.GetInt(WinKey); private set => Data.SetInt(WinKey, value); }

    public int ConsecutiveLose { get => Data.GetInt(LoseKey); private set => Data.SetInt(LoseKey, value); }

    /// <summary>How often the free hints have been taken.</summary>
    public int giveHint { get => Data.GetInt("give_hint"); set => Data.SetInt("give_hint", value); }

    static DataManager Data => DataManager.Instance;

    static UIManager UI => UIManager.Instance;

    static string WinKey => $"minigame_win_{typeMiniGame}";

    static string LoseKey => $"minigame_lose_{typeMiniGame}";

    /// <summary>
    /// The count belongs to a place in the order of play, not to a level's id.
    /// </summary>
    string PlayIndexKey => $"qzv_play_index_{typeMiniGame}_{Place}";

    int Place => dataMiniGame.PlaceOf(typeMiniGame, infoLevelMiniGame?.id);

    /// <summary>
    /// Place is -1 while no listed level is chosen, so this then gives the first level.
    /// </summary>
    LinkInforLVHomeDecor? Next => dataMiniGame.GetLinkInforLVByIdx(typeMiniGame, Place + 1);

    public void ChangeType(TypeMiniGame type)
    {
        typeMiniGame = type;
        dataMiniGame.SortLevelMiniGame(type);
    }

    public void OpenFindObjectMenu()
    {
        ChangeType(TypeMiniGame.FindObject);
        UI.ShowScreen<UIScreenMenuFindObj>();
    }

    public void LoadMiniGame(int idLevel) => LoadLevelMiniGame(GetInfoLevelMiniGame(idLevel));

    /// <summary>
    /// Clearing both fields lets it run again, or with nothing loaded, without a second release.
    /// </summary>
    public void UnLoadMiniGame()
    {
        minigameObj.OrNull()?.Object.Destroy();
        handleCached?.Release();
        (minigameObj, handleCached) = (null, null);
    }

    public void BackToMenu()
    {
        // Ends the level first, so its countdown can no longer win or lose it while the ad and the
        // curtain are up.
        minigameObj.OrNull()?.Leave();
        PopupAds.ShowInterstitial(BackPlacement);
        UI.ShowPopup<UILoadingPopup>().WhenDown(() =>
        {
            UnLoadMiniGame();
            if (typeMiniGame == TypeMiniGame.FindObject)
                UI.ShowScreen<UIScreenMenuFindObj>();
            else
                UI.ShowScreen<UIMainMenuScreen>();
        }, lift: true);
    }

    public void OnRetry() => PopupAds.ShowInterstitial(BackPlacement, () => LoadLevelMiniGame(infoLevelMiniGame));

    public void NextLevel()
    {
        // Both tests are needed: a win opens the next level's status, but unlock tells whether its
        // room was finished at the last sorting. Winning place 0 while the room of place 1 is
        // unfinished therefore leads to the menu.
        if (Next is { unlock: true } next && GetStatusLevel(next.id) > DataLevelMiniGameSO.Locked)
            LoadMiniGame(next.id);
        else
            BackToMenu();
    }

    public void SetStatusDoneLV(int id)
    {
        SetStatusLevel(id, DataLevelMiniGameSO.Done);
        // Next is counted from infoLevelMiniGame and not from id, so id has to be the level in
        // play.
        if (Next is { } next)
            SetStatusLevel(next.id, DataLevelMiniGameSO.Open);
    }

    public InfoLevelMiniGame? GetInfoLevelMiniGame(int id) => dataMiniGame.GetInfoLevel(typeMiniGame, id);

    public int GetStatusLevel(int id) => dataMiniGame.GetStatusLevel(typeMiniGame, id);

    public void SetStatusLevel(int id, int status) => dataMiniGame.SetStatusLevel(typeMiniGame, id, status);

    public List<LinkInforLVHomeDecor> GetListIdLevel() => dataMiniGame.LinksOf(typeMiniGame);

    /// <summary>Lets a hint that was bought or given fly from a place to its button.</summary>
    public void UpdateBooster(Vector3 pos) => UI.GetScreenActive<UIScreenPlayFindObject>()?.UpdateBooster(pos);

    /// <summary>
    /// Each result resets the other run: a loss after three wins leaves 0 wins and 1 loss.
    /// </summary>
    public void LogWin() => (ConsecutiveWin, ConsecutiveLose) = (ConsecutiveWin + 1, 0);

    public void LogLose() => (ConsecutiveWin, ConsecutiveLose) = (0, ConsecutiveLose + 1);

    public void LogStartLevel() => PlayIndex++;

    /// <summary>Sells hints, or gives them for a price of 0.</summary>
    public void OfferHints(int count, int price, Action? onClaim = null) => UI.ShowPopup<UIBuyBoosterPopup>()
        .SetUpInfo(null, Data.GetInfoResource(RES_type.HINT_FINFOBJ), count, onClaim is null ? 1 : 0, price, actionClaim: from =>
        {
            onClaim?.Invoke();
            UpdateBooster(from);
        });

    void LoadLevelMiniGame(InfoLevelMiniGame? info)
    {
        // A second request during a load is dropped, so a double tap neither counts another play
        // nor starts another download.
        if (isLoad)
            return;

        if (info is null)
        {
            BackToMenu();
            return;
        }

        (infoLevelMiniGame, isLoad) = (info, true);
        // The key of this counter contains the place of infoLevelMiniGame, so the new level has to
        // be set before it.
        LogStartLevel();
        minigameObj.OrNull()?.Leave();

        var curtain = UI.ShowPopup<UILoadingPopup>();
        curtain.WhenDown(null, lift: false);
        ContentDownloadManager.Instance.LoadAsset<Template>(info.downloadInfo,
            handle => curtain.WhenDown(() => Make(info, handle), lift: true));
    }

    void Make(InfoLevelMiniGame info, ContentHandle<Template> handle)
    {
        UnLoadMiniGame();
        (isLoad, handleCached) = (false, handle);
        // isLoad is already false here, so a level that fails to start does not block later loads.
        try
        {
            minigameObj = handle.Result?.Spawn<LevelMiniGameBase>(Object);
            minigameObj?.Initialize(info);
        }
        catch (Exception error) when (error is ContentException or FormatException or System.Text.Json.JsonException)
        {
            Log.Warning($"[MiniGameCtrl] {info.downloadInfo.key} cannot be played: {error.Message}");
            // Sets minigameObj back to null, which sends the player to the menu below, just as a
            // handle without a result does.
            UnLoadMiniGame();
        }

        if (minigameObj is null)
            BackToMenu();
        else if (minigameObj is LevelFindObject && giveHint <= 0)
            minigameObj.CallAfter(0.65f, GiveHint);
    }

    /// <summary>
    /// Counts the gift only when it is claimed, so a player who closes the popup is offered it
    /// again with the next find-object level.
    /// </summary>
    void GiveHint() => OfferHints(GiftOfHints, price: 0, onClaim: () =>
    {
        giveHint++;
        LocalSaveManager.Instance.ForceSave();
    });
}

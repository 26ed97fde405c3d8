namespace Nookery.Game;

/// <summary>A level of a mini-game, at the root of its template: its views, its countdown and its progress.</summary>
public class LevelMiniGameBase : Component
{
    /// <summary>The closest view.</summary>
    public List<Bounds> viewDefault = [];

    /// <summary>The widest view, within which the player pans.</summary>
    public List<Bounds> viewZoom = [];

    public event Action<float>? timePlayChanged;

    /// <summary>Raised with the things found and the things to find.</summary>
    public event Action<int, int>? processPlay;

    public CamMiniGameInteract camMiniGameInteract { get; private set; }
    public InfoLevelMiniGame infoLevelMiniGame { get; private set; }

    public float timePlay { get; private set; }
    public bool paused { get; private set; } = true;
    public int curProcess { get; private set; }
    public int maxProcess { get; private set; }

    /// <summary>It is won, lost or left, and nothing more happens in it.</summary>
    public bool isCompelte { get; private set; }

    static InteractHandler Touches => GameManager.Instance.interactHandler;

    protected override void OnFrame()
    {
        if (paused || isCompelte || UIManager.Instance.HasPopupShowing())
            return;

        if (timePlay <= 0)
            TimeOut();
        else
            SetTime(timePlay - Time.Delta);
    }

    public virtual void Initialize(InfoLevelMiniGame info)
    {
        infoLevelMiniGame = info;
        camMiniGameInteract = Object.Add<CamMiniGameInteract>();
        camMiniGameInteract.Initialize(viewDefault, viewZoom);
        Touches.Activate();
        PlayBGM();
    }

    /// <summary>Starts the countdown.</summary>
    public void SetInfo(int maxItem)
    {
        (paused, curProcess, maxProcess) = (false, 0, maxItem);
        SetTime(infoLevelMiniGame.timeLevel);
        processPlay?.Invoke(0, maxItem);
    }

    public void UpdateProcess()
    {
        curProcess++;
        processPlay?.Invoke(curProcess, maxProcess);
        if (curProcess >= maxProcess)
            Win();
    }

    public void Win()
    {
        if (!End())
            return;

        MiniGameCtrl.Instance.SetStatusDoneLV(infoLevelMiniGame.id);
        MiniGameCtrl.Instance.LogWin();
        LocalSaveManager.Instance.ForceSave();
        OnWon();
    }

    public void Lose()
    {
        if (!End())
            return;

        MiniGameCtrl.Instance.LogLose();
        OnLost();
    }

    /// <summary>The player is on the way out: none of its popups opens any more.</summary>
    public void Leave()
    {
        End();
        StopRoutines();
    }

    public virtual void TimeOut() => paused = true;

    public virtual void SpawnHint() { }

    public void PlayBGM()
    {
        AudioManager.Instance.StopAllMusic();
        GameManager.Instance.levelController.PlayRandomMusicBackground();
    }

    public int GetTimePlay() => (int)timePlay;

    public void AddTime(int seconds)
    {
        SetTime(timePlay + seconds);
        paused = false;
    }

    protected virtual void OnWon() { }

    protected virtual void OnLost() { }

    bool End()
    {
        if (isCompelte)
            return false;

        Touches.Deactivate();
        return isCompelte = true;
    }

    void SetTime(float seconds)
    {
        timePlay = seconds;
        timePlayChanged?.Invoke(seconds);
    }
}

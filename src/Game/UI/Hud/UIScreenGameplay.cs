namespace Nookery.Game;

/// <summary>The screen over a running level: countdown, progress, combo, stars, boosters, pause and zoom. The level drives it.</summary>
public abstract partial class UIScreenGameplay : ScreenUI
{
    /// <summary>The cup counter's place beyond the right edge, and on the screen.</summary>
    public const float CupHolderOut = 150, CupHolderIn = -160;

    const int FirstPraisedCombo = 4;
    const float PraiseGap = 110;
    const float TopBarPixels = 120;

    public Button btnPause;
    public Button btnReplay;
    public BtnOnOff btnZoom;

    /// <summary>The groups of buttons that the level shows and hides by index; the boosters are the first.</summary>
    public SceneObject[] btnOBJs = [];

    /// <summary>Countdown, progress, combo and stars: all that means nothing in a room that is only looked at.</summary>
    public SceneObject meters;

    public Text levelText;
    public CanvasRect timerObj;
    public Text timeTxt;
    public Text count;
    public Image fillImg;
    public ClipPlayer timeOutWarningTextAnim;
    public SceneObject timeOutWarningFX;
    public Text timeOutWarningtext;

    public Image comboTime;
    public Text comboText;
    public SceneObject onBG;
    public SceneObject offBG;
    public ParticleEmitter fxCombo;
    public Skeleton comboTextGraph;

    public StarSpawner starSpawner;
    public SceneObject starHolder;
    public CanvasRect cupHolder;
    public Text cupText;

    public SceneObject fireWorkObj;
    public SceneObject ignoreBtnObj;
    public SceneObject cheatPanel;

    PinchZoom? pinch;
    Tween? comboTween;

    /// <summary>The unpack-and-place phase that is running.</summary>
    public HomeDecorBase? homeDecor { get; private set; }

    static LevelController Levels => GameManager.Instance.levelController;

    static bool IsVipRoom => Levels.infoLevel.IsVIP;

    static bool IsEventLevel => GameManager.modeGame == ModeGame.Event;

    protected override void OnDisabled() => Tween.Kill(effects);

    protected override void OnDestroyed() => pinch?.onZoomChanged.Remove(OnZoomChanged);

    public override void Initialize(UIManager uiManager)
    {
        base.Initialize(uiManager);
        InitializeBoosters();

        btnPause.onClick.Add(OnPause);
        btnReplay.onClick.Add(OnReplay);
        btnZoom.Initialize(OnZoomInOut, false);
        pinch = GameManager.Instance.camCtrl.pinchCamera;
        pinch.onZoomChanged.Add(OnZoomChanged);
    }

    public override void Active()
    {
        base.Active();
        Input.AllowsSecondTouch = true;
        GameManager.Instance.SwitchState(StatePLay.InGame);
        FollowPhase(null);

        ResetEffects();
        ResetBoosters();
        ResetCombo();
        btnZoom.SetStatus(false, false);
        ShowTutBtnZoom();
        ActiveTimeOutWarning(false);
        ResetCounters();
        ShowLevelName();

        meters.SetActive(true);
        fireWorkObj.SetActive(false);
        SetActiveIgnoreBtn(false);
        SetActiveBtn(true, -1);
        SetActiveBtnReplay(false);
        DebugSystem.GuardCheatControl(cheatPanel);
    }

    /// <summary>An unpack-and-place phase begins.</summary>
    public virtual void SetUp(HomeDecorBase homeDecor)
    {
        FollowPhase(homeDecor);

        // The phase before may have left no slot to hint at.
        CloseBoosterHint(close);
    }

    /// <summary>Minutes and seconds only: an hour spent in a VIP room reads 60:00.</summary>
    public void UpdateTime(float time)
    {
        var seconds = (long)MathF.Round(MathF.Max(time, 0), MidpointRounding.AwayFromZero);
        Span<char> clock = stackalloc char[24];
        (seconds / 60).TryFormat(clock, out var colon, "00");
        clock[colon] = ':';
        (seconds % 60).TryFormat(clock[(colon + 1)..], out var digits, "00");
        timeTxt.SetText(clock[..(colon + 1 + digits)]);
    }

    public void UpdateProcess(float process)
    {
        fillImg.KillTweens();
        if (process > fillImg.fill)
            fillImg.FillTo(process, 0.25f);
        else
            fillImg.fill = process;
    }

    public void UpdateCount(int cur, int max) => count.text = $"{cur}/{max}";

    /// <summary>One more quick placement, made at <paramref name="position"/> in the room.</summary>
    public void UpdateCombo(int combo, Vector3 position)
    {
        if (combo >= FirstPraisedCombo)
            Praise(position);

        offBG.SetActive(false);
        onBG.SetActive(true);
        fxCombo.Restart();

        comboTween?.Kill(complete: true);
        comboTween = comboText.PunchScale(0.3f, 0.3f).Eased(Ease.OutBack);
        comboText.SetKey("hud_combo_x", combo);
    }

    public void UpdateTimeCombo(float time, float timePerCombo) => comboTime.fill = time / timePerCombo;

    public void ResetCombo()
    {
        offBG.SetActive(true);
        onBG.SetActive(false);
        comboTime.fill = 0;
        comboText.text = "";
    }

    public void SpawnStar(Vector3 pos, int starToSpawn) => starSpawner.SpawnStar(OverRoomPoint(pos), starToSpawn, false);

    public void SpawnCup(Vector3 pos, int amount)
    {
        cupHolder.position = cupHolder.position with { X = CupHolderIn };
        starSpawner.SpawnStar(OverRoomPoint(pos), amount, true);
    }

    public void ActiveTimeOutWarning(bool isActive)
    {
        timeOutWarningFX.SetActive(isActive);
        timeOutWarningtext.color = isActive ? new(1, 0, 0) : Color.White;

        // Red alone is hard to read on the dark dial.
        timeOutWarningtext.outline = isActive ? 5 : 0;
        if (isActive)
            timeOutWarningTextAnim.Play();
        else
            timeOutWarningTextAnim.Stop();
    }

    /// <summary>Shows or hides one group of buttons, or with a negative index all of them.</summary>
    public void SetActiveBtn(bool state, int idx = -1)
    {
        foreach (var group in idx < 0 ? btnOBJs : [btnOBJs[idx]])
            group.SetActive(state);

        // The boosters go alone only from a finished room that is opened to be looked at.
        if (idx == 0)
            meters.SetActive(state);
    }

    public void SetActiveBtnReplay(bool state)
    {
        btnReplay.Object.KillTweens();
        btnReplay.Object.SetActive(state);
        if (!state)
            return;

        btnReplay.Object.LocalScale = Vector3.Zero;
        btnReplay.ScaleTo(1, 1).Eased(Ease.OutBack);
    }

    public void SetActiveIgnoreBtn(bool state) => ignoreBtnObj.SetActive(state);

    public void FireWork()
    {
        ResetCombo();
        PlaySound("firework");
        fireWorkObj.SetActive(true);
    }

    /// <summary>Clears the view for a room's ending.</summary>
    public void HideUI()
    {
        SetActiveBosster(false);
        btnZoom.Object.SetActive(false);
    }

    /// <summary>The point of this screen that covers a point of the room.</summary>
    public Vector3 OverRoomPoint(Vector3 roomPoint) => Canvas.ScreenToWorld(Object, ScreenPointOf(roomPoint));

    static void PlaySound(string name, float delay = 0) => AudioManager.Instance.PlayOneShot(name, 1, 1, delay);

    static Vector2 ScreenPointOf(Vector3 roomPoint) => GameManager.Instance.camCtrl.mainCamera.WorldToScreen(roomPoint).XY();

    void ResetCounters()
    {
        starSpawner.Init();
        starSpawner.starText.text = cupText.text = "0";
        starHolder.SetActive(Level.CollectsStars && !IsEventLevel);
        cupHolder.position = cupHolder.position with { X = CupHolderOut };
    }

    void ShowLevelName()
    {
        if (IsVipRoom)
            levelText.SetKey("hud_vip_room");
        else if (IsEventLevel)
            levelText.SetKey("hud_event");
        else
            levelText.SetKey("level_x", DataManager.curLevel);
    }

    void Praise(Vector3 roomPoint)
    {
        var praise = comboTextGraph.Object.Copy(comboTextGraph.Object.Parent);
        var half = praise.Rect!.Extent * praise.LocalScale.X / 2;
        var point = ScreenPointOf(roomPoint);

        // Beside what has just been placed, not on it: above, or below where the top bar is in the way.
        var lift = PraiseGap + half.Y;
        point.Y += point.Y + lift + half.Y > Screen.Height - TopBarPixels ? -lift : lift;
        praise.Rect.position = Vector2.Clamp(point, half, Screen.Size - half);
        praise.SetActive(true);
        praise.Destroy(afterSeconds: 1);

        // Each skin is one word of praise; the word itself comes from the language tables.
        var burst = praise.Get<Skeleton>()!;
        var skin = Dice.Pick(burst.Skins).Name;
        burst.WearSkin(skin);
        burst.Play("animation", mix: 0);
        praise.GetInChildren<Text>()!.SetKey("hud_praise_" + skin);
    }

    void OnPause()
    {
        TapSound.Play();
        uiManager.ShowPopup<UISettingPopup>().SetType(UISettingPopup.InLevel);
    }

    void OnReplay()
    {
        SetActiveBtnReplay(false);
        uiManager.ShowPopup<UIReplayPopup>(() => SetActiveBtnReplay(true));
    }

    void ShowTutBtnZoom()
    {
        btnZoom.Object.SetActive(DataManager.Level > 1);
        if (TutorialCtrl.TutorialZoomCam >= 1)
            return;

        if (DataManager.tutZoom < 1)
        {
            TutorialCtrl.TutorialZoomCam++;
        }
        else if (DataManager.tutZoom == DataManager.curLevel && !IsEventLevel)
        {
            btnZoom.Object.SetActive(false);
            uiManager.tutorialCtrl.GuideButtonClick(btnZoom.Object, 1.5f, 0.51f, TutorialCtrl.PlusStepZoom);
        }
    }

    void OnZoomInOut(bool state)
    {
        GameManager.Instance.camCtrl.ZoomInOut(state, 1, Ease.OutQuad, null);
        TutorialCtrl.TutorialZoomCam++;
    }

    void OnZoomChanged(float size) => btnZoom.SetStatus(GameManager.Instance.camCtrl.IsZoomedIn(), false);
}

namespace Nookery.Game;

/// <summary>What the testers' panels share: buttons to win, to play automatically and to speed the game up.</summary>
public abstract class AutoPlayPanel : Component
{
    const float TooFast = 10;

    public Text timeScaleText;
    public Button completeButton;
    public Button autoPlayButton;
    public Button scaleBtn;

    /// <summary>What shows while no automatic action runs, and what shows while one does.</summary>
    public SceneObject[] statusAuto = [];

    Sequence? testSequence;

    public bool isAutoMode { get; private set; }

    /// <summary>The speed at which automatic actions run.</summary>
    public float timeScale { get; private set; } = 1;

    protected override void OnCreated()
    {
        completeButton.onClick.Add(CompleteLv);
        autoPlayButton.onClick.Add(AutoPlayLv);
        scaleBtn.onClick.Add(SetTimeScale);
        SetAutoMode(false);
        ShowSpeed(1);
    }

    protected override void OnDisabled()
    {
        Tween.Kill(this);
        TurnOffCheat();
    }

    public abstract void CompleteLv();

    /// <summary>Starts playing, or stops it.</summary>
    public abstract void AutoPlayLv();

    /// <summary>Doubles the game's present speed, and goes from 8 back to 1.</summary>
    public void SetTimeScale()
    {
        timeScale = Time.Scale * 2 < TooFast ? Time.Scale * 2 : 1;
        SetTimeScale(timeScale);
    }

    public void SetTimeScale(float time)
    {
        Time.Scale = time;
        ShowSpeed(time);
    }

    public void TurnOnCheat()
    {
        SetAutoMode(true);
        SetTimeScale(timeScale);
    }

    public void TurnOffCheat()
    {
        testSequence?.Kill();
        testSequence = null;
        SetAutoMode(false);
        SetTimeScale(1);
    }

    /// <summary>Makes this the running action, which <see cref="TurnOffCheat"/> stops.</summary>
    protected void Play(Sequence steps, Action then)
    {
        testSequence = steps;
        steps.WithId(this).EndsWith(Object).Then(then);
    }

    void SetAutoMode(bool isOn)
    {
        isAutoMode = isOn;
        for (var i = 0; i < statusAuto.Length; i++)
            statusAuto[i].SetActive(i == (isOn ? 1 : 0));
    }

    void ShowSpeed(float speed) => timeScaleText.text = FormattableString.Invariant($"{speed}x");
}

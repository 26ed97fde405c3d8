/*
 * Runs the hint button of a search, whose owner supplies the action of a hint and a test for
 * whether anything is left to mark. A click locks the button, offers a hint for sale, or spends
 * one and starts the cooldown that OnFrame counts down. The number of hints is kept in GameRes, so
 * UpdateCountHint has to run after a change made elsewhere.
 */
namespace Nookery.Game;

/// <summary>The search's hint button: it spends a hint and cools down, or offers one for coins.</summary>
public sealed class BtnHint : Component
{
    const float NoCoolDown = -1;

    public Button button;
    public Image fillImg;
    public float timeDelay = 3;
    public Text txtCount;

    /// <summary>What shows while there are hints, and what shows while there are none.</summary>
    public SceneObject[] notiObj = [];

    public ParticleEmitter vfx;
    public ClipPlayer animClick;

    Action action;
    Func<bool> canMark;
    float curTimeDelay;

    public bool isLock { get; private set; }

    static int Count => GameRes.getRes(RES_type.HINT_FINFOBJ);

    protected override void OnFrame()
    {
        // A lock without a cooldown holds -1 here, so it stays until SetLock is called again.
        if (!isLock || curTimeDelay <= 0)
            return;

        curTimeDelay -= Time.Delta;
        // Goes from 1 to 0: with a delay of 3 seconds, 1.5 seconds left fill half.
        fillImg.fill = curTimeDelay / timeDelay;
        if (curTimeDelay > 0)
            return;

        Punch();
        SetLock(false);
    }

    public void Initialize(Action action, Func<bool> canMark)
    {
        (this.action, this.canMark) = (action, canMark);
        button.onClick.Add(OnClick);
        SetLock(false);
        UpdateCountHint();
    }

    public void OnClick()
    {
        // The search stands until bought seconds have landed.
        if (isLock || MiniGameCtrl.Instance.minigameObj is { paused: true })
            return;

        animClick.Play();
        // Tested before the count, so that no hint is spent or offered when there is nothing to
        // mark.
        if (!canMark())
        {
            SetLock(true);
        }
        else if (Count < 1)
        {
            MiniGameCtrl.Instance.OfferHints(1, ConfigManager.Instance.GethintFindObjPrice());
        }
        else
        {
            GameRes.AddRes(RES_type.HINT_FINFOBJ, -1, "use_hint");
            SetLock(true, timeDelay);
            action();
        }

        UpdateCountHint();
    }

    public void SetLock(bool isLock, float timeDelay = NoCoolDown)
    {
        (this.isLock, curTimeDelay) = (isLock, timeDelay);
        fillImg.fill = isLock ? 1 : 0;
    }

    public void UpdateCountHint(bool enableVfx = false)
    {
        if (enableVfx)
        {
            Punch();
            AudioManager.Instance.PlayOneShot("UnlockBooster");
            vfx.Show();
        }

        notiObj[0].SetActive(Count > 0);
        notiObj[1].SetActive(Count < 1);
        txtCount.SetNumber(Count);
    }

    void Punch()
    {
        // Finishes a punch that is still running, so that the next does not start from a scale
        // halfway through.
        Object.KillTweens(complete: true);
        Object.PunchScale(0.2f, 0.5f, elasticity: 0.5f);
    }
}

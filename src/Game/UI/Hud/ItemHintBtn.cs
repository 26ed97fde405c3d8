using R3;

namespace Nookery.Game;

/// <summary>The button of one booster: it shows the stock, spends from it, cools down, and offers more when there is none.</summary>
public class ItemHintBtn : Component
{
    public Button button;
    public Image icon;

    /// <summary>The picture shown while the button is locked.</summary>
    public Sprite unlockIcon;

    /// <summary>Names the level that unlocks it.</summary>
    public Text lockText;

    public Text countTxt;
    public SceneObject countTxtObj;

    /// <summary>The badge that stands in for the count when a tap would buy.</summary>
    public Image iconBouns;

    public Image fillImg;
    public SceneObject closedObj;
    public ParticleEmitter vfxBling;
    public ClipPlayer animClick;

    /// <summary>Has the flag "Shake".</summary>
    public ClipPlayer? anim;

    public SceneObject? vfxShake;

    UIScreenGameplay screenGameplay;
    InfoResource infoResource;
    Func<bool> actionClick;
    Action? acitonEnd;
    IDisposable? stockChanged;
    int price;
    float timeDelay;
    float timeBosster = -1;
    bool stateClose;

    public RES_type res_Type { get; private set; }

    /// <summary>Once true it stays true.</summary>
    public bool unlock { get; private set; }

    /// <summary>Free and without limit on this level.</summary>
    public bool infinity { get; set; }

    int Stock => GameRes.getRes(res_Type);

    protected override void OnEnabled()
    {
        timeBosster = -1;
        fillImg.fill = 0;
        fillImg.Object.SetActive(false);
        vfxBling.Object.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (timeBosster < 0 || GameManager.Instance.levelController.currentLevel.OrNull() is { IsPaused: true })
            return;

        timeBosster -= Time.Delta;
        fillImg.fill = timeBosster / timeDelay;
        if (timeBosster >= 0)
            return;

        SetClose(false);
        fillImg.Object.SetActive(false);
        acitonEnd?.Invoke();
    }

    protected override void OnDestroyed() => stockChanged?.Dispose();

    /// <summary>The <paramref name="action"/> says whether it does anything. It calls <see cref="Spend"/> when it has done so.</summary>
    public void Initialize(
        UIScreenGameplay screenGameplay, Func<bool> action, RES_type res_Type, bool unlock, int price, float timeDelay, Action? actionEnd)
    {
        (this.screenGameplay, this.res_Type, this.price, this.timeDelay) = (screenGameplay, res_Type, price, timeDelay);
        (actionClick, acitonEnd) = (action, actionEnd);
        infoResource = DataManager.Instance.GetInfoResource(res_Type);

        button.onClick.Add(OnClick);
        UpdateCount(unlock);

        // Goods also arrive from the shop, or from an order that was late.
        stockChanged = Observer.GetObservable(ObserverName.resources_changed).Subscribe(_ => UpdateCount(this.unlock));
    }

    /// <summary>Shows the stock as it is now; true unlocks a locked button.</summary>
    public void UpdateCount(bool unlock)
    {
        if (unlock && !this.unlock)
        {
            this.unlock = true;
            SetClose(stateClose);
        }

        var counts = this.unlock && !infinity;
        icon.sprite = this.unlock ? infoResource.icon : unlockIcon;
        lockText.Object.SetActive(!this.unlock);
        countTxt.SetNumber(Stock);
        countTxtObj.SetActive(counts && Stock >= 1);
        iconBouns.Object.SetActive(counts && Stock < 1);
    }

    /// <summary>A locked button only remembers that it was closed, for the moment when it unlocks.</summary>
    public void SetClose(bool state)
    {
        stateClose = state;
        if (state && !unlock)
            return;

        button.interactable = !state;
        closedObj.SetActive(state);
        icon.color = iconBouns.color = Color.White.WithAlpha(state ? 0.5f : 1);
    }

    public void PlayVfxBling()
    {
        AudioManager.Instance.PlayOneShot("UnlockBooster", 1, 1, 0);
        vfxBling.Object.SetActive(true);
        vfxBling.Restart();
    }

    public void SetShake(bool state)
    {
        if (anim is null || !unlock)
            return;

        anim.SetFlag("Shake", state);
        vfxShake?.SetActive(state);
    }

    public void TutBooster(float delay)
    {
        if (!unlock)
            return;

        SetClose(false);
        TutorialCtrl.Instance.GuideButtonClick(Object, delay, 0.5125f, null);
    }

    public void SetInfinityBosster(bool state) => infinity = state;

    /// <summary>Takes one from the stock, in the frame that keeps what it was spent on.</summary>
    public void Spend()
    {
        if (infinity)
            return;

        GameRes.AddRes(res_Type, -1, "");
        LogTracker.LogResSink("use", "use_booster", [new DataResource(res_Type, 1)]);
    }

    public string GetNameBooster() => res_Type.ToString().ToLowerInvariant();

    void OnClick()
    {
        if (!unlock || timeBosster > 0)
            return;

        TapSound.Play();
        animClick.Play();

        if (!infinity && Stock < 1)
            OfferMore();
        else if (actionClick() && !infinity && timeDelay > 0)
            CoolDown();
    }

    void OfferMore() => UIManager.Instance.ShowPopup<UIBuyBoosterPopup>().SetUpInfo(screenGameplay, infoResource, 1, 1, price);

    void CoolDown()
    {
        timeBosster = timeDelay;
        fillImg.fill = 1;
        fillImg.Object.SetActive(true);
        SetClose(true);
    }
}
